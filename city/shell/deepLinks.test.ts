/*
 * Runs `findPage` over a table of page arguments, each with the path and query it should give.
 * Rows with several flags pin which link wins, and rows that lack an id pin that the search goes
 * on to a later link.
 */
import { expect, it } from 'vitest'
import type { PageArgs } from '#common/host/records'
import { findPage } from './deepLinks'

const cases: [args: PageArgs, path?: string, query?: Record<string, string>][] = [
  [{}],
  [{ goCitySquare: 1, goCityCenter: 1 }, '/city/square'],
  [{ goCityCenter: '1' }, '/city'],
  [{ goFollowCity: true }, '/city/follow'],
  [{ goFanList: 1 }, '/city/watch'],
  [{ goMedia: 2, goSettleIn: 1 }, '/groupChat'],
  [{ goMedia: 1 }, '/media'],
  [{ goGroupUpgrade: 1 }, '/upgrade/detail'],
  [{ goNoticeUpgrade: 1 }, '/upgrade/tip'],
  [{ goApplyCity: 1 }, '/city/apply'],
  [{ goModifyCityInfo: 1 }, '/city/modify'],
  [{ goCityIntroDetail: 1 }, '/city/detail'],
  [{ goCityOrder: 1, goApplyToken: 1 }, '/order'],
  [{ goCityApplyDetail: 1, cityApplyDetailId: 7 }, '/city/apply/detail', { id: '7' }],
  [{ goCityApplyDetail: 1, goTokenApplyDetail: 1, tokenApplyDetailId: '7/../8' }, '/token/detail/7%2F..%2F8'],
  [{ goLinkedToken: 1, linkedTokenId: 9 }, '/token/linked/detail', { id: '9' }],
  [{ goLinkedToken: 1, goApplyToken: 1 }, '/token/guide'],
]

it.each(cases)('%j opens %s', async (args, path, query = {}) => {
  // A row without a path makes this undefined, so `{}` has to find no page.
  expect(await findPage(args)).toEqual(path && { path, query })
})
