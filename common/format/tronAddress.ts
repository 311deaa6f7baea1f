import baseX from 'base-x'
import sha256 from 'fast-sha256'

/** TRON addresses: the network uses base58; the host and the server also use hexadecimal digits. */

const base58 = baseX('123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz')
/** The first byte of every address of the main network. */
const PREFIX = 0x41
const CHECKSUM_LENGTH = 4

const withChecksum = (bytes: Uint8Array) =>
  Uint8Array.from([...bytes, ...sha256(sha256(bytes)).subarray(0, CHECKSUM_LENGTH)])

/** Returns the base58 form of an address given as 40 hexadecimal digits, after "0x" or "41". Other texts stay as they are. */
export function toTronAddress(address: string): string {
  const digits = /^(?:0x)?(?:41)?([\da-f]{40})$/i.exec(address)?.[1]
  if (!digits) return address
  const bytes = Array.from(digits.matchAll(/../g), ([pair]) => parseInt(pair, 16))
  return base58.encode(withChecksum(Uint8Array.from([PREFIX, ...bytes])))
}

/** Returns "0x" and the 40 hexadecimal digits of a TRON address in either of its forms, or undefined for any other text. */
export function fromTronAddress(address: string): string | undefined {
  const digits = /^41([\da-f]{40})$/i.exec(address)?.[1]
  if (digits) return `0x${digits.toLowerCase()}`
  if (address.length !== 34) return undefined
  const own = base58.decodeUnsafe(address)?.slice(0, -CHECKSUM_LENGTH)
  // The checksum is right if encoding the bytes again gives the same address.
  if (own?.[0] !== PREFIX || base58.encode(withChecksum(own)) !== address) return undefined
  return `0x${Array.from(own.slice(1), (byte) => byte.toString(16).padStart(2, '0')).join('')}`
}
