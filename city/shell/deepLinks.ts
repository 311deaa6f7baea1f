/*
 * Turns the page arguments from the host into the page to open. Each link checks its own flag and,
 * where its page needs one, an id, and gives false if either is missing. `findPage` searches the
 * links in the order of the array.
 */
import type { PageArgs } from '#common/host/records'
import { findDeepLink, isOne, isSet, to, type DeepLink } from '#common/start/deepLinks'

/**
 * The order matters when several flags are set: `goCitySquare` and `goCityCenter` together open
 * the square. The token id is encoded because it is part of the path, so `7/../8` stays one
 * segment, `7%2F..%2F8`.
 */
export const links: DeepLink[] = [
  (args) => isOne(args.goCitySquare) && to('/city/square'),
  (args) => isOne(args.goCityCenter) && to('/city'),
  (args) => isOne(args.goFollowCity) && to('/city/follow'),
  (args) => isOne(args.goFanList) && to('/city/watch'),
  (args) => isOne(args.goMedia) && to('/media'),
  (args) => isOne(args.goSettleIn) && to('/groupChat'),
  (args) => isOne(args.goGroupUpgrade) && to('/upgrade/detail'),
  (args) => isOne(args.goNoticeUpgrade) && to('/upgrade/tip'),
  (args) => isOne(args.goApplyCity) && to('/city/apply'),
  (args) => isOne(args.goModifyCityInfo) && to('/city/modify'),
  (args) => isOne(args.goCityIntroDetail) && to('/city/detail'),
  (args) => isOne(args.goCityOrder) && to('/order'),
  (args) =>
    isOne(args.goCityApplyDetail) &&
    isSet(args.cityApplyDetailId) &&
    to('/city/apply/detail', { id: args.cityApplyDetailId }),
  (args) =>
    isOne(args.goTokenApplyDetail) &&
    isSet(args.tokenApplyDetailId) &&
    to(`/token/detail/${encodeURIComponent(String(args.tokenApplyDetailId))}`),
  (args) =>
    isOne(args.goLinkedToken) && isSet(args.linkedTokenId) && to('/token/linked/detail', { id: args.linkedTokenId }),
  (args) => isOne(args.goApplyToken) && to('/token/guide'),
]

export const findPage = (args: PageArgs) => findDeepLink(links, args)
