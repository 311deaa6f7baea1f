const { VITE_EXPLORER_56, VITE_EXPLORER_97, VITE_EXPLORER_1, VITE_RPC_56, VITE_USDT_CONTRACT, VITE_PLATFORM_CONTRACT } =
  import.meta.env

/**
 * The blockchain of the order book. To link to a block explorer, join an address from `browser`, then `transaction`,
 * `address` or `token`, then the hash or address.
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
