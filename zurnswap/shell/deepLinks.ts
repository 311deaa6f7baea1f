import type { PageArgs } from '#common/host/records'
import { findDeepLink, isSet, to, type DeepLink } from '#common/start/deepLinks'

/** The invite code in the page's address. It is passed on to every page. */
const inviteCode = () => new URLSearchParams(location.hash.split('?')[1]).get('inviteCode') ?? undefined

export const links: DeepLink[] = [
  ({ goSwapDetail }) => isSet(goSwapDetail) && to('/takingOrder', { id: goSwapDetail, inviteCode: inviteCode() }),
  () => to('/home', { inviteCode: inviteCode() }),
]

export const findPage = (args: PageArgs) => findDeepLink(links, args)
