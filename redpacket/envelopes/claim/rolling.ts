import type { Amount } from '#common'
import { decimal } from '#common/money/amounts'
import { getRollTxt } from '#shell/amounts'

const counted = (digits: string, progress: number) => decimal(digits).times(progress).toFixed(0)

/** Two counters on their way to an amount. The fraction keeps its leading zeros: 0.05 is not 0.5. */
export function rolledText(amount: Amount, progress: number) {
  const whole = counted(getRollTxt(amount, 1), progress)
  const fraction = getRollTxt(amount, 0)
  return fraction === '0' ? whole : `${whole}.${counted(fraction, progress).padStart(fraction.length, '0')}`
}
