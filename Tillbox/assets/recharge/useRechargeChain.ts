import { ref } from 'vue'
import { resultOf, type Id } from '#common'
import { user_wallet_recharge_chain_coinType, type RechargeChain } from './requests'

/** Loads the tokens and networks through which a coin can be deposited. */
export function useRechargeChain() {
  const chains = ref<RechargeChain[]>([])

  /**
   * Loads the coin's networks into `chains`. If the request fails, a toast says so, the promise rejects, and `chains`
   * keeps its old value.
   */
  async function getRechargeChain(coinType: Id): Promise<RechargeChain[]> {
    chains.value = (await resultOf(user_wallet_recharge_chain_coinType(coinType))) ?? []
    return chains.value
  }

  return { chains, getRechargeChain }
}
