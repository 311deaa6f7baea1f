import { expect, it } from 'vitest'
import type { PageArgs } from '#common/host/records'
import { findPage } from './deepLinks'

const cases: [args: PageArgs, path: string, query?: Record<string, string>][] = [
  [{}, '/redEnvelope/handOut'],
  [{ goRedTopList: 1 }, '/rankingList'],
  [{ luckyBoxSend: 1, luckyBoxDetail: 4 }, '/luckyBox/send'],
  [{ viewAllLuckyBox: 1 }, '/luckyBox/allRecord'],
  [{ viewMyLuckyBox: 1 }, '/luckyBox/myRecord'],
  [{ goLuckyBoxChainRecord: 1 }, '/jieLongRecord'],
  [{ goOpen: 1, redPacketDetail: 8, redPacketStatus: 0 }, '/open', { id: '8', redPacketStatus: '0' }],
  [{ redPacketDetail: 8 }, '/redEnvelope/detail', { id: '8' }],
  [{ setRedPacketData: { amount: 5 } }, '/redEnvelope/handOut', { data: '{"amount":5}' }],
  [{ setRedPacketData: '{"amount":5}' }, '/redEnvelope/handOut', { data: '{"amount":5}' }],
  [{ roomRoJoin: 2, gameRoomDetail: { id: 6 }, handOutGameRoom: 1 }, '/gameRoom', { id: '{"id":6}' }],
  [{ roomRoJoin: 1, gameRoomDetail: '6', handOutGameRoom: 1 }, '/redEnvelope/handOut/jieLong'],
  [{ roomRoJoin: '1', gameRoomDetail: '6' }, '/joinRoom', { id: '6' }],
  [{ luckyBoxDetail: 4 }, '/luckyBox/detail', { id: '4' }],
]

it.each(cases)('%j opens %s', async (args, path, query = {}) => {
  expect(await findPage(args)).toEqual({ path, query })
})
