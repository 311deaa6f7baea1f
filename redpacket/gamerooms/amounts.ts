import { decimal, formartNumByBigNumber, isKnown, roundDown, type AmountLike } from '#common/money/amounts'

export interface Stake {
  roundAmount?: AmountLike
  gameRound?: AmountLike
}

/** What every player sets aside: enough to send each round. */
export const depositOf = ({ roundAmount, gameRound }: Stake) => decimal(roundAmount).times(decimal(gameRound))

/** The deposit with the prepaid fee; nothing while one of their figures is not told. */
export const amountToPay = (stake: Stake | undefined, feeRate: AmountLike) =>
  stake && [stake.roundAmount, stake.gameRound, feeRate].every(isKnown)
    ? depositOf(stake).times(decimal(feeRate).plus(1))
    : undefined

export const stakeText = (amount: AmountLike) => (isKnown(amount) ? formartNumByBigNumber(amount) : '--')

export const netOf = (received: AmountLike, paid: AmountLike) => decimal(received).minus(decimal(paid))

/** A game's outcome as its room writes it: +2.5, -1,200, 0.00. */
export function netText(received: AmountLike, paid: AmountLike) {
  const net = netOf(received, paid)
  return (net.gt(0) ? '+' : '') + formartNumByBigNumber(net)
}

/** As the records write it: + 12.34, - 0.5, 0. */
export function signedText(amount: AmountLike) {
  const value = decimal(amount)
  return value.isZero() ? '0' : `${value.gt(0) ? '+' : '-'} ${roundDown(value.abs(), 2)}`
}
