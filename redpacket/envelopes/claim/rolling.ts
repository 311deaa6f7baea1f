import type { Amount } from '#common'
import { decimal } from '#common/money/amounts'
import { getRollTxt } from '#shell/amounts'

const counted = (digits: string, progress: number) => decimal(digits).times(progress).toFixed(0)

/**
 * The text of an amount that counts up, at `progress` from 0 to 1. Its whole part and its fraction count separately. The
 * fraction keeps its leading zeros: 0.05 is not 0.5.
 */
export function rolledText(amount: Amount, progress: number) {
  const whole = counted(getRollTxt(amount, 1), progress)
  const fraction = getRollTxt(amount, 0)
  return fraction === '0' ? whole : `${whole}.${counted(fraction, progress).padStart(fraction.length, '0')}`
}
