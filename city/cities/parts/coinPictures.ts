import { BRIX, USDT } from '../money'
import brix from './brix.svg'
import usdt from './usdt.svg'

export const coinPictures: Record<number, string | undefined> = { [BRIX]: brix, [USDT]: usdt }
