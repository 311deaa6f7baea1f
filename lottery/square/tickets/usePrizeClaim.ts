import type { Guard } from '#common'
import { useClaim } from '#shell/useClaim'
import { ReceivePrizeAPI, type PrizeClaim } from './requests'

/** Claims wins, and keeps them for `WinningModal`. */
export const usePrizeClaim = (steps: { take: () => PrizeClaim | undefined; guards?: Guard<PrizeClaim>[] }) =>
  useClaim({ ...steps, name: 'prize claim', send: ReceivePrizeAPI, nothing: '沒有可領取的獎勵' })
