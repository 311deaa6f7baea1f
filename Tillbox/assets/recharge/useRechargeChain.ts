import { ref } from 'vue'
import { RequestFailure } from '#common/server/createApiClient'
import type { Id } from '#common'
import { user_wallet_recharge_chain_coinType, type RechargeChain } from './requests'

/** The tokens and networks through which a coin can be deposited. */
export function useRechargeChain() {
  const chains = ref<RechargeChain[]>([])

  /** Fails when they can't be had, which the user has been told; the ones known before then stay. */
  async function getRechargeChain(coinType: Id): Promise<RechargeChain[]> {
    const { value: reply } = await user_wallet_recharge_chain_coinType(coinType)
    if (reply?.code !== 0) throw new RequestFailure(reply?.message ?? '')
    chains.value = reply.result ?? []
    return chains.value
  }

  return { chains, getRechargeChain }
}
