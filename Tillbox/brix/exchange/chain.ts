import { BigNumber } from 'bignumber.js'
import { decimal, withTimeout, type AmountLike } from '#common'

export const DECIMALS = 18

export const ExchangeChainConfig = {
  ETH_ID: 1,
  BSC_ID: 56,
  /** The Ethereum node to use if the host names none. */
  ETH_EPC: import.meta.env.VITE_RPC_1,
  contractInfo: {
    brixEth: { contractAddress: import.meta.env.VITE_BRIX_CONTRACT_1 },
    brixBsc: { contractAddress: import.meta.env.VITE_BRIX_CONTRACT_56 },
  },
}

/** Converts an amount in the token's smallest units to Brix, with all decimals. */
export const ofUnits = (units: AmountLike) => decimal(units).shiftedBy(-DECIMALS).toFixed()

/** Selects the contract's function `swapFee()` in a call. */
const SWAP_FEE_SELECTOR = '0x54cf2aeb'

const NODE_TIMEOUT_MS = 15_000

/** Asks a node for the fee of the swap contract, in wei. Resolves to undefined if the node doesn't answer with a fee. */
export function readSwapFee(node: string, agent: string, from: string): Promise<string | undefined> {
  async function ask() {
    const response = await fetch(node, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({
        jsonrpc: '2.0',
        id: 1,
        method: 'eth_call',
        params: [{ from, to: agent, data: SWAP_FEE_SELECTOR }, 'latest'],
      }),
    })
    const { result } = (await response.json()) as { result?: unknown }
    // For an address without a contract, the node answers "0x". That doesn't mean a fee of 0.
    const digits = /^0x([\da-f]{1,64})$/i.exec(String(result))?.[1]
    return digits && new BigNumber(digits.toLowerCase(), 16).toFixed()
  }
  return withTimeout(
    ask().catch(() => undefined),
    NODE_TIMEOUT_MS,
  )
}
