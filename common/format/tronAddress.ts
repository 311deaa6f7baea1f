/** TRON addresses: the network writes them in base58, host and server also in hexadecimal form. */

const DIGITS_58 = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'
/** What every address of the main network starts with. */
const PREFIX = 0x41
const CHECKSUM_LENGTH = 4

/** The digits of a number in another base. Leading zeros are dropped: no address has any. */
function rebase(digits: number[], from: number, to: number): number[] {
  const result: number[] = []
  for (let carry of digits) {
    for (let index = 0; index < result.length || carry; index++) {
      carry += (result[index] ?? 0) * from
      result[index] = carry % to
      carry = Math.floor(carry / to)
    }
  }
  return result.reverse()
}

const primes = Array.from({ length: 310 }, (_, index) => index + 2).filter(
  (number, _index, all) => !all.some((other) => other < number && number % other === 0),
)

/** The first 32 binary places of a root. */
const places = (root: number) => ((root % 1) * 2 ** 32) | 0

const START = primes.slice(0, 8).map((prime) => places(Math.sqrt(prime)))
const ROUNDS = primes.map((prime) => places(Math.cbrt(prime)))

const turn = (word: number, bits: number) => (word >>> bits) | (word << (32 - bits))

/** SHA-256 of up to 55 bytes. Web views offer one that needs a promise and a secure page. */
function sha256(bytes: number[]): number[] {
  const words = Array<number>(64).fill(0)
  for (const [index, byte] of [...bytes, 0x80].entries()) words[index >> 2] |= byte << (24 - (index % 4) * 8)
  words[15] = bytes.length * 8
  for (let index = 16; index < 64; index++) {
    const [near, far] = [words[index - 2], words[index - 15]]
    words[index] =
      (words[index - 16] +
        words[index - 7] +
        (turn(far, 7) ^ turn(far, 18) ^ (far >>> 3)) +
        (turn(near, 17) ^ turn(near, 19) ^ (near >>> 10))) |
      0
  }

  let [a, b, c, d, e, f, g, h] = START
  for (const [index, round] of ROUNDS.entries()) {
    const first = (h + (turn(e, 6) ^ turn(e, 11) ^ turn(e, 25)) + ((e & f) ^ (~e & g)) + round + words[index]) | 0
    const second = ((turn(a, 2) ^ turn(a, 13) ^ turn(a, 22)) + ((a & b) ^ (a & c) ^ (b & c))) | 0
    ;[h, g, f, e, d, c, b, a] = [g, f, e, (d + first) | 0, c, b, a, (first + second) | 0]
  }
  return [a, b, c, d, e, f, g, h].flatMap((word, index) => {
    const sum = word + START[index]
    return [24, 16, 8, 0].map((bits) => (sum >>> bits) & 0xff)
  })
}

const checksum = (bytes: number[]) => sha256(sha256(bytes)).slice(0, CHECKSUM_LENGTH)

/** The base58 form of an address given as 40 hexadecimal digits, after "0x" or "41". Another text stays as it is. */
export function toTronAddress(address: string): string {
  const digits = /^(?:0x)?(?:41)?([\da-f]{40})$/i.exec(address)?.[1]
  if (!digits) return address
  const bytes = [PREFIX, ...Array.from(digits.matchAll(/../g), ([pair]) => parseInt(pair, 16))]
  return rebase([...bytes, ...checksum(bytes)], 256, 58)
    .map((digit) => DIGITS_58[digit])
    .join('')
}

/** "0x" and the 40 hexadecimal digits of a TRON address in either of its forms; nothing for any other text. */
export function fromTronAddress(address: string): string | undefined {
  const digits = /^41([\da-f]{40})$/i.exec(address)?.[1]
  if (digits) return `0x${digits.toLowerCase()}`
  if (!/^[1-9A-HJ-NP-Za-km-z]{34}$/.test(address)) return undefined
  const bytes = rebase(
    [...address].map((letter) => DIGITS_58.indexOf(letter)),
    58,
    256,
  )
  const own = bytes.slice(0, -CHECKSUM_LENGTH)
  const isValid = own[0] === PREFIX && checksum(own).join() === bytes.slice(-CHECKSUM_LENGTH).join()
  return isValid
    ? `0x${own
        .slice(1)
        .map((byte) => byte.toString(16).padStart(2, '0'))
        .join('')}`
    : undefined
}
