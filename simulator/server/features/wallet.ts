import BigNumber from 'bignumber.js'
import { toTronAddress } from '#common/format/tronAddress'
import type { Amount, Id } from '#common/server/records'
import { addressOf, transactionHashOf } from '#simulator/invented'
import { chains, coinOf, coins } from '../coins'
import { feature } from '../endpoint'
import { book } from '../ledger'
import { nextId, slice, type World } from '../world'

/** The phone's own wallet: what lies on the chains, outside the platform's balances. By coin type and chain. */
const wallet = slice('wallet', ({ user }): Record<string, string> =>
  user.isNew
    ? {}
    : {
        '1@56': '12500.5',
        '1@1': '340',
        '1@1 savings': '2750.123456789012345678',
        '1@56 savings': '18',
        '2@56': '640.25',
        '2@1': '85.5',
        '2@-728126428': '1204.75',
        '3@56': '0.8421',
        '4@1': '0.215',
        '5@-728126428': '900',
        '6@56': '0.00312',
      },
)

/** The address of a second wallet on the phone, which holds only Brix. */
const SAVINGS = addressOf('savings wallet')
export const isSavings = (address = '') => address.toLowerCase() === SAVINGS

const placeOf = (coinType: number, chainId: Id = coinOf(coinType).chainId, address?: string) =>
  `${coinType}@${chainId}${isSavings(address) ? ' savings' : ''}`

export const inWallet = (world: World, coinType: number, chainId?: Id, address?: string) =>
  wallet(world)[placeOf(coinType, chainId, address)] ?? '0'

/** Coins arrive in the phone's wallet, or leave it when the amount is negative; on the coin's own chain, if on no other. */
export function moveInWallet(world: World, coinType: number, amount: Amount, chainId?: Id, address?: string) {
  const held = new BigNumber(inWallet(world, coinType, chainId, address))
  wallet(world)[placeOf(coinType, chainId, address)] = held.plus(amount).toFixed()
}

/** A coin may be deposited as another one. */
const coinIn = (token: string | undefined, coinType: Id) =>
  coins.find(({ symbolName }) => symbolName === token)?.coinType ?? Number(coinType)

interface Deposit {
  type: Id
  amount: Amount
  token?: string
  chainId?: Id
  /** The platform's address that receives the deposit. */
  address?: string
}

export default feature({
  endpoints: [],

  chain: {
    getuserAddress: ({ user }) => [
      { address: user.address, account: `${user.nickname}'s wallet` },
      { address: SAVINGS, account: 'Savings' },
    ],
    getUserWalletInfo: (world, { chainId, token, type }) => ({
      address: Number(chainId) < 0 ? toTronAddress(world.user.address) : world.user.address,
      account: `${world.user.nickname}'s wallet`,
      balance: inWallet(world, coinIn(token, type), chainId),
    }),
    // Asked for Brix only, in its smallest unit.
    getBalance: (world, { chainId, address }) =>
      new BigNumber(inWallet(world, 1, chainId, address)).shiftedBy(18).toFixed(0),
    rechargeBrixFromWallet: (world, data) => {
      const { type, token, amount, chainId, address } = data as Deposit
      const coinType = Number(type)
      const sent = coinIn(token, type)
      if (new BigNumber(amount).gt(inWallet(world, sent, chainId))) return 'The wallet does not hold enough coins'
      moveInWallet(world, sent, new BigNumber(amount).negated().toFixed(), chainId)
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
