import { decimal, type AmountLike } from '#common/money/amounts'
import type { GroupMember } from '#common'
import type { MessageParams } from '#common/i18n/createMessages'
import type { Coin } from '#shell/coins'
import type { Key } from '#shell/i18n'
import { daysOf } from '../amounts'
import { isOneOf, MsgType, RedPacketType } from '../codes'
import type { ClaimDuration, RedPacketDraft, RedPacketRule } from '../requests'

/** The kinds of envelopes in the form, with their `RedPacketType` codes for a group chat. */
export const Kind = { lucky: '2', normal: '3', exclusive: '4' } as const
export type Kind = (typeof Kind)[keyof typeof Kind]

/** The chat that the envelope is sent to, from the page arguments. */
export interface Chat {
  type: number
  toUid: string
  toAddress: string
  conferenceId: string
  memberCount: string
}

export interface Entries {
  kind: Kind
  /** The amount of each share for the normal kind, otherwise the total. */
  amount: string
  count: string
  blessing: string
  shieldMsg: boolean
  receiver?: GroupMember
}

/** What the pay sheet shows and sends. */
export interface Payment {
  draft: RedPacketDraft
  coin: Coin
  hasFee: boolean
  /** The name of the envelope's kind. Only for group chats and meetings. */
  kindTitle?: string
  receiver?: GroupMember
}

/** With at least this many shares, the user can turn off the chat's messages about claims. */
const MANY_SHARES = 50

export const isGroupOrMeeting = ({ type }: Chat) => isOneOf(type, MsgType.group, MsgType.meeting)

/** Whether the receiver is known. The envelope of a post needs none. */
export function isAddressed({ type, toUid, conferenceId }: Chat) {
  if (type === MsgType.post) return true
  return Boolean(type === MsgType.meeting ? conferenceId : toUid)
}

export const hasKinds = (chat: Chat) => isGroupOrMeeting(chat) || chat.type === MsgType.post

export const hasCount = (chat: Chat, { kind }: Entries) => hasKinds(chat) && kind !== Kind.exclusive

export const mayShield = (chat: Chat, entries: Entries) =>
  isGroupOrMeeting(chat) && hasCount(chat, entries) && Number(entries.count) >= MANY_SHARES

export const hasFee = (chat: Chat, { kind }: Entries) => isGroupOrMeeting(chat) && kind === Kind.lucky

export const totalOf = ({ kind, amount, count }: Entries) =>
  decimal(amount)
    .times(kind === Kind.normal ? count || 1 : 1)
    .toFixed()

export const amountToPay = (amount: AmountLike, feeRate: AmountLike) =>
  decimal(feeRate).plus(1).times(decimal(amount)).toFixed()

/** Returns the first problem with the entries, if any. An unknown member count is no problem. */
export function problemOf(chat: Chat, entries: Entries, rule: RedPacketRule): [Key, MessageParams?] | undefined {
  const total = decimal(totalOf(entries))
  const count = hasCount(chat, entries) ? Number(entries.count) : 1
  const least = rule.avgClaimAmount ?? 0.1
  const most = (chat.type === MsgType.meeting ? rule.conferenceMaxSendCount : rule.maxSendCount) ?? 100

  if (!decimal(entries.amount).gt(0)) return ['redEnvelope.QDXHBJE']
  if (!count) return ['redEnvelope.QTXHBGS']
  if (hasKinds(chat) && entries.kind === Kind.lucky) {
    if (total.lt(decimal(least).times(count))) return ['redEnvelope.MGBJ', { data: least }]
    if (count > most) return ['redEnvelope.ZDJG', { data: most }]
  }
  if (isGroupOrMeeting(chat) && chat.memberCount && Number(entries.count) > Number(chat.memberCount))
    return ['redEnvelope.SLBNDYRS']
  if (entries.kind === Kind.exclusive && !entries.receiver) return ['请选择用户']
}

function addressOf(chat: Chat, { kind, receiver }: Entries) {
  const isLucky = kind === Kind.lucky
  switch (chat.type) {
    case MsgType.group:
      return {
        redPacketType: kind,
        groupId: chat.toUid,
        ...(kind === Kind.exclusive && { toUserId: receiver?.uid, toUserAddress: receiver?.name }),
      }
    case MsgType.post:
      return { redPacketType: isLucky ? RedPacketType.postLucky : RedPacketType.postNormal }
    case MsgType.meeting:
      return {
        redPacketType: isLucky ? RedPacketType.meetingLucky : RedPacketType.meetingNormal,
        conferenceId: chat.conferenceId,
        conferenceTargetId: chat.toUid,
      }
    default:
      return { redPacketType: RedPacketType.private, toUserId: chat.toUid, toUserAddress: chat.toAddress }
  }
}

export const draftOf = (chat: Chat, entries: Entries, coinType: number, usualBlessing: string): RedPacketDraft => ({
  redPacketScope: 1,
  ...addressOf(chat, entries),
  amount: totalOf(entries),
  sendUnitAmount: entries.kind === Kind.normal ? decimal(entries.amount).toFixed() : '',
  sendCount: hasCount(chat, entries) ? decimal(entries.count).toFixed() : 1,
  blessing: entries.blessing.trim() ? entries.blessing : usualBlessing,
  coinType,
  shieldMsg: chat.type === MsgType.post || (mayShield(chat, entries) && entries.shieldMsg),
})

export const durationOf = (hours: number | string): ClaimDuration =>
  Number(hours) > 24 ? { type: 1, limit: daysOf(hours) } : { type: 0, limit: hours }

export const MOST_HOURS = 720
