import { watch } from 'vue'
import { pageArg, session } from '#common/session'

/** Asks with the id of the City or group that the page was opened for, once a slow host has named it. */
export function withArg<Answer>(name: 'cityId' | 'toUid', ask: (id: string) => Promise<Answer>): Promise<Answer> {
  const askNow = () => ask(pageArg(name))
  // At once where it can be: a record knows its own request by that.
  if (session.args) return askNow()
  return new Promise((resolve) => watch(() => session.args, resolve, { once: true })).then(askNow)
}
