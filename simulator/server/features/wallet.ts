import BigNumber from 'bignumber.js'
import { toTronAddress } from '#common/format/tronAddress'
import type { Amount, Id } from '#common/server/records'
import { addressOf, transactionHashOf } from '#simulator/invented'
import { chains, coinOf, coins } from '../coins'
import { feature } from '../endpoint'
import { book } from '../ledger'
import { nextId, slice, type World } from '../world'

/** The phone's own wallet, by coin type and chain. Its coins aren't part of the balances on the platform. */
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

/** The address of a second wallet on the phone. It holds only Brix. */
const SAVINGS = addressOf('savings wallet')
export const isSavings = (address = '') => address.toLowerCase() === SAVINGS

const walletKey = (coinType: number, chainId: Id = coinOf(coinType).chainId, address?: string) =>
  `${coinType}@${chainId}${isSavings(address) ? ' savings' : ''}`

export const walletBalance = (world: World, coinType: number, chainId?: Id, address?: string) =>
  wallet(world)[walletKey(coinType, chainId, address)] ?? '0'

/** Adds coins to the phone's wallet, or takes them if the amount is negative. Default chain: the coin's own. */
export function changeWalletBalance(world: World, coinType: number, amount: Amount, chainId?: Id, address?: string) {
  const held = new BigNumber(walletBalance(world, coinType, chainId, address))
  wallet(world)[walletKey(coinType, chainId, address)] = held.plus(amount).toFixed()
}

/**
 * Returns the type of the coin that leaves the wallet. It can differ from `coinType`, because some tokens are deposited
 * as another coin.
 */
const sentCoinType = (token: string | undefined, coinType: Id) =>
  coins.find(({ symbolName }) => symbolName === token)?.coinType ?? Number(coinType)

interface Deposit {
  type: Id
  amount: Amount
  token?: string
  chainId?: Id
  /** The platform's address for the deposit. */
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
      balance: walletBalance(world, sentCoinType(token, type), chainId),
    }),
    // Returns only the balance of Brix, in its smallest unit, since pages ask for no other coin.
    getBalance: (world, { chainId, address }) =>
      new BigNumber(walletBalance(world, 1, chainId, address)).shiftedBy(18).toFixed(0),
    rechargeBrixFromWallet: (world, data) => {
      const { type, token, amount, chainId, address } = data as Deposit
      const coinType = Number(type)
      const sent = sentCoinType(token, type)
      if (new BigNumber(amount).gt(walletBalance(world, sent, chainId))) return 'The wallet does not hold enough coins'
      changeWalletBalance(world, sent, new BigNumber(amount).negated().toFixed(), chainId)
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
