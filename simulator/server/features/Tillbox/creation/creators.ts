/*
 * Derives a creator's level, earnings and leaderboard places from the gift book on each request,
 * and stores nothing itself. Level and totals come from the helpers of the gift book, so they
 * change as soon as a gift arrives or envelopes are exchanged. The weekly boards mix the user's
 * real score with invented scores for other people, then sort and number the rows. The count of
 * broadcasts comes from the anchors' list, while the other creator figures are fixed.
 */
import dayjs from 'dayjs'
import type { PageQuery } from '#common/server/records'
import type {
  CreatorEarnings,
  CreatorFigures,
  CreatorGiftLevel,
  GiftOrder,
  RankedGroup,
  WeekRank,
} from '#Tillbox/creation/records'
import { groups, personOf } from '#simulator/people'
import { endpoint, feature, paged } from '#simulator/server/endpoint'
import type { World } from '#simulator/server/world'
import { broadcasts } from './anchors'
import { coinTypes, fans, levelIcon, levels, tippingIcon } from './catalogue'
import { envelopesLeft, giftBook, giftIncome, levelOf, receivedIn } from './giftBook'
import { popularityOf } from './gifts'

/** Simulates a creator's level and totals, and the leaderboards. */

function giftLevel(world: World): CreatorGiftLevel {
  const own = giftBook(world)
  // The top level has no endRange, so levelMaxUAmount is undefined there. A new user has an income
  // of 0 and gets level 1.
  const { level, levelNameZh, levelNameEn, startRange, endRange } = levelOf(own)
  return {
    giftLevel: level,
    giftLevelName: levelNameZh,
    giftLevelNameEn: levelNameEn,
    giftLevelIcon: levelIcon,
    giftLevelBgColor: JSON.stringify([
      { color: '#fff0c7', percent: 0 },
      { color: '#f7bd5b', percent: 100 },
    ]),
    levelMinUAmount: startRange,
    levelMaxUAmount: endRange,
    totalReceivedUAmount: giftIncome(own).toNumber(),
    giftSenderLevelConfig: own.sent.length ? { giftLevel: 1, levelIcon: tippingIcon } : undefined,
  }
}

/**
 * Sorts in place. The callers pass arrays that they have just built, so the stored gift lists keep
 * their order.
 */
const byPopularity = <Row extends { popularityScore: number }>(rows: Row[]) =>
  rows.sort((a, b) => b.popularityScore - a.popularityScore)

function givers(world: World) {
  const { received } = giftBook(world)
  // The Set reduces the gifts to one entry per sender, then each sender's gifts are added up.
  // Three gifts with scores 50, 100 and 900 from one user become a single row with 1050.
  return byPopularity(
    [...new Set(received.map((gift) => gift.senderUserId))].map((uid) => ({
      giveUserId: uid,
      giveUserAddress: personOf(uid).address,
      popularityScore: popularityOf(received.filter((gift) => gift.senderUserId === uid)),
    })),
  )
}

/**
 * Ranks the user among others by the gifts of the last seven days. `shift` gives each leaderboard a different order.
 */
function weekRank({ user }: World, orders: GiftOrder[], shift: number): WeekRank {
  // Keep `shift` between 0 and 8, or fans would appear twice. A shift of 3 puts fans 3 to 7 first,
  // then 0 to 2, then 8 to 18: 19 people in total.
  const others = [...fans.slice(shift, 8), ...fans.slice(0, shift), ...fans.slice(8, 19)]
  // Counts whole elapsed days, so a gift drops out once seven full days have passed.
  const popularityScore = popularityOf(orders.filter(({ createTime }) => dayjs().diff(createTime, 'day') < 7))
  const own = { userId: user.uid, userAddress: user.address, popularityScore }
  // The ranks are given after the sort, so the user's row lands where its score belongs. With a
  // score of 1320 the user is seventh, between the invented 1616 and 1205. A score of 0 leaves the
  // user off the list.
  const currentRanksList = byPopularity([
    ...others.map(({ uid, address }, index) => ({
      userId: uid,
      userAddress: address,
      popularityScore: Math.round(48_620 / (index + 1) ** 1.9),
    })),
    ...(popularityScore ? [own] : []),
  ]).map((row, index) => ({ ...row, rank: index + 1 }))
  // In the default locale of dayjs a week ends on Saturday. Going back a day before endOf and
  // forward a day after it moves the end to Sunday at midnight, also when today is Sunday. A user
  // who isn't on the list gets rank 0.
  return {
    prizePool: '1862.4375',
    endTime: dayjs().subtract(1, 'day').endOf('week').add(1, 'day').valueOf(),
    systemTime: Date.now(),
    previousPeriodsList: others.slice(2, 12).map(({ uid }, index) => ({ userId: uid, rank: index + 1 })),
    currentRanksList,
    userRankInfo: currentRanksList.find(({ userId }) => userId === user.uid) ?? { ...own, rank: 0 },
  }
}

export default feature({
  endpoints: [
    endpoint('GET', '/creation/center/user/gift/level', giftLevel),
    endpoint('GET', '/creation/center/user/level/configs', () => levels),
    endpoint<unknown, CreatorFigures>('GET', '/creation/center/statistics', (world) => ({
      ...(world.user.isNew
        ? { fansCount: 0, articleCount: 0, conferenceCount: 0 }
        : { fansCount: 2841, articleCount: 136, conferenceCount: 18 }),
      liveRoomCount: broadcasts(world).length,
    })),
    endpoint<unknown, CreatorEarnings>('GET', '/creation/center/exchange/statistics', (world) => {
      // The amounts go out as plain decimal strings. yaroBalance differs from giftYaroReceived, as
      // it adds commissions and subtracts exchanged envelopes.
      const own = giftBook(world)
      return {
        giftReceivedU: giftIncome(own).toFixed(),
        giftYaroReceived: receivedIn(own, coinTypes.giftEnvelope).toFixed(),
        yaroBalance: envelopesLeft(own).toFixed(),
        giftBrixReceived: receivedIn(own, coinTypes.brix).toFixed(),
      }
    }),
    endpoint<PageQuery>('POST', '/creation/center/gift/user/rank', (world, { body }) => paged(givers(world), body)),

    endpoint('POST', '/gift/rank/rule', () => ({ weekRankSwitch: true })),
    endpoint('POST', '/gift/rank/receiveWeekRank', (world) => weekRank(world, giftBook(world).received, 1)),
    endpoint('POST', '/gift/rank/giveWeekRank', (world) => weekRank(world, giftBook(world).sent, 3)),
    endpoint<unknown, RankedGroup[]>('POST', '/gift/rank/group/rank', () =>
      [...groups.map(({ groupId }) => groupId), '880114', '880237', '880342'].map((groupId, index) => ({
        groupId,
        popularityScore: Math.round(2_345_678 / (index + 1) ** 4),
      })),
    ),
  ],
})
