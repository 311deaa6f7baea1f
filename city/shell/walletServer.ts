import { failAfter } from '#common/timeout'

const TIMEOUT_MS = 30_000

async function send<Reply>(path: string, body: object): Promise<Reply> {
  const response = await fetch(import.meta.env.VITE_WALLET_HOST + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'API-KEY': import.meta.env.VITE_WALLET_API_KEY },
    body: JSON.stringify(body),
  })
  if (!response.ok) throw new Error(`The wallet server answered with status ${response.status}`)
  return (await response.json()) as Reply
}

/**
 * The client of the wallet server, which looks tokens up on their chains. It sends no session token, its replies have no
 * envelope, and no toast reports its failures.
 */
export const walletServerClient = {
  post: <Reply>(path: string, body: object) => failAfter(TIMEOUT_MS, send<Reply>(path, body)),
}
