import type { Ref } from 'vue'
import { isKnown, resultOf, useSheetRecord } from '#common'
import type { Code } from './codes'
import { redPacketFeeRateNew } from './requests'

/**
 * The fee of what a sheet sells, as a fraction of its amount. One that the server hasn't told is not 0: the sheet would show
 * less than is charged. Nothing is asked where `payment` gives nothing, which is free.
 */
export const useFeeRate = (isOpen: Ref<boolean>, payment: () => { redPacketType: Code; coinType: Code } | undefined) =>
  useSheetRecord(isOpen, async () => {
    const asked = payment()
    if (!asked) return 0
    const { redPacketType, coinType } = asked
    const rate = await resultOf(redPacketFeeRateNew({ redPacketType, coinType }))
    return isKnown(rate) ? rate : undefined
  })
