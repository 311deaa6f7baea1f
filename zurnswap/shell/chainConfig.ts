const { VITE_EXPLORER_56, VITE_EXPLORER_97, VITE_EXPLORER_1, VITE_RPC_56, VITE_USDT_CONTRACT, VITE_PLATFORM_CONTRACT } =
  import.meta.env

/**
 * The blockchain of the order book. A link to a block explorer has three parts: the explorer's URL from `browser`, then
 * `transaction`, `address` or `token`, and then the transaction's hash or the address of the account or token.
 */
export const chainConfig = {
  chainId: 56,
  browser: { 56: VITE_EXPLORER_56, 97: VITE_EXPLORER_97, 1: VITE_EXPLORER_1 },
  transaction: 'tx/',
  address: 'address/',
  token: 'token/',
  contractInfo: {
    usdt: { contractAddress: VITE_USDT_CONTRACT, decimals: 18, symbol: 'USDT' },
    platform: { contractAddress: VITE_PLATFORM_CONTRACT },
  },
  rpc: [VITE_RPC_56],
} as const
