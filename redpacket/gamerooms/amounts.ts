import { decimal, formartNumByBigNumber, isKnown, roundDown, type AmountLike } from '#common/money/amounts'

export interface Stake {
  roundAmount?: AmountLike
  gameRound?: AmountLike
}

/** The deposit of each player: enough to send every round. */
export const depositOf = ({ roundAmount, gameRound }: Stake) => decimal(roundAmount).times(decimal(gameRound))

/** The deposit plus the prepaid fee. Undefined while an amount or the fee rate is unknown. */
export const amountToPay = (stake: Stake | undefined, feeRate: AmountLike) =>
  stake && [stake.roundAmount, stake.gameRound, feeRate].every(isKnown)
    ? depositOf(stake).times(decimal(feeRate).plus(1))
    : undefined

export const stakeText = (amount: AmountLike) => (isKnown(amount) ? formartNumByBigNumber(amount) : '--')

export const netOf = (received: AmountLike, paid: AmountLike) => decimal(received).minus(decimal(paid))

/** A player's profit or loss, as rooms show it: +2.5, -1,200, 0.00. */
export function netText(received: AmountLike, paid: AmountLike) {
  const net = netOf(received, paid)
  return (net.gt(0) ? '+' : '') + formartNumByBigNumber(net)
}

/** A profit or loss as the records show it: + 12.34, - 0.5, 0. */
export function signedText(amount: AmountLike) {
  const value = decimal(amount)
  return value.isZero() ? '0' : `${value.gt(0) ? '+' : '-'} ${roundDown(value.abs(), 2)}`
}
