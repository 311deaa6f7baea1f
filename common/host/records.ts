/** The records that cross the host bridge. */

/** A yes or no, in whichever form the host has it. */
export type HostFlag = number | string | boolean | null

export interface UserInfo {
  token?: string
  uid?: string
  i18n?: string
  address?: string
  /** 1 chooses the dark appearance. */
  theme?: number | string
  nickname?: string
  portrait?: string
  isStreamer?: HostFlag
  authentication?: string
  nameColor?: string
  inviteCode?: string
  level?: number
}

/** What the host says when it opens a page set: the chat it was opened from, measures, and deep-link flags. */
export interface PageArgs {
  msgType?: number | string
  toUid?: string | number
  toAddress?: string
  BarHeight?: number | string
  mpcBackupStatus?: number | string
  cityId?: string | number
  groupId?: string | number
  groupName?: string
  groupNumPeople?: number | string
  groupPortrait?: string
  targetLang?: string
  conferenceId?: string | number
  memberCount?: number | string
  [flag: string]: unknown
}

export interface UserInfoItem {
  uid: string
  nickname?: string
  displayName?: string
  portrait?: string
  address?: string
  /** The level, in one of two spellings. */
  levol?: number
  level?: number
  /** JSON text of a `UserExtra`. */
  extra?: string
}

export interface UserExtra {
  /** The picture of the badge that the user wears; it shows when `enable` is 1. */
  logo?: string
  enable?: number
  /** The picture of the verification badge. */
  authentication?: string
  /** The stake level, whose colour the name takes. */
  brixPledgeLevel?: { color?: string } | null
  /** Levels: the first that is there and not 0 counts. */
  gral_level?: number
  tslevel?: number
}

export interface GroupInfo {
  groupId: string | number
  groupName: string
  groupPortrait: string
  groupCount: number
  isDao: HostFlag
}

/** `networkSpeedStatus`: 1 good, 2 slow, 3 or 0 bad; with 0 nothing can be sent through the node. */
export interface NodeInfo {
  url: string
  networkSpeed: number
  networkSpeedStatus: number
}

export interface WalletInfo {
  address: string
  account: string
  balance: string
}

export interface WalletAddress {
  address: string
  account: string
}

/** A group that the user has joined or owns. */
export interface GroupRow {
  id: string | number
  groupName: string
  groupPortrait: string
  groupMemberCount: number
  isDao: HostFlag
}

export interface GroupMember {
  uid: string
  /** The member's wallet address. */
  name: string
  displayName: string
  portrait: string
}
