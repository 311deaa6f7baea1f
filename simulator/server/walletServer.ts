import { addressOf } from '#simulator/invented'
import type { CoinInfo } from '#city/cities/token/requests'

/** Tokens on BNB Chain (56) that the platform doesn't know yet, by contract address. */
export const freshContracts: Record<string, CoinInfo> = {
  [addressOf('Lantern token')]: {
    coin_name: 'Lantern Token',
    coin_symbol: 'LANT',
    coin_decimal: 18,
    coin_total_supply: '21000000000000000000000000',
  },
  [addressOf('Pebble token')]: {
    coin_name: 'Pebble',
    coin_symbol: 'PBL-2',
    coin_decimal: 2,
    coin_total_supply: '100000050',
  },
}

/**
 * Answers requests to the wallet server, which needs no session. It accepts any API key, even the empty one in `.env`.
 */
export async function answerWalletServer(request: Request, path: string): Promise<Response> {
  if (!request.headers.has('API-KEY')) return Response.json({ error: 'No API key' }, { status: 401 })
  if (path !== '/getCoinInfo') return Response.json({ error: 'Not found' }, { status: 404 })
  const { chain_id, contract } = (await request.json()) as { chain_id: unknown; contract: unknown }
  const info = Number(chain_id) === 56 ? freshContracts[String(contract).toLowerCase()] : undefined
  return Response.json({ data: info ?? {} })
}
