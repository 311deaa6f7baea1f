/*
 * Merges the ledger's bills with the frozen ones and, for Brix, the stake bills, then filters,
 * pages and reshapes them for each family of endpoints. The list and detail endpoints share
 * `pageOf` and `detailOf`, and differ in the coin type and in the field that carries the
 * direction. The activation fee can be redeemed once: this books a Brix bill and records the
 * redemption, which later checks look at.
 */
import type { Id, PageResult } from '#common/server/records'
import type {
  ActivationRedemption,
  Bill as BillRow,
  BillDetails,
  BillQuery,
  Direction,
} from '#Tillbox/assets/bills/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { billsOf, book, type Bill } from '#simulator/server/ledger'
import { timeText } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { frozenBillsOf } from './frozen'
import { stakeBillsOf } from './stakeBook'

/**
 * Simulates the bills of all coins. The real platform has separate servers for Brix, USDT and the other coins, and each
 * names some fields differently.
 */

const allBillsOf = (world: World, coinType: number) =>
  [...billsOf(world, coinType), ...frozenBillsOf(world, coinType), ...(coinType === 1 ? stakeBillsOf(world) : [])].sort(
    (a, b) => b.createAt - a.createAt,
  )

/**
 * Brix requests name the direction `operationType`, the others `operateType`. The endpoints pick
 * the right one and pass it to `pageOf` separately.
 */
type Query = BillQuery & { operateType?: Direction }

function pageOf(world: World, coinType: number, query: Query, direction: Direction | undefined): PageResult<BillRow> {
  // A single type takes precedence over a list of types. With neither, `kinds` is undefined and
  // every type passes.
  const kinds = query.businessType === undefined ? query.businessTypes : [query.businessType]
  // A missing direction makes the bill's own direction equal itself, so both kinds pass. It takes
  // `??` because 0, money out, is a real filter value that `||` would discard.
  const bills = allBillsOf(world, coinType).filter(
    ({ operationType, businessType }) =>
      (direction ?? operationType) === operationType && (kinds?.includes(businessType) ?? true),
  )
  // Paging comes after filtering, so that `total` counts only matching bills.
  const page = paged(bills, query)
  return { ...page, list: page.list.map(rowOf) }
}

function rowOf({ id, coinType, amount, businessType, description, operationType, createAt }: Bill): BillRow {
  const row = { id, amount, businessType, description }
  if (coinType === 1) return { ...row, operationType, createAt }
  // USDT rows carry the time as text in `createTime`, other coins as a number in `createAt`.
  return { ...row, operateType: operationType, ...(coinType === 2 ? { createTime: timeText(createAt) } : { createAt }) }
}

/**
 * Searches the same merged list as the pages, so frozen and stake bills can be opened too. The id
 * may be text and is converted before comparing.
 */
function detailOf(world: World, coinType: number, id: Id): BillDetails {
  const bill = allBillsOf(world, coinType).find((one) => one.id === Number(id))
  if (!bill) return refuse(100404, 'There is no such bill')
  const { operationType, createAt, ...details } = bill
  // Unlike in the rows, the time stays in `createAt` for every coin, but is text for all except
  // Brix.
  return coinType === 1 ? bill : { ...details, operateType: operationType, createAt: timeText(createAt) }
}

const activationFee = '0.05'

/**
 * Holds at most one entry, because `canRedeem` turns false as soon as there is one.
 */
const redemptions = slice('activation redemption', (): ActivationRedemption[] => [])
const canRedeem = (world: World) => !world.user.isNew && !redemptions(world).length

function redeemActivation(world: World) {
  // `refuse` throws, so nothing is booked or recorded after it.
  if (!canRedeem(world)) refuse(100401, 'The activation fee has been redeemed already')
  const id = String(nextId(world, 'activation redemption'))
  // `businessId` links the bill to the redemption, and the redemption takes over the bill's time,
  // so both show the same moment.
  const { createAt } = book(world, {
    coinType: 1,
    amount: activationFee,
    businessType: 2,
    description: 'Activation fee redeemed',
    businessId: id,
  })
  redemptions(world).push({ id, amount: activationFee, createAt })
}

export default feature({
  endpoints: [
    endpoint<Query, PageResult<BillRow>>('POST', '/gral/brix/brixBillPage', (world, { body }) =>
      pageOf(world, 1, body, body.operationType),
    ),
    endpoint<Query, PageResult<BillRow>>('POST', '/user/wallet/bill/page', (world, { body }) =>
      pageOf(world, 2, body, body.operateType),
    ),
    endpoint<Query & { coin: number }, PageResult<BillRow>>('POST', '/user/coin/billPage', (world, { body }) =>
      pageOf(world, body.coin, body, body.operateType),
    ),

    endpoint<unknown, BillDetails>('POST', '/gral/brix/bill/detail/:id', (world, { id }) => detailOf(world, 1, id)),
    endpoint<unknown, BillDetails>('POST', '/user/wallet/bill/detail/:id', (world, { id }) => detailOf(world, 2, id)),
    endpoint<{ id: string; coin: string }, BillDetails>('POST', '/user/coin/bill/detail', (world, { body }) =>
      detailOf(world, Number(body.coin), body.id),
    ),

    endpoint<unknown, boolean>('GET', '/gral/brix/active/redemption/can', canRedeem),
    endpoint('GET', '/gral/brix/active/redemption', redeemActivation),
    endpoint<unknown, ActivationRedemption | undefined>(
      'GET',
      '/gral/brix/active/redemption/detail',
      (world) => redemptions(world)[0],
    ),
  ],
})
