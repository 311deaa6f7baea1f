import { BigNumber } from 'bignumber.js'
import { decimal, withTimeout, type AmountLike } from '#common'

export const DECIMALS = 18

export const ExchangeChainConfig = {
  ETH_ID: 1,
  BSC_ID: 56,
  /** The node that is asked where the host names none. */
  ETH_EPC: import.meta.env.VITE_RPC_1,
  contractInfo: {
    brixEth: { contractAddress: import.meta.env.VITE_BRIX_CONTRACT_1 },
    brixBsc: { contractAddress: import.meta.env.VITE_BRIX_CONTRACT_56 },
  },
}

/** Brix of its smallest units, with all places. */
export const ofUnits = (units: AmountLike) => decimal(units).shiftedBy(-DECIMALS).toFixed()

/** How the contract's `swapFee()` is called. */
const SWAP_FEE = '0x54cf2aeb'

/** How long to wait for a node of the chain. */
const NODE_TIMEOUT_MS = 15_000

/** The swap agent's fee in wei, as a decimal text; nothing where the node doesn't tell it. */
export function readSwapFee(node: string, agent: string, from: string): Promise<string | undefined> {
  async function ask() {
    const response = await fetch(node, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({
        jsonrpc: '2.0',
        id: 1,
        method: 'eth_call',
        params: [{ from, to: agent, data: SWAP_FEE }, 'latest'],
      }),
    })
    const { result } = (await response.json()) as { result?: unknown }
    // An address without a contract answers "0x", which is no fee of 0.
    const digits = /^0x([\da-f]{1,64})$/i.exec(String(result))?.[1]
    return digits && new BigNumber(digits.toLowerCase(), 16).toFixed()
  }
  return withTimeout(
    ask().catch(() => undefined),
    NODE_TIMEOUT_MS,
  )
}
