import type { Ref } from 'vue'
import { isKnown, resultOf, useSheetRecord } from '#common'
import type { Code } from './codes'
import { redPacketFeeRateNew } from './requests'

/**
 * The fee rate of the payment in a sheet, as a fraction. Loaded each time the sheet opens. The rate is 0 if `payment` returns
 * nothing. If the server's answer leaves the rate out, the rate is undefined and not 0: with 0, the sheet would show less
 * than is charged.
 */
export const useFeeRate = (isOpen: Ref<boolean>, payment: () => { redPacketType: Code; coinType: Code } | undefined) =>
  useSheetRecord(isOpen, async () => {
    const fields = payment()
    if (!fields) return 0
    const { redPacketType, coinType } = fields
    const rate = await resultOf(redPacketFeeRateNew({ redPacketType, coinType }))
    return isKnown(rate) ? rate : undefined
  })
