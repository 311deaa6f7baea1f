import type { Amount, Id, Moment } from '#common'

/** What the server tells of invitees, beginner tasks and their rewards. A `rewardCoinType` of 0 is Vemm, any other Brix. */

export const BeginnerStatus = { receivable: 1, received: 2, expired: 4, locked: 5 } as const

export interface BeginnerRewardCount {
  /** The end of the user's time as a beginner. */
  stopTime?: Moment
  status?: number
  /** Earned in all; of that, to be received, not yet activated, and received. */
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
  /** Times done, and times required. */
  finishNumber?: number
  number?: number
  completeStatus?: boolean
}

export interface BeginnerTaskInfo {
  stopTime?: Moment
  status?: number
  rewardId?: Id
  /** As a fraction. */
  progress?: Amount
  /** What all tasks can bring, and what they have brought. */
  rewardAmount?: Amount
  receiveReward?: Amount
  /** The user level at which the reward opens. */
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
  /** Which tasks: 0 all, 1 social, 2 charging station, 3 remittance. */
  subType?: number
  userId?: Id
  fromUserId?: Id
  amount?: Amount
  rewardCoinType?: number
  createAt?: Moment
  /** 0 = waits for its activation, 1 = activated, 2 = received. */
  receiveStatus?: number
  canReceiveTime?: Moment
  activeLevel?: number
}

export interface InviteeRow {
  userId: Id
  userAddress?: string
  /** The time of the invite, as the list of all invitees and that of the new ones name it. */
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
  /** The address, where `address` is empty. */
  name?: string
}
