import { ref } from 'vue'
import { resultOf, type Id } from '#common'
import { user_wallet_recharge_chain_coinType, type RechargeChain } from './requests'

/** The tokens and networks through which a coin can be deposited. */
export function useRechargeChain() {
  const chains = ref<RechargeChain[]>([])

  /** Fails when they can't be had, which the user has been told; the ones known before then stay. */
  async function getRechargeChain(coinType: Id): Promise<RechargeChain[]> {
    chains.value = (await resultOf(user_wallet_recharge_chain_coinType(coinType))) ?? []
    return chains.value
  }

  return { chains, getRechargeChain }
}
