/** The first and last characters of an address, with "...." in between. "--" if there is none. */
export function shorten(address: string | null | undefined, head = 6, tail = 4): string {
  return address ? `${address.slice(0, head)}....${address.slice(-tail)}` : '--'
}

/** Shortens an address to its first 6 and last 4 characters: 4 and 3 if `short`, 12 and 3 if `long`. */
export function shortenAddress(address: string | null | undefined, short = false, long = false): string {
  if (short) return shorten(address, 4, 3)
  return long ? shorten(address, 12, 3) : shorten(address)
}
