import { watch } from 'vue'
import { RequestFailure } from '#common/server/failure'
import { pageArg, session } from '#common/session'

/** A host that has named nothing by then counts as silent: what was asked for fails, and can be asked for again. */
const PATIENCE = 10_000

/** Asks with the id of the City or group that the page was opened for, once a slow host has named it. */
export async function withPageArg<Answer>(
  name: 'cityId' | 'toUid',
  ask: (id: string) => Promise<Answer>,
): Promise<Answer> {
  if (!session.args) {
    await new Promise((resolve) => {
      watch(() => session.args, resolve, { once: true })
      setTimeout(resolve, PATIENCE)
    })
  }
  if (!session.args) throw new RequestFailure('The host has named no page arguments')
  return ask(pageArg(name))
}
