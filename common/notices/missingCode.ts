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
 * Call when `load`, an `import()` after a tap, has failed. Tries to load the code again. If that works, or if the web host
 * doesn't answer, the network was the cause, and a toast says so.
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
/** For this long after an automatic reload, there is no other one: the user has to tap "Reload". */
const RELOAD_INTERVAL_MS = 300_000

/**
 * Reloads the page without asking, if it is still blank, so that nothing can get lost. Resolves to false if it doesn't
 * reload: the last reload was less than `RELOAD_INTERVAL_MS` ago, the web host doesn't answer, or a page has appeared
 * meanwhile.
 */
export async function reloadOnce(isStillBlank: () => boolean): Promise<boolean> {
  const last = Number(sessionStorage.getItem(LAST_RELOAD_KEY))
  if (Date.now() - last < RELOAD_INTERVAL_MS || !(await canReload()) || !isStillBlank()) return false
  sessionStorage.setItem(LAST_RELOAD_KEY, String(Date.now()))
  location.reload()
  return true
}
