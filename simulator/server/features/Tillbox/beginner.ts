/*
 * Keeps a user's beginner tasks, the rewards they lead to, and receipts of what was paid out.
 * `doTask` counts progress, and finishing the last task adds one reward for all of them. Rewards
 * go from waiting to activated to received, and only activated ones can be paid. A payout changes
 * the reward records in place, adds receipts and books the Brix part in the ledger. `periodOf`
 * derives the user's overall status, which also decides whether tasks still count.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery } from '#common/server/records'
import type * as Api from '#Tillbox/brix/invite/records'
import { sumText } from '#simulator/server/amounts'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { DAY, daysAgo, timeText } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { invitees } from '../inviter'

/**
 * Simulates the tasks for new users. Users get rewards for their own tasks, and for those of friends whom they have
 * invited.
 */

const ACTIVE_LEVEL = 3
/**
 * These are values of `receiveStatus`. `periodOf` passes 1 and 2 on unchanged as its own status,
 * so the numbers must agree with the ones listed there.
 */
const [WAITING, ACTIVATED, RECEIVED] = [0, 1, 2]
/**
 * Values of `rewardCoinType`, which are separate from the ledger's coin types even though Brix is
 * 1 in both.
 */
const [VEMM, BRIX] = [0, 1]

type Reward = Api.BeginnerReward & { id: number; amount: string; createAt: number }

/**
 * Each row holds the code, name, description, Brix amount and the number of times the task must be
 * done. The code has to match the `taskCode` that the host call `completeTask` brings.
 */
const taskDrafts = [
  ['BEGINNER_PROFILE', 'Complete your profile', 'Add a picture and a nickname', '8', 1],
  ['BEGINNER_POST', 'Publish a post', 'Say hello to the community', '15', 1],
  ['BEGINNER_ENVELOPE_BUY', 'Buy envelopes', 'Buy envelopes in the lucky square', '25', 3],
  ['BEGINNER_LOTTERY_DONATE', 'Donate to the prize pool', 'Donate in the daily lottery', '40', 2],
] as const

/**
 * 8 + 15 + 25 + 40, so '88'.
 */
const ALL_TASKS = sumText(taskDrafts.map(([, , , amount]) => amount))

/**
 * The user's own reward covers all tasks at once. `rewardType` 0 is what `ownOf` searches for, so
 * rewards for friends must override it.
 */
const ownReward = (world: World, receiveStatus: number, createAt = Date.now()): Reward => ({
  id: nextId(world, 'beginner reward'),
  rewardType: 0,
  subType: 0,
  userId: world.user.uid,
  amount: ALL_TASKS,
  rewardCoinType: BRIX,
  activeLevel: ACTIVE_LEVEL,
  receiveStatus,
  createAt,
  canReceiveTime: receiveStatus === WAITING ? undefined : createAt,
})

function friendsRewards(world: World): Reward[] {
  // An amount of '0' converts to 0 and drops the friend, so the positions used below count only
  // friends who brought Brix.
  const helpful = invitees(world).filter(({ brixIncentiveAmount }) => Number(brixIncentiveAmount))
  return helpful.flatMap((friend, index) => {
    // Spreads the friends over all three states. Of seven, the first two are waiting, the next
    // three activated and the last two received.
    const receiveStatus = index < 2 ? WAITING : index < 5 ? ACTIVATED : RECEIVED
    // The spread has to come first, so that the fields after it replace those of an own reward.
    // Each call also draws a new id.
    const reward = (rewardCoinType: number, amount: string): Reward => ({
      ...ownReward(world, receiveStatus, friend.createAt + DAY / 2),
      rewardType: 1,
      subType: index % 4,
      fromUserId: friend.userId,
      rewardCoinType,
      amount,
    })
    return [reward(BRIX, friend.brixIncentiveAmount), reward(VEMM, friend.vemmIncentiveAmount)]
  })
}

/**
 * With no matching rewards the result is '0', which `payRewards` compares against.
 */
const amountOf = (rewards: Reward[], coin: number) =>
  sumText(rewards.filter(({ rewardCoinType }) => rewardCoinType === coin).map(({ amount }) => amount))

/** Pays out rewards. Only Brix is booked here, because the host keeps the Vemm points. */
function payRewards(world: World, receipts: Api.BeginnerReceiveRecord[], rewards: Reward[], createAt = Date.now()) {
  // The names on the left must keep the order of the array on the right.
  const [vemmAmount, brixAmount] = [VEMM, BRIX].map((coin) => amountOf(rewards, coin))
  const receipt: Api.ReceivedReward = { brixAmount, vemmAmount }
  // Marking the records themselves is what prevents a second payout, since `receive` is only given
  // activated ones.
  for (const reward of rewards) reward.receiveStatus = RECEIVED
  if (vemmAmount !== '0') receipts.unshift({ createAt, amount: vemmAmount, rewardCoinType: VEMM })
  // A payout of Vemm alone ends here, without a bill and therefore without a `brixBillId`.
  if (brixAmount === '0') return receipt
  receipts.unshift({ createAt, amount: brixAmount, rewardCoinType: BRIX })
  const bill = book(world, {
    coinType: 1,
    amount: brixAmount,
    businessType: 70,
    description: 'Invitation reward',
    createAt,
  })
  return { ...receipt, brixBillId: bill.id }
}

/**
 * Existing users start with a past: rewards in every state their friends allow, receipts and
 * finished tasks. New users start with empty lists and open tasks.
 */
const beginner = slice('beginner', (world) => {
  const { isNew } = world.user
  const rewards = isNew ? [] : [...friendsRewards(world), ownReward(world, ACTIVATED, daysAgo(209))]
  const receipts: Api.BeginnerReceiveRecord[] = []
  const received = rewards.filter(({ receiveStatus }) => receiveStatus === RECEIVED)
  // Groups old rewards into payouts of up to eight, from the end of the list: ten give one of
  // eight and one of two. `received` is a filtered copy, so emptying it leaves `rewards` intact.
  // The receipts are handed over directly because `beginner(world)` is still being built here.
  while (received.length) {
    const some = received.splice(-8)
    payRewards(world, receipts, some, some[0].createAt + DAY)
  }
  // New objects for each world, because `doTask` changes the counters in them.
  const tasks = taskDrafts.map(([taskCode, taskName, content, brixAmount, number]) => ({
    taskCode,
    taskName,
    content,
    brixAmount,
    number,
    finishNumber: isNew ? 0 : Number(number),
    completeStatus: !isNew,
  }))
  return { stopTime: daysAgo(isNew ? -6 : 207, '18:00'), tasks, rewards, receipts }
})

const ownOf = (world: World) => beginner(world).rewards.find(({ rewardType }) => rewardType === 0)
/**
 * Without any status it returns all rewards, so an empty filter from the page means no filter. The
 * result is a new list of the same records, so changes to them persist.
 */
const withStatus = (world: World, ...statuses: number[]) =>
  beginner(world).rewards.filter(({ receiveStatus = WAITING }) => !statuses.length || statuses.includes(receiveStatus))
const earned = (world: World) =>
  sumText(beginner(world).tasks.map((task) => (task.completeStatus ? task.brixAmount : 0)))

/**
 * Returns when the time for the tasks ends, and how far the user is. `status`: 0 = tasks are open, 1 = reward can be
 * received, 2 = reward received, 4 = time is up, 5 = user level still too low.
 */
function periodOf(world: World) {
  const { stopTime } = beginner(world)
  const own = ownOf(world)?.receiveStatus
  // An own reward outranks the clock: once it exists, the end time no longer matters. Without one,
  // the status is 0 before the end and 4 after it. A waiting reward gives 5, and otherwise its 1
  // or 2 is used directly.
  const status = own === undefined ? (stopTime > Date.now() ? 0 : 4) : own === WAITING ? 5 : own
  return { stopTime: timeText(stopTime), status }
}

const receive = (world: World, rewards: Reward[]) =>
  rewards.length ? payRewards(world, beginner(world).receipts, rewards) : refuse(100401, 'There is nothing to receive')

function doTask(world: World, data: object) {
  const { tasks, rewards } = beginner(world)
  const task = tasks.find(({ taskCode }) => taskCode === (data as Api.BeginnerTask).taskCode)
  // Any status but 0 stops the count, so tasks done after the end or after the own reward was
  // granted change nothing. The host call still gets `true`.
  if (!task || task.completeStatus || periodOf(world).status) return true
  // The counter rises before the comparison, so a task that needs 3 is complete on the third call.
  task.completeStatus = ++task.finishNumber >= task.number
  // This can happen only once, because the new reward makes the status non-zero. Below level 3 the
  // reward starts as waiting.
  if (tasks.every(({ completeStatus }) => completeStatus))
    rewards.unshift(ownReward(world, world.user.level >= ACTIVE_LEVEL ? ACTIVATED : WAITING))
  return true
}

export default feature({
  endpoints: [
    endpoint('POST', '/beginner/check/status', () => true),
    endpoint<unknown, Api.BeginnerRewardCount>('POST', '/beginner/reward/count', (world) => ({
      ...periodOf(world),
      brixAmount: amountOf(withStatus(world), BRIX),
      brixWaitActiveAmount: amountOf(withStatus(world, WAITING), BRIX),
      brixWaitReceiveAmount: amountOf(withStatus(world, ACTIVATED), BRIX),
      brixReceiveAmount: amountOf(withStatus(world, RECEIVED), BRIX),
    })),
    endpoint<unknown, Api.BeginnerTaskInfo>('POST', '/beginner/task/list', (world) => {
      // `progress` is a share from 0 to 1: two of the four tasks give 0.5.
      const { tasks } = beginner(world)
      return {
        ...periodOf(world),
        rewardId: ownOf(world)?.id,
        progress: tasks.filter(({ completeStatus }) => completeStatus).length / tasks.length,
        rewardAmount: ALL_TASKS,
        receiveReward: earned(world),
        activeLevel: ACTIVE_LEVEL,
        taskListVos: tasks,
      }
    }),
    endpoint('POST', '/beginner/remain/reward', (world) =>
      periodOf(world).status ? 0 : new BigNumber(ALL_TASKS).minus(earned(world)).toFixed(2),
    ),

    endpoint('POST', '/beginner/receive/all', (world) => receive(world, withStatus(world, ACTIVATED))),
    endpoint('POST', '/beginner/receive/:id', (world, { id }) =>
      receive(
        world,
        withStatus(world, ACTIVATED).filter((reward) => reward.id === Number(id)),
      ),
    ),
    endpoint<PageQuery>('POST', '/beginner/receive/record', (world, { body }) => paged(beginner(world).receipts, body)),
    endpoint<PageQuery & { receiveStatus: number[] }>('POST', '/beginner/reward/page', (world, { body }) =>
      paged(withStatus(world, ...body.receiveStatus), body),
    ),
  ],

  chain: { completeTask: doTask },

  operator: {
    'Activate the waiting beginner rewards': (world) => {
      // The list is a copy, so its length still gives the right count after the loop has changed
      // the statuses.
      const waiting = withStatus(world, WAITING)
      for (const reward of waiting) Object.assign(reward, { receiveStatus: ACTIVATED, canReceiveTime: Date.now() })
      return `${waiting.length} can be received now`
    },
  },
})
