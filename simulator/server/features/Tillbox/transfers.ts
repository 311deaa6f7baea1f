import type { TransferOrder } from '#Tillbox/assets/coin/requests'
import { transactionHashOf } from '#simulator/invented'
import { endpoint, feature, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { slice } from '#simulator/server/world'

/** Brix that the user has moved from Ethereum to BNB Chain, from wallet to wallet. */

interface Transfer extends TransferOrder {
  id: string
}

const units = (amount: number) => (BigInt(amount * 1e6) * 10n ** 12n).toString()

const order = (
  id: string,
  amount: number,
  transferStatus: number,
  createAt: number,
  fromUserAddress: string,
): Transfer => ({
  id,
  amount: units(amount),
  amountReceive: transferStatus === 3 ? '0' : units(amount),
  amountFee: units(0.00021),
  transferStatus,
  createAt,
  fromUserAddress,
  fromTxHash: transactionHashOf(`transfer ${id}`),
})

const transfers = slice('transfers', ({ user }): Transfer[] =>
  user.isNew
    ? []
    : [
        order('6003', 340.5, 1, daysAgo(0, '08:20'), user.address),
        order('6002', 1250.75, 2, daysAgo(41, '19:06'), user.address),
        order('6001', 90, 3, daysAgo(73, '12:48'), user.address),
      ],
)

export default feature({
  endpoints: [
    endpoint<unknown, TransferOrder>(
      'GET',
      '/user/coin/transfer/:id',
      (world, { id }) => transfers(world).find((one) => one.id === id) ?? refuse(100404, 'There is no such transfer'),
    ),
  ],
})
