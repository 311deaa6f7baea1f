import type { ControlTexts } from '../i18n/controlTexts'
import { withTimeLimit } from '../server/createApiClient'
import { askUser } from './askUser'
import { toast } from './toast'

const PATIENCE = 5000

const succeeds = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  )

const reachWebHost = () => withTimeLimit(fetch(location.href, { cache: 'no-store' }), PATIENCE)

/**
 * For when the code behind a tap could not be loaded. If it still can't though the web host answers, an update has taken it
 * away, or the web view, as older ones do, remembers the failure. Only loading the whole page anew helps then.
 */
export async function tellOfMissingCode(load: () => Promise<unknown>, texts: ControlTexts) {
  const isOutage = !(await succeeds(reachWebHost())) || (await succeeds(load()))
  if (isOutage) toast(texts.offline)
  else if (await askUser({ message: texts.outdated, no: texts.cancel, yes: texts.reload })) location.reload()
}
