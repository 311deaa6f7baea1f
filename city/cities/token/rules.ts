import { decimal, isKnown, shorten, type Amount } from '#common'
import { getCoinInfo, type ChainContract, type CoinInfo } from './requests'

export const isAlphanumeric = (text: string) => /^[a-z\d]+$/i.test(text)

export const isWholeNumber = (text: string) => /^\d+$/.test(text)

export const isOfficialLink = (text: string) => !text || /^((https?|ftp):\/\/|www\.)[^\s/$.?#].\S*$/i.test(text)

/** People leave out the scheme before "www.". */
export const fullAddress = (link?: string | null) => (link ?? '').trim().replace(/^(?=www\.)/i, 'https://')

/** Shortened in its middle, a link could hide where it leads: its host is shown whole. */
export function siteName(link: string | null | undefined): string {
  const ends = shorten(link ?? '', 10, 6)
  try {
    return new URL(fullAddress(link)).host || ends
  } catch {
    return ends
  }
}

/** The supply in whole tokens; empty where the chain hasn't told it. */
export const supplyOf = ({ coin_total_supply: supply, coin_decimal: places }: CoinInfo) =>
  isKnown(supply) && isKnown(places)
    ? decimal(supply)
        .div(decimal(10).pow(decimal(places)))
        .toFixed()
    : ''

/** No application goes without these two. */
export const isComplete = (
  info: CoinInfo | undefined,
): info is CoinInfo & { coin_name: string; coin_decimal: Amount } =>
  Boolean(info?.coin_name) && isKnown(info?.coin_decimal)

/** Nothing for a contract that the wallet server doesn't know, and where it can't be asked. */
export async function findToken({ chainId, contract }: ChainContract): Promise<CoinInfo | undefined> {
  const reply = await getCoinInfo({ chain_id: chainId, contract }).catch(() => undefined)
  return reply?.data?.coin_name ? reply.data : undefined
}
