import type { Amount, Id, Moment } from '#common'

/** The server's records of invitees, beginner tasks and rewards. A `rewardCoinType` of 0 is Vemm, any other is Brix. */

export const BeginnerStatus = { receivable: 1, received: 2, expired: 4, locked: 5 } as const

export interface BeginnerRewardCount {
  /** When the user's time as a beginner ends. */
  stopTime?: Moment
  status?: number
  /** All rewards, then three parts of them: ready to be received, not activated yet, and already received. */
  brixAmount?: Amount
  brixWaitReceiveAmount?: Amount
  brixWaitActiveAmount?: Amount
  brixReceiveAmount?: Amount
}

export interface ReceivedReward {
  brixAmount?: Amount
  vemmAmount?: Amount
  brixBillId?: Id
}

export interface BeginnerTask {
  taskCode?: string
  taskName?: string
  content?: string
  brixAmount?: Amount
  /** How often the user has done the task, and how often it has to be done. */
  finishNumber?: number
  number?: number
  completeStatus?: boolean
}

export interface BeginnerTaskInfo {
  stopTime?: Moment
  status?: number
  rewardId?: Id
  /** As a fraction: 0.5 is 50 %. */
  progress?: Amount
  /** The reward for all tasks, and the part that the user has already earned. */
  rewardAmount?: Amount
  receiveReward?: Amount
  /** The level that the user needs to receive the reward. */
  activeLevel?: number
  taskListVos?: BeginnerTask[]
}

export interface BeginnerReceiveRecord {
  createAt?: Moment
  amount?: Amount
  rewardCoinType?: number
}

export interface BeginnerReward {
  /** 0 = for the user's own tasks, 1 = for those of the friend `fromUserId`. */
  rewardType?: number
  /** The tasks that the reward is for: 0 = all, 1 = social, 2 = charging station, 3 = remittance. */
  subType?: number
  userId?: Id
  fromUserId?: Id
  amount?: Amount
  rewardCoinType?: number
  createAt?: Moment
  /** 0 = not activated yet, 1 = activated, 2 = received. */
  receiveStatus?: number
  canReceiveTime?: Moment
  activeLevel?: number
}

export interface InviteeRow {
  userId: Id
  userAddress?: string
  /** The time of the invite: `createAt` in the list of all invitees, `inviterTime` in the list of beginners. */
  createAt?: Moment
  inviterTime?: Moment
  stopTime?: Moment
  brixIncentiveAmount?: Amount
  vemmIncentiveAmount?: Amount
}

export interface CodeOwner {
  displayName?: string
  portrait?: string
  address?: string
  /** Despite its name, this is the owner's address, in answers that leave `address` empty. */
  name?: string
}
