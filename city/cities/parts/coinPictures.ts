import { brixPicture, usdtPicture } from '#common/controls'
import { BRIX, USDT } from '../money'

export const coinPictures: Record<number, string | undefined> = { [BRIX]: brixPicture, [USDT]: usdtPicture }
