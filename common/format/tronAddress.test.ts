// @vitest-environment node
import { createHash, randomBytes } from 'node:crypto'
import { expect, it } from 'vitest'
import { fromTronAddress, toTronAddress } from './tronAddress'

/**
 * The 20 bytes of one address, without the prefix byte 41; the next constant is the same address
 * in base58.
 */
const hex = 'a614f803b6fd780986a42c78ec9c7f77e6ded13c'
const base58 = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t'

it('converts addresses to base58 and back', () => {
  for (const form of [`0x${hex}`, `41${hex}`, `0x${hex.toUpperCase()}`, base58])
    expect(toTronAddress(form)).toBe(base58)
  for (const form of [base58, `41${hex}`]) expect(fromTronAddress(form)).toBe(`0x${hex}`)
})

it('rejects texts that are not addresses', () => {
  // `fromTronAddress` refuses digits after "0x", though `toTronAddress` accepts them. Of the
  // others, the changed digit breaks the checksum, the added characters break the length of 34,
  // and "0" is not in the base58 alphabet.
  const wrong = ['', '--', `0x${hex}`, base58.replace('7', '8'), `${base58}1`, `1${base58}`, `0${base58.slice(1)}`]
  for (const text of wrong) expect(fromTronAddress(text), text).toBeUndefined()
  expect(toTronAddress('')).toBe('')
})

/** The base58 form of an address, worked out independently with Node's hash function and BigInt. */
function written(bytes: Buffer): string {
  const sha256 = (data: Buffer) => createHash('sha256').update(data).digest()
  const own = Buffer.concat([Buffer.from([0x41]), bytes])
  // Reads 25 bytes as one number: the prefix, the address and the first 4 bytes of its double
  // SHA-256.
  let rest = BigInt(`0x${Buffer.concat([own, sha256(sha256(own)).subarray(0, 4)]).toString('hex')}`)
  let text = ''
  // Each division yields the last remaining digit, so the text grows from right to left. Leading
  // zero bytes would need extra "1"s, but the first byte is always 0x41.
  for (; rest > 0n; rest /= 58n)
    text = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'[Number(rest % 58n)] + text
  return text
}

it('agrees with an independent conversion for any address', () => {
  // All zeros and all ones are the extremes; the random addresses cover what lies between.
  for (const bytes of [
    Buffer.alloc(20),
    Buffer.alloc(20, 0xff),
    ...Array.from({ length: 200 }, () => randomBytes(20)),
  ]) {
    const address = `0x${bytes.toString('hex')}`
    expect(toTronAddress(address)).toBe(written(bytes))
    expect(fromTronAddress(toTronAddress(address))).toBe(address)
  }
})
