import { decimal, isKnown, shorten, type Amount } from '#common'
import { getCoinInfo, type ChainContract, type CoinInfo } from './requests'

export const isAlphanumeric = (text: string) => /^[a-z\d]+$/i.test(text)

export const isWholeNumber = (text: string) => /^\d+$/.test(text)

export const isOfficialLink = (text: string) => !text || /^((https?|ftp):\/\/|www\.)[^\s/$.?#].\S*$/i.test(text)

/** Adds "https://" to links that start with "www.", since users often leave it out. */
export const fullAddress = (link?: string | null) => (link ?? '').trim().replace(/^(?=www\.)/i, 'https://')

/** Returns the host name of a link, in full: a shortened link could hide where it leads. */
export function siteName(link: string | null | undefined): string {
  const ends = shorten(link ?? '', 10, 6)
  try {
    return new URL(fullAddress(link)).host || ends
  } catch {
    return ends
  }
}

/** Returns the supply in whole tokens. Empty if the chain's answer leaves it out. */
export const supplyOf = ({ coin_total_supply: supply, coin_decimal: places }: CoinInfo) =>
  isKnown(supply) && isKnown(places)
    ? decimal(supply)
        .div(decimal(10).pow(decimal(places)))
        .toFixed()
    : ''

/** Whether the token's name and decimals are known. An application needs both. */
export const isComplete = (
  info: CoinInfo | undefined,
): info is CoinInfo & { coin_name: string; coin_decimal: Amount } =>
  Boolean(info?.coin_name) && isKnown(info?.coin_decimal)

/**
 * Looks a token up on its chain. Resolves to undefined if the wallet server doesn't know the contract or can't be reached.
 */
export async function findToken({ chainId, contract }: ChainContract): Promise<CoinInfo | undefined> {
  const reply = await getCoinInfo({ chain_id: chainId, contract }).catch(() => undefined)
  return reply?.data?.coin_name ? reply.data : undefined
}
