import type { Id } from '#common'
import { enoughGas } from '../guards'
import { chainGasDetail } from './requests'

/** Whether the wallet can pay the network's fee for a withdrawal; nothing where the fee can't be had. */
export async function canPayGas(chainId: Id | undefined): Promise<boolean | undefined> {
  if (chainId === undefined) return undefined
  const { value: reply } = await chainGasDetail(chainId)
  const gasLimit = reply?.code === 0 ? reply.result?.gasLimit : undefined
  return gasLimit ? enoughGas(gasLimit, chainId) : undefined
}
