/*
 * Maps each coin type to its picture; other numbers give undefined.
 */
import { BRIX, USDT } from '#common'
import { brixPicture, usdtPicture } from '#common/controls'

export const coinPictures: Record<number, string | undefined> = { [BRIX]: brixPicture, [USDT]: usdtPicture }
