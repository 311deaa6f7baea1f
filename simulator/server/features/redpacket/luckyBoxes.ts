/*
 * Answers the requests for lucky boxes and runs their panel buttons. Each world has one state with
 * all boxes and the id of the current box. Requests find boxes through `boxesOf`, which first ends
 * those whose time is up, and `selectBox` then makes the found one current. `create` checks a
 * draft before `createBox` books the prizes. The rows and details are computed from the box and
 * its tickets on each request, so no totals have to be kept up to date.
 */
import BigNumber from 'bignumber.js'
import type { Amount, Id, PageQuery, PageResult } from '#common/server/records'
import { LimitKey, LuckyBoxActivityStatus as Status, LuckyBoxLotteryType } from '#redpacket/envelopes/luckyBox/codes'
import type * as Api from '#redpacket/envelopes/luckyBox/requests'
import { luckyBoxCard } from '#simulator/cards'
import { personOf } from '#simulator/people'
import { postToChat } from '#simulator/server/chat'
import { coins, priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { slice, type World } from '#simulator/server/world'
import {
  createBox,
  draw,
  isRunning,
  join,
  othersJoin,
  settle,
  ticketsOf,
  totalOf,
  type Box,
  type Ticket,
} from './luckyBoxBook'
import { seedBoxes, usualBox } from './luckyBoxSeeds'

/**
 * The durations are in minutes, so a box runs for 10 minutes to 3 days. `maxJoinVotesPercent` is a
 * fraction of the participants: with 50 of them, one person can have 10 codes.
 */
const rule = {
  minVisitors: 2,
  maxVisitors: 1000,
  minCloseDuration: 10,
  maxCloseDuration: 4320,
  maxJoinVotesPercent: 0.2,
  minJoinVotes: 1,
}

/**
 * A prize may be 50 times as high as the price of a code: up to 500,000 against 10,000 for coin
 * type 1, and 5,000 against 100 for others. Any key other than `LimitKey.prize` gets the limits of
 * the price.
 */
const limitsOf = (key: string) =>
  coins
    .filter((coin) => coin.redPacketActivity)
    .map(({ coinType }) => ({
      coinType,
      minPayFee: coinType === 1 ? 1 : 0.01,
      maxPayFee: (coinType === 1 ? 10_000 : 100) * (key === LimitKey.prize ? 50 : 1),
    }))

/** `currentId` is the box that was created or opened last. The buttons of the panel act on it. */
const stateOf = slice('lucky boxes', (world) => ({ all: seedBoxes(world), currentId: '1001' }))

/** Newest first. */
function boxesOf(world: World) {
  const { all } = stateOf(world)
  for (const box of all) settle(world, box)
  // Sorts a copy, so the list in the state keeps its order. The difference is rounded to minutes:
  // boxes created 20 seconds apart count as equal and stay in the order of the list.
  return [...all].sort((a, b) => Math.round((b.createAt - a.createAt) / 60_000))
}

/**
 * Looking up a box also selects it, so opening, joining or listing the codes of a box changes what
 * the panel buttons act on.
 */
function selectBox(world: World, id: Id): Box {
  const box = boxesOf(world).find((one) => one.id === String(id)) ?? refuse(181010, 'There is no such lucky box')
  stateOf(world).currentId = box.id
  return box
}

function addBox(world: World, box: Box) {
  // The box has to be in the list first, because `selectBox` looks it up there.
  stateOf(world).all.push(box)
  return selectBox(world, box.id)
}

function checkAmount(key: string, coinType: number | undefined, amount: Amount = 0) {
  const limit = limitsOf(key).find((one) => one.coinType === coinType) ?? refuse(181002, 'This token is not offered')
  // The range is tested in the positive and then negated, so that NaN is refused too. A missing
  // amount counts as 0, which is below each minimum.
  if (!(Number(amount) >= limit.minPayFee && Number(amount) <= limit.maxPayFee))
    refuse(181003, 'An amount is out of range')
}

/**
 * Checks the whole draft before `createBox` books anything, and refuses at the first rule that is
 * broken. The new box becomes the current one.
 */
function create(world: World, draft: Api.LuckyBoxDraft) {
  const { awardItems: prizes, activityCloseAt: closeAt, joinVotes = 0, joinCostFee = 0, coinType = 0 } = draft
  const target = Number(draft.joinVisitors)
  const minutes = (closeAt - Date.now()) / 60_000
  const isPaid = draft.lotteryType === LuckyBoxLotteryType.paid
  if (world.banned) refuse(181001, 'Your account may not send lucky boxes')
  // A number of participants that cannot be read becomes NaN, fails both comparisons and is
  // refused.
  if (!(target >= rule.minVisitors && target <= rule.maxVisitors))
    refuse(181004, 'The number of participants is out of range')
  if (!(minutes >= rule.minCloseDuration && minutes <= rule.maxCloseDuration))
    refuse(181005, 'The end time is out of range')
  if (!prizes.length || prizes.length > 3) refuse(181006, 'A lucky box has one to three prizes')
  // A code can win only once, so each winner needs a code of their own. Prizes for 1, 7 and 3
  // winners need at least 11 participants.
  if (prizes.reduce((sum, { awardVotes }) => sum + awardVotes, 0) > target)
    refuse(181006, 'More winners than participants')
  for (const prize of prizes) checkAmount(LimitKey.prize, prize.coinType, prize.perAwardFee)
  if (isPaid) checkAmount(LimitKey.price, coinType, joinCostFee)
  // `Math.max` keeps small boxes usable: a fifth of 3 participants is 0.6, which would not allow
  // even one code. With 50 participants the limit is 10.
  if (isPaid && (joinVotes < 1 || joinVotes > Math.max(1, target * rule.maxJoinVotesPercent)))
    refuse(181007, 'Too many participations per person')
  // An undefined price is what marks a box as free from here on. `join` then books nothing and
  // allows one code per person.
  const price = isPaid ? { joinVotes, joinCostFee, coinType } : undefined
  const box = createBox(world, {
    userId: world.user.uid,
    target,
    createAt: Date.now(),
    closeAt,
    blessing: draft.activityBlessing,
    price,
    prizes,
  })
  return { id: addBox(world, box).id }
}

function orderOf(box: Box, { userId, code, joinAt, round }: Ticket): Api.LuckyJoinOrder {
  // `round` starts at 1 and the array at 0, so round 2 is `prizes[1]`. A ticket without a round
  // has won nothing and gets the status 1.
  const prize = round ? box.prizes[round - 1] : undefined
  return {
    userId,
    userAddress: personOf(userId).address,
    awardCode: code,
    joinAt,
    awardStatus: prize ? 2 : 1,
    awardRound: round,
    awardCoinType: prize?.coinType,
    awardAmount: prize?.perAwardFee,
  }
}

/**
 * Converts to dollars only after the whole amount is known, so the rounding to cents happens once
 * for each amount.
 */
const inDollars = (world: World, coinType: number, amount: BigNumber) =>
  amount.times(priceOf(world, coinType)).decimalPlaces(2)

const rowOf = (box: Box): Api.LuckyBox => ({
  id: box.id,
  userId: box.userId,
  activityStatus: box.status,
  activityCloseAt: box.closeAt,
  joinVisitors: box.target,
  totalJoinVotes: box.tickets.length,
  alreadyJoinVisitors: box.tickets.length,
  activityAwards: box.prizes.map(({ coinType, perAwardFee, awardVotes }) => ({ coinType, perAwardFee, awardVotes })),
})

/**
 * Combines the row of the lists with what concerns the user: their codes and their prizes. The
 * lists of winners stay empty until the box is drawn.
 */
function detailOf(world: World, box: Box): Api.LuckyBox {
  const own = ticketsOf(box, world.user.uid)
  // Numbers the prizes in the same way as `draw` numbers the winning tickets, which is what lets
  // the filters below match them.
  const drawn = (box.status === Status.drawn ? box.prizes : []).map((prize, index) => ({
    ...prize,
    awardRound: index + 1,
  }))
  return {
    ...rowOf(box),
    owner: box.userId === world.user.uid,
    participateStatus: own.length > 0,
    lotteryType: box.price ? LuckyBoxLotteryType.paid : LuckyBoxLotteryType.free,
    activityBlessing: box.blessing,
    totalAmount: BigNumber.sum(
      ...box.prizes.map((prize) => inDollars(world, prize.coinType, totalOf(prize))),
    ).toFixed(),
    joinRule: box.price ?? { joinVotes: 1 },
    joinOrderVos: own.map((ticket) => orderOf(box, ticket)),
    joinOrderAwardVos: drawn.flatMap(({ awardRound, coinType, perAwardFee }) => {
      // Several codes of one person can win the same prize, and they are merged into one entry.
      // Two codes that win 5 each give a count of 2 and an amount of 10. Prizes that the user has
      // not won are left out.
      const awardCount = own.filter(({ round }) => round === awardRound).length
      return awardCount
        ? { awardRound, awardCount, coinType, awardAmount: new BigNumber(perAwardFee).times(awardCount).toFixed() }
        : []
    }),
    awardGroupVos: drawn.map((prize) => ({
      awardRound: prize.awardRound,
      coinType: prize.coinType,
      totalAmount: totalOf(prize).toFixed(),
      awardJoinOrders: box.tickets
        .filter(({ round }) => round === prize.awardRound)
        .map((ticket) => orderOf(box, ticket)),
    })),
  }
}

const joined = (world: World) => boxesOf(world).filter((box) => ticketsOf(box, world.user.uid).length)
const created = (world: World) => boxesOf(world).filter((box) => box.userId === world.user.uid)
/**
 * Rounds start at 1, so the truthiness of `round` is enough to find a winning ticket.
 */
const hasWon = (world: World, box: Box) => ticketsOf(box, world.user.uid).some(({ round }) => round)

/**
 * `selectBox` settles the boxes first, so one whose time has just run out is refused here. A full
 * box that waits for its draw still counts as running.
 */
function currentRunningBox(world: World) {
  const box = selectBox(world, stateOf(world).currentId)
  return isRunning(box) ? box : refuse(181011, 'This lucky box has ended')
}

/**
 * The outer call fixes the luck and returns the handler of the button.
 */
const drawWith = (luck: 'win' | 'lose') => (world: World) => {
  const box = currentRunningBox(world)
  // Asks for as many people as the target, which `othersJoin` cuts to the free places. In a full
  // box it adds nobody, and the draw follows at once. `draw` itself does not check that the box is
  // full.
  othersJoin(world, box, box.target)
  draw(world, box, luck)
  // Asks the tickets and not `luck`, since the user cannot win without holding a code.
  return hasWon(world, box) ? 'Drawn, and I have won' : 'Drawn, without a prize for me'
}

const path = (rest: string) => `/lucky/redPacket/${rest}`

/**
 * The filters of the lists differ. `participate/record` looks at whether the box is running if the
 * body has a `status`, where 0 means running, and otherwise keeps the boxes that the user has won.
 * `page/activity` offers running boxes for a `queryStatus` of 1 and drawn ones for others, so
 * dissolved boxes do not appear there. In `create/record`, the income is undefined for a free box
 * and otherwise grows with each code.
 */
export default feature({
  endpoints: [
    endpoint<unknown, Api.LuckyBoxRule>('GET', path('activity/rule'), () => rule),
    endpoint<unknown, Api.LuckyBoxCoinLimit[]>('GET', path('activity/coin/configList/:id'), (_world, { id }) =>
      limitsOf(id),
    ),
    endpoint<Api.LuckyBoxDraft>('POST', path('create'), (world, { body }) => create(world, body)),
    endpoint<{ id: Id }, Api.LuckyBox>('POST', path('detail'), (world, { body }) =>
      detailOf(world, selectBox(world, body.id)),
    ),
    endpoint<{ id: Id }>('POST', path('join'), (world, { body }) => ({
      awardCode: join(world, selectBox(world, body.id), world.user.uid).code,
    })),
    endpoint<PageQuery & { id: Id }, PageResult<Api.LuckyJoinOrder>>(
      'POST',
      path('detail/join/orders'),
      (world, { body }) => {
        const box = selectBox(world, body.id)
        // `map` makes a new array, so reversing it shows the latest codes first and leaves the
        // tickets of the box in order.
        return paged(box.tickets.map((ticket) => orderOf(box, ticket)).reverse(), body)
      },
    ),
    endpoint<unknown, Api.LuckyBoxCounts>('POST', path('count'), (world) => ({
      joinCount: joined(world).flatMap((box) => ticketsOf(box, world.user.uid)).length,
      createCount: created(world).length,
      awardCount: joined(world).filter((box) => hasWon(world, box)).length,
    })),
    endpoint<PageQuery & Api.ParticipationFilter, PageResult<Api.LuckyParticipationRow>>(
      'POST',
      path('participate/record'),
      (world, { body }) =>
        paged(
          joined(world)
            .filter((box) => ('status' in body ? isRunning(box) === !body.status : hasWon(world, box)))
            .map((box) => ({
              redPacketId: box.id,
              userId: box.userId,
              activityStatus: box.status,
              currentJoinVisitors: box.tickets.length,
              joinVisitors: box.target,
              joinCount: ticketsOf(box, world.user.uid).length,
              award: hasWon(world, box),
            })),
          body,
        ),
    ),
    endpoint<PageQuery & Api.RecordFilter, PageResult<Api.LuckyCreatedRow>>(
      'POST',
      path('create/record'),
      (world, { body }) =>
        paged(
          created(world)
            .filter((box) => isRunning(box) === !body.status)
            .map(({ id, status, closeAt, tickets, target, price }) => ({
              id,
              activityStatus: status,
              activityCloseAt: closeAt,
              joinCount: tickets.length,
              joinVisitors: target,
              income:
                price &&
                inDollars(world, price.coinType, new BigNumber(price.joinCostFee).times(tickets.length)).toFixed(),
            })),
          body,
        ),
    ),
    endpoint<PageQuery & { queryType: number }, PageResult<Api.LuckyBox>>(
      'POST',
      path('association/activity/page'),
      (world, { body }) => paged((body.queryType === 1 ? joined(world) : created(world)).map(rowOf), body),
    ),
    endpoint<PageQuery & { queryStatus: number }, PageResult<Api.LuckyBox>>(
      'POST',
      path('page/activity'),
      (world, { body }) =>
        paged(
          boxesOf(world)
            .filter((box) => (body.queryStatus === 1 ? isRunning(box) : box.status === Status.drawn))
            .map(rowOf),
          body,
        ),
    ),
  ],

  operator: {
    'Somebody shares a lucky box': (world) => {
      // The number of boxes serves as the turn, which rotates the owner, the blessing and the end
      // time with each click.
      const { id, userId, blessing } = addBox(world, createBox(world, usualBox(stateOf(world).all.length)))
      postToChat(world, { from: userId, ...luckyBoxCard(id, blessing) })
      return 'It is in the chat'
    },
    'Others join this box': (world) => {
      const box = currentRunningBox(world)
      // A click adds a fifth of the target, rounded up: 10 people for 50, and 3 for 13. The last
      // click may add fewer, because `othersJoin` stops at the target.
      othersJoin(world, box, Math.ceil(box.target / 5))
      return `${box.tickets.length} of ${box.target}`
    },
    'It fills up, and my codes win': drawWith('win'),
    'It fills up, and my codes lose': drawWith('lose'),
  },

  daily: boxesOf,
})
