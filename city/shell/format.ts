import { shorten } from '#common/format/shorten'

/** The `long` form leaves enough of a web address to know it by. */
export function shortenAddress(address: string | null | undefined, long = false): string {
  return long ? shorten(address, 10, 6) : shorten(address)
}
