import { createHash } from 'node:crypto'
import BigNumber from 'bignumber.js'
import type { Amount, Id } from '../../../common/server/records'
import { transactionHashOf } from '../../invented'
import { chains, coinOf } from '../coins'
import { feature } from '../endpoint'
import { book } from '../ledger'
import { nextId, slice, type World } from '../world'

/** The phone's own wallet: coins that lie on the chains, outside the platform's balances. By coin type. */
const wallet = slice('wallet', ({ user }): Record<number, string> => (user.isNew
  ? {}
  : { 1: '12500.5', 2: '640.25', 3: '0.8421', 4: '0.215', 5: '900', 6: '0.00312' }))

const inWallet = (world: World, coinType: number) => wallet(world)[coinType] ?? '0'

/** Coins arrive in the phone's wallet, or leave it when the amount is negative. */
export function moveInWallet(world: World, coinType: number, amount: Amount) {
  wallet(world)[coinType] = new BigNumber(inWallet(world, coinType)).plus(amount).toFixed()
}

const base58 = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'

/** The form in which TRON networks write an address. */
export function tronAddress(address: string): string {
  const bytes = Buffer.from(`41${address.slice(2)}`, 'hex')
  const sha256 = (data: Buffer) => createHash('sha256').update(data).digest()
  const checksum = sha256(sha256(bytes)).subarray(0, 4)
  let rest = BigInt(`0x${Buffer.concat([bytes, checksum]).toString('hex')}`)
  let text = ''
  for (; rest > 0n; rest /= 58n) text = base58.charAt(Number(rest % 58n)) + text
  return text
}

interface Deposit {
  type: Id
  amount: Amount
  chainId?: Id
  /** The platform's address that receives the deposit. */
  address?: string
}

export default feature({
  endpoints: [],

  chain: {
    getuserAddress: ({ user }) => [{ address: user.address, account: `${user.nickname}’s wallet` }],
    getUserWalletInfo: (world, { chainId, type }) => ({
      address: Number(chainId) < 0 ? tronAddress(world.user.address) : world.user.address,
      account: `${world.user.nickname}’s wallet`,
      balance: inWallet(world, Number(type)),
    }),
    // Asked for Brix only, in its smallest unit.
    getBalance: (world) => new BigNumber(inWallet(world, 1)).shiftedBy(18).toFixed(0),
    rechargeBrixFromWallet: (world, data) => {
      const { type, amount, chainId, address } = data as Deposit
      const coinType = Number(type)
      if (new BigNumber(amount).gt(inWallet(world, coinType))) return 'The wallet does not hold enough coins'
      moveInWallet(world, coinType, new BigNumber(amount).negated().toFixed())
      book(world, {
        coinType,
        amount,
        businessType: 0,
        fromAddr: world.user.address,
        toAddr: address,
        txHash: transactionHashOf(`deposit ${nextId(world, 'deposit')}`),
        chain: chains.find((one) => one.chainId === Number(chainId))?.chainName ?? coinOf(coinType).chainName,
      })
      return 1
    },
  },
})
