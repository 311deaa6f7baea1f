import type { PageArgs } from '#common/host/records'
import { equals, findDeepLink, isSet, to, type DeepLink } from '#common/start/deepLinks'

/** Turns a page argument into text for the URL. Objects become JSON. */
const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

export const links: DeepLink[] = [
  (args) => isSet(args.goRedTopList) && to('/rankingList'),
  (args) => isSet(args.luckyBoxSend) && to('/luckyBox/send'),
  (args) => isSet(args.viewAllLuckyBox) && to('/luckyBox/allRecord'),
  (args) => isSet(args.viewMyLuckyBox) && to('/luckyBox/myRecord'),
  (args) => isSet(args.goLuckyBoxChainRecord) && to('/jieLongRecord'),
  (args) =>
    isSet(args.goOpen) &&
    to('/open', {
      id: args.redPacketDetail,
      articleId: args.articleId,
      redPacketStatus: args.redPacketStatus,
    }),
  (args) => isSet(args.redPacketDetail) && to('/redEnvelope/detail', { id: args.redPacketDetail }),
  (args) => isSet(args.setRedPacketData) && to('/redEnvelope/handOut', { data: asText(args.setRedPacketData) }),
  (args) => equals(args.roomRoJoin, 2) && to('/gameRoom', { id: asText(args.gameRoomDetail) }),
  (args) => isSet(args.handOutGameRoom) && to('/redEnvelope/handOut/jieLong'),
  (args) => equals(args.roomRoJoin, 1) && to('/joinRoom', { id: asText(args.gameRoomDetail) }),
  (args) => isSet(args.luckyBoxDetail) && to('/luckyBox/detail', { id: args.luckyBoxDetail }),
  () => to('/redEnvelope/handOut'),
]

export const findPage = (args: PageArgs) => findDeepLink(links, args)
