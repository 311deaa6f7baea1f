/*
 * Keeps a list of transfers for the world in the `transfers` slice, newest first, and moves
 * records from under way to completed. The chain handler `exchange` takes Brix out of the wallet
 * on chain 1 and puts a new record at the front. `completeTransfer`, run daily or by the operator,
 * credits the same address on chain 56. Wallet calls use whole coins while the records hold the
 * smallest unit, so amounts are converted by 18 places in both directions.
 */
import BigNumber from 'bignumber.js'
import type { Handlers } from '#common/host/handlers'
import type { Amount } from '#common/server/records'
import type { TransferOrder } from '#Tillbox/assets/coin/requests'
import type { TransferQuery } from '#Tillbox/brix/exchange/requests'
import { transactionHashOf } from '#simulator/invented'
import { SWAP_AGENT, SWAP_FEE } from '#simulator/server/chainNode'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { changeWalletBalance, isSavings, walletBalance } from '../wallet'

/** Simulates transfers of Brix from Ethereum to BNB Chain, within the user's own wallets. */

const MIN_TRANSFER = '50'
const [UNDER_WAY, COMPLETED, FAILED] = [1, 2, 3]

interface Transfer extends TransferOrder {
  id: string
  amount: string
}

/**
 * Uses toFixed because plain toString can switch to exponent notation for numbers this large. '90'
 * becomes 90 followed by 18 zeros.
 */
const inSmallestUnit = (amount: Amount) => new BigNumber(amount).shiftedBy(18).toFixed(0)

const order = (
  id: number,
  amount: Amount,
  transferStatus: number,
  createAt: number,
  fromUserAddress: string,
): Transfer => ({
  id: String(id),
  amount: inSmallestUnit(amount),
  amountReceive: transferStatus === FAILED ? '0' : inSmallestUnit(amount),
  amountFee: String(SWAP_FEE),
  transferStatus,
  createAt,
  fromUserAddress,
  fromTxHash: transactionHashOf(`transfer ${id}`),
})

/** Newest first. */
const transfers = slice('transfers', ({ user }): Transfer[] =>
  user.isNew
    ? []
    : [
        order(6003, '340.5', UNDER_WAY, Date.now() - 20 * 60 * 1000, user.address),
        order(6002, '1250.75', COMPLETED, daysAgo(41, '19:06'), user.address),
        order(6001, '90', FAILED, daysAgo(73, '12:48'), user.address),
        ...Array.from({ length: 16 }, (_, index) =>
          order(6000 - index, 60 + ((index * 173) % 900), COMPLETED, daysAgo(80 + index * 7, '15:30'), user.address),
        ),
      ],
)

/**
 * Returns false for a refused exchange, before the wallet or the list has changed.
 */
function exchange(world: World, { amount, address, contractAddress, fee }: Handlers['exchangeToken']['data']) {
  const sent = new BigNumber(amount)
  // Both bounds are inclusive: exactly 50 passes, and so does the whole balance. An amount that is
  // no number becomes NaN, fails both comparisons and is refused.
  const isCovered = sent.gte(MIN_TRANSFER) && sent.lte(walletBalance(world, 1, 1, address))
  if (!isCovered || contractAddress !== SWAP_AGENT || fee !== String(SWAP_FEE)) return false
  changeWalletBalance(world, 1, sent.negated().toFixed(), 1, address)
  transfers(world).unshift(order(5100 + nextId(world, 'transfer'), amount, UNDER_WAY, Date.now(), address))
  return true
}

function completeTransfer(world: World, transfer: Transfer) {
  // Undoes inSmallestUnit, so that the wallet is credited in the same unit in which exchange
  // debited it.
  const amount = new BigNumber(transfer.amount).shiftedBy(-18).toFixed()
  transfer.transferStatus = COMPLETED
  changeWalletBalance(world, 1, amount, 56, transfer.fromUserAddress)
  return `${amount} BRIX have arrived on BNB Chain`
}

/**
 * Filtering gives a new array that still holds the slice's own records. Callers can therefore
 * change a status while looping, and the change stays in the slice.
 */
const underWay = (world: World) => transfers(world).filter(({ transferStatus }) => transferStatus === UNDER_WAY)

export default feature({
  endpoints: [
    endpoint('GET', '/user/coin/transfer/addition', () => ({
      minTransferCount: MIN_TRANSFER,
      contractAddress: SWAP_AGENT,
    })),
    endpoint<TransferQuery>('POST', '/user/coin/transfer/orderPage', (world, { body }) =>
      paged(
        transfers(world).filter(({ fromUserAddress }) => isSavings(fromUserAddress) === isSavings(body.userAddress)),
        body,
      ),
    ),
    endpoint<unknown, TransferOrder>(
      'GET',
      '/user/coin/transfer/:id',
      (world, { id }) => transfers(world).find((one) => one.id === id) ?? refuse(100404, 'There is no such transfer'),
    ),
  ],

  chain: { exchangeToken: exchange },

  operator: {
    'Finish an exchange between chains': (world) => {
      // The list is newest first, so the last match is the oldest. It is undefined when nothing is
      // under way.
      const oldest = underWay(world).at(-1)
      return oldest ? completeTransfer(world, oldest) : 'No exchange is under way'
    },
  },

  daily: (world) => underWay(world).forEach((transfer) => completeTransfer(world, transfer)),
})
