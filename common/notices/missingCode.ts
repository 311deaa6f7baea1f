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

/**
 * For when nothing shows yet, so that nothing is lost: loads the page anew, once. The mark of that stays with the page's
 * place in the history, and so ends with the visit. Answers false where there is no new load.
 */
export async function loadAnewOnce(): Promise<boolean> {
  if (history.state?.isLoadedAnew || !(await canLoadAnew())) return false
  history.replaceState({ ...history.state, isLoadedAnew: true }, '')
  location.reload()
  return true
}
