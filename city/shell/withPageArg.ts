import { watch } from 'vue'
import { RequestFailure } from '#common/server/failure'
import { pageArg, session } from '#common/session'

/** If the host hasn't sent the page arguments after this time, the request fails, and the user can load again. */
const HOST_TIMEOUT_MS = 10_000

/** Makes a request with the id of the City or group that the page was opened for. Waits until the host has sent that id. */
export async function withPageArg<Answer>(
  name: 'cityId' | 'toUid',
  ask: (id: string) => Promise<Answer>,
): Promise<Answer> {
  if (!session.args) {
    await new Promise((resolve) => {
      watch(() => session.args, resolve, { once: true })
      setTimeout(resolve, HOST_TIMEOUT_MS)
    })
  }
  if (!session.args) throw new RequestFailure('The host has named no page arguments')
  return ask(pageArg(name))
}
