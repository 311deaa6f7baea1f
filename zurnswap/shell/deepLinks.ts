import type { PageArgs } from '../../common/host/records'
import { isSet, to } from '../../common/start/deepLinks'
import { router } from './navigation'

/** The page that the host asks for. It takes the invite code of the page address over, as later pages do. */
export function findPage({ goSwapDetail }: PageArgs) {
  const { inviteCode } = router.resolve(router.options.history.location).query
  return isSet(goSwapDetail) ? to('/takingOrder', { id: goSwapDetail, inviteCode }) : to('/home', { inviteCode })
}
