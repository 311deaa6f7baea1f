/*
 * Maps the host's arguments to pages. The order matters: with both `goJoinPage` and `goOverview`
 * set, the join page opens, since it stands first.
 */
import type { PageArgs } from '#common/host/records'
import { findDeepLink, isOne, isSet, to, type DeepLink } from '#common/start/deepLinks'

export const links: DeepLink[] = [
  (args) => isOne(args.goJoinPage) && to('/finance/join'),
  (args) => isOne(args.goOverview) && to('/finance/overview'),
  (args) => isOne(args.goToBadge) && to('/badge/index'),
  (args) =>
    isOne(args.goJoinDetail) && isSet(args.goJoinOrderId) && to('/finance/orderDetail', { id: args.goJoinOrderId }),
]

export const findPage = (args: PageArgs) => findDeepLink(links, args)
