/** A simulated Ethereum node. It needs no session, and knows only the fee of the swap agent. */

export const SWAP_AGENT = '0x5555555555555555555555555555555555555555'

/** The fee of the swap agent, in wei. */
export const SWAP_FEE = 210_000_000_000_000n

const SWAP_FEE_SELECTOR = '0x54cf2aeb'

interface Question {
  id?: number
  method?: string
  params?: [{ to?: string; data?: string }?]
}

export async function answerAsNode(request: Request): Promise<Response> {
  const { id, method, params: [call] = [] } = (await request.json()) as Question
  const isKnown = method === 'eth_call' && call?.to === SWAP_AGENT && call.data === SWAP_FEE_SELECTOR
  const outcome = isKnown
    ? { result: `0x${SWAP_FEE.toString(16).padStart(64, '0')}` }
    : { error: { code: -32000, message: 'execution reverted' } }
  return Response.json({ jsonrpc: '2.0', id, ...outcome })
}
