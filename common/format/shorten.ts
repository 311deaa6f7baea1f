/** The two ends of an address with "...." between them; "--" for none. */
export function shorten(address: string | null | undefined, head = 6, tail = 4): string {
  return address ? `${address.slice(0, head)}....${address.slice(-tail)}` : '--'
}

/** By the wish for a `short` or a `long` form. */
export function shortenAddress(address: string | null | undefined, short = false, long = false): string {
  if (short) return shorten(address, 4, 3)
  return long ? shorten(address, 12, 3) : shorten(address)
}
