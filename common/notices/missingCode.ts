import type { ControlTexts } from '../i18n/controlTexts'
import { askWebHost } from '../network'
import { askUser } from './askUser'
import { toast } from './toast'

/** Whether the web host has the page. If not, a reload would replace the page by an error screen of the phone app. */
const canReload = () =>
  askWebHost().then(
    ({ ok }) => ok,
    () => false,
  )

const succeeds = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  )

/**
 * Call when `load`, an `import()` after a tap, has failed. Tries it again, and tells the user about the network if that works
 * or the web host doesn't answer.
 *
 * Otherwise an update has removed the file, or the web view remembers the failure, as most do. Only a reload of the whole
 * page helps then, so the user is asked for it.
 */
export async function handleMissingCode(load: () => Promise<unknown>, texts: ControlTexts) {
  const isOutage = !(await canReload()) || (await succeeds(load()))
  if (isOutage) toast(texts.offline)
  else if (await askUser({ message: texts.outdated, no: texts.cancel, yes: texts.reload })) location.reload()
}

const LAST_RELOAD_KEY = 'lastNewLoad'
/** After an automatic reload, further ones are left to the user for this long. */
const RELOAD_INTERVAL_MS = 300_000

/**
 * Reloads the page without asking, if it is still blank, so that nothing can get lost. Resolves to false if it doesn't: the
 * last reload was less than `RELOAD_INTERVAL_MS` ago, the web host doesn't answer, or a page has appeared meanwhile.
 */
export async function reloadOnce(isStillBlank: () => boolean): Promise<boolean> {
  const last = Number(sessionStorage.getItem(LAST_RELOAD_KEY))
  if (Date.now() - last < RELOAD_INTERVAL_MS || !(await canReload()) || !isStillBlank()) return false
  sessionStorage.setItem(LAST_RELOAD_KEY, String(Date.now()))
  location.reload()
  return true
}
