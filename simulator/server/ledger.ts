import BigNumber from 'bignumber.js'
import type { Amount, CoinBalance } from '#common/server/records'
import type { Bill, Booking } from './bill'
import { coinOf, priceOf } from './coins'
import { refuse } from './endpoint'
import { openingBills } from './opening'
import { nextId, slice, type World } from './world'

export type { Bill, BillDetails, Booking } from './bill'

interface Account {
  available: string
  frozen: string
}

interface Ledger {
  accounts: Record<number, Account>
  bills: Bill[]
}

const accountIn = (ledger: Ledger, coinType: number): Account =>
  (ledger.accounts[coinType] ??= { available: '0', frozen: '0' })

function changeAccount(account: Account, changes: { available?: BigNumber; frozen?: BigNumber }) {
  const available = new BigNumber(account.available).plus(changes.available ?? 0)
  const frozen = new BigNumber(account.frozen).plus(changes.frozen ?? 0)
  if (available.isNegative() || frozen.isNegative()) refuse(100102, 'Insufficient balance')
  Object.assign(account, { available: available.toFixed(), frozen: frozen.toFixed() })
}

function addBill(world: World, ledger: Ledger, booking: Booking): Bill {
  const { coinType, amount: signed, frozen = false, createAt = Date.now(), ...details } = booking
  const amount = new BigNumber(signed)
  if (!amount.isFinite()) refuse(100101, 'Invalid amount')
  changeAccount(accountIn(ledger, coinType), frozen ? { frozen: amount } : { available: amount })
  const bill: Bill = {
    id: nextId(world, 'bill'),
    coinType,
    coin: coinOf(coinType).symbolName,
    amount: amount.abs().toFixed(),
    operationType: amount.isNegative() ? 0 : 1,
    createAt,
    ...details,
  }
  ledger.bills.push(bill)
  return bill
}

const ledgerOf = slice('ledger', (world): Ledger => {
  const ledger: Ledger = { accounts: {}, bills: [] }
  const history = world.user.isNew ? [] : openingBills()
  history.sort((a, b) => Number(a.createAt) - Number(b.createAt))
  for (const booking of history) addBill(world, ledger, booking)
  return ledger
})

/**
 * Moves money in or out and writes a bill. Refuses if the balance is too small. Balances change only here and in
 * `freeze`. For the history of a new world, features call it with `createAt` in the past.
 */
export const book = (world: World, booking: Booking): Bill => addBill(world, ledgerOf(world), booking)

/** Freezes money, without a bill: it still belongs to the user, but can't be spent. A negative amount unfreezes it. */
export function freeze(world: World, coinType: number, amount: Amount) {
  const frozen = new BigNumber(amount)
  changeAccount(accountIn(ledgerOf(world), coinType), { available: frozen.negated(), frozen })
}

/** Newest first. */
export const billsOf = (world: World, coinType: number): Bill[] =>
  ledgerOf(world)
    .bills.filter((bill) => bill.coinType === coinType)
    .sort((a, b) => b.createAt - a.createAt)

export function balanceOf(world: World, coinType: number): CoinBalance {
  const { available, frozen } = accountIn(ledgerOf(world), coinType)
  const total = new BigNumber(available).plus(frozen)
  return {
    coinType,
    balance: available,
    freezeBalance: frozen,
    total: total.toFixed(),
    totalWorth: total.times(priceOf(world, coinType)).toFixed(),
    imgUrl: coinOf(coinType).coinSymbolUrl,
  }
}
