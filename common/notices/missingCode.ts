import type { ControlTexts } from '../i18n/controlTexts'
import { askWebHost } from '../network'
import { askUser } from './askUser'
import { toast } from './toast'

/** A lost file comes back with the page itself, but without the web host, the app's own error would take its place. */
const canLoadAnew = () =>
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
 * For when the code behind a tap could not be loaded. If it still can't though the web host answers, an update has taken it
 * away, or the web view, as most do, remembers the failure. Only loading the whole page anew helps then.
 */
export async function tellOfMissingCode(load: () => Promise<unknown>, texts: ControlTexts) {
  const isOutage = !(await canLoadAnew()) || (await succeeds(load()))
  if (isOutage) toast(texts.offline)
  else if (await askUser({ message: texts.outdated, no: texts.cancel, yes: texts.reload })) location.reload()
}

const LAST_NEW_LOAD = 'lastNewLoad'
/** Where a new load was in vain, the next one is left to the user for so many milliseconds. */
const REST = 300_000

/**
 * For when nothing shows yet, so that nothing is lost: loads the page anew, once. Answers false where it doesn't, as when
 * another page has come meanwhile.
 */
export async function loadAnewOnce(isStillBlank: () => boolean): Promise<boolean> {
  const last = Number(sessionStorage.getItem(LAST_NEW_LOAD))
  if (Date.now() - last < REST || !(await canLoadAnew()) || !isStillBlank()) return false
  sessionStorage.setItem(LAST_NEW_LOAD, String(Date.now()))
  location.reload()
  return true
}
