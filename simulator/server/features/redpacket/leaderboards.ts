/*
 * Serves leaderboards with invented rows. The user boards rank the same 24 people, sorted by a
 * hash of the board's name and the user id, so the order differs between boards but stays the same
 * from one request to the next. The first eight people stay ahead of the other sixteen, because
 * the two sets are sorted separately. The amounts of the group board fall evenly from row to row.
 */
import type { PageResult, PageQuery } from '#common/server/records'
import type * as Api from '#redpacket/gamerooms/ranking/requests'
import { hexOf } from '#simulator/invented'
import { groups, personOf } from '#simulator/people'
import { endpoint, feature, paged } from '#simulator/server/endpoint'
import { DAY } from '#simulator/server/time'
import { others } from './envelopeSeeds'

const WEEK = 7 * DAY
/**
 * Numbers the weeks from the start of 2024 in UTC, beginning with 1. Ten days later, 10 / 7 is
 * rounded up to 2.
 */
const period = () => Math.ceil((Date.now() - Date.UTC(2024, 0, 1)) / WEEK)

/** Returns `count` users. Each board has them in a different order. */
const usersOf = (board: string, count: number): Api.ChainFlowRankRow[] =>
  [others(8), others(16, 8)]
    .flatMap((ids) => ids.sort((a, b) => hexOf(board + a, 6).localeCompare(hexOf(board + b, 6))))
    .slice(0, count)
    .map((userId) => ({
      userId,
      userAddress: personOf(userId).address,
      tsLevel: personOf(userId).level,
      week: period(),
    }))

/**
 * Defines the endpoint of a leaderboard of game rooms. For other coins than Brix and USDT, the leaderboard is nearly
 * empty.
 */
const flowBoard = (span: string) =>
  endpoint<Api.FlowQuery, PageResult<Api.ChainFlowRankRow>>('POST', `/game/room/${span}/rank`, (_world, { body }) =>
    paged(usersOf(`${span} ${body.coinType}`, Number(body.coinType) <= 2 ? 24 : 2), body),
  )

export default feature({
  endpoints: [
    flowBoard('week'),
    flowBoard('all'),
    endpoint('POST', '/game/room/all/rank/period', period),
    endpoint<PageQuery, PageResult<Api.LuckyPlayerRankRow>>(
      'POST',
      '/square/redPacket/rank/luckyPlayer',
      (_world, { body }) => paged(usersOf('luck', 24), body),
    ),
    endpoint<PageQuery, Api.GroupRankRow[]>('POST', '/square/redPacket/rank/group', () =>
      [groups[1], groups[3], groups[2], groups[0], { groupId: '880114' }, { groupId: '880230' }].map(
        ({ groupId }, index) => ({
          groupId,
          countOrder: 412 - index * 61,
          totalSendAmount: String(9800 - index * 1450),
        }),
      ),
    ),
  ],
})
