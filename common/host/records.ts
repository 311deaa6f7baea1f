/** Records that the host sends to the page. */

/** A yes or no: hosts send it as a number, a text or a boolean. */
export type HostFlag = number | string | boolean | null

export interface UserInfo {
  token?: string
  uid?: string
  i18n?: string
  address?: string
  /** 1 = dark. */
  theme?: number | string
  nickname?: string
  portrait?: string
  isStreamer?: HostFlag
  authentication?: string
  nameColor?: string
  inviteCode?: string
  level?: number
}

/** The page arguments: the chat from which the page set was opened, the height of the status bar, and deep-link flags. */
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
  /** The user's level. Some hosts call it `levol`, others `level`. */
  levol?: number
  level?: number
  /** JSON text of a `UserExtra`. */
  extra?: string
}

export interface UserExtra {
  /** The picture of the user's badge. It is shown if `enable` is 1. */
  logo?: string
  enable?: number
  /** The picture of the verification badge. */
  authentication?: string
  /** The stake level. The user's name is shown in its colour. */
  brixPledgeLevel?: { color?: string } | null
  /** Two levels of the user. Pages show `gral_level` or, if that is 0, `tslevel`. */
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

/** A node of a blockchain. */
export interface NodeInfo {
  url: string
  networkSpeed: number
  /** 1 = good, 2 = slow, 3 = bad, 0 = no transaction can be sent through this node. */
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
