/*
 * Turns an envelope from the server into sentences and yes-or-no facts that depend on its type,
 * status and condition. The functions keep no state. Codes are compared as numbers, so 3 and '3'
 * count alike.
 */
import { amountAsSent } from '#common'
import { blank, joined, t } from '#shell/i18n'
import { daysOf } from '../amounts'
import { ClaimConditionType, isLucky, isOneOf, RedPacketStatus, RedPacketType as Type } from '../codes'
import { conditionLabel, labelsOf } from '../labels'
import type { RedPacketDetail } from '../requests'
import { quoted } from '../words'

/**
 * A missing type becomes NaN or 0, which means no condition.
 */
export const hasCondition = (envelope: RedPacketDetail) => Number(envelope.claimConditionType) > 0

export const isEmptied = (envelope: RedPacketDetail) => isOneOf(envelope.redPacketStatus, RedPacketStatus.allClaimed)

export const shareStateText = labelsOf({ 1: 'newRed.YLQWC', 2: 'newRed.YCRZHYE', 3: 'newRed.RWWWC' })

/**
 * Passes false for parts that don't apply. A missing duration becomes NaN and fails `hours > 0`,
 * just as 0 does.
 */
export function conditionText(envelope: RedPacketDetail, senderName: string | undefined) {
  const type = envelope.claimConditionType
  const hours = Number(envelope.claimConditionDuration)
  const duration = hours < 24 ? joined(hours, t('redEnvelope.XS')) : joined(daysOf(hours), t('newRed.TIAN'))
  return joined(
    conditionLabel(type),
    isOneOf(type, ClaimConditionType.followSender) && senderName,
    quoted(envelope.conditionValueName),
    !isOneOf(type, ClaimConditionType.anyone) && hours > 0 && t('newRed.CHAOGUO', { data: duration }),
  )
}

/**
 * The unit is chosen before rounding, so 3599 seconds give 60 minutes, not 1 hour.
 */
export function speedText(seconds: number) {
  if (seconds < 60) return joined(seconds, t('redEnvelope.MIAO'))
  return seconds < 3600
    ? joined(Math.round(seconds / 60), t('redEnvelope.FZ'))
    : joined(Math.round(seconds / 3600), t('redEnvelope.XS'))
}

/**
 * If both counts are missing, 0 <= 0 holds, so they don't keep the envelope from counting as
 * missed.
 */
export const wasMissed = (envelope: RedPacketDetail) =>
  !envelope.selfAlreadyClaim &&
  Number(envelope.sendCount ?? 0) <= Number(envelope.claimCount ?? 0) &&
  !isOneOf(envelope.redPacketType, Type.private, Type.postNormal, Type.postLucky)

/** If `text` starts with a comma, puts the language's usual space after that comma. */
const clause = (text: string) => text.replace(/^,\s*/, `,${blank()}`)

/** Says how much of the envelope has been claimed. Until the envelope expires, its only receiver gets an empty text. */
export function summaryText(envelope: RedPacketDetail, meUid: string, symbol: string) {
  const type = envelope.redPacketType
  const figures = {
    YL: envelope.claimCount ?? 0,
    GY: envelope.sendCount ?? 0,
    num: amountAsSent(envelope.amount),
    coin: ` ${symbol}`,
  }
  // Must come before the check of the viewer, because an expired envelope shows this text to
  // everyone, its only receiver included.
  if (envelope.redPacketExpired) return t('redEnvelope.HBGQL', figures)

  // The sender passes for each type. Other users pass unless the envelope is private or they are
  // its named receiver.
  const isShown =
    String(envelope.senderUserId) === meUid ||
    (String(envelope.canClaimUserId) !== meUid && !isOneOf(type, Type.private))
  if (!isShown) return ''
  if (isOneOf(type, Type.private, Type.exclusive)) {
    return t('redEnvelope.YGHB', figures) + (isEmptied(envelope) ? '' : clause(t('redEnvelope.DDDFLQ')))
  }
  // Types outside these lists, such as `luckyBox`, get no summary.
  if (!isLucky(type) && !isOneOf(type, Type.normal, Type.postNormal, Type.meetingNormal)) return ''
  const speed = t('redEnvelope.QGL', { date: speedText(Number(envelope.claimAllDuration) || 0) })
  return t('redEnvelope.YLQ', figures) + (isEmptied(envelope) ? clause(speed) : '')
}
