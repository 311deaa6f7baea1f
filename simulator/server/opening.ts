/*
 * Builds the bookings with which the ledger fills the accounts of a user who isn't new. `deposit`
 * and `transfer` expand short rows into full bookings, while the two fees are written out. Dates
 * count back from the present day, so the history is equally old whenever a world begins.
 */
import { addressOf, transactionHashOf } from '../invented'
import { contacts } from '../people'
import type { Booking } from './bill'
import { daysAgo } from './time'

/**
 * The oldest bills of a user: deposits, transfers between friends, and two fees. Features add their own bills later.
 */

const deposit = (coinType: number, amount: string, days: number, time: string): Booking => ({
  coinType,
  amount,
  businessType: 0,
  createAt: daysAgo(days, time),
  fromAddr: addressOf('phone wallet'),
  toAddr: addressOf('deposits'),
  txHash: transactionHashOf(`deposit ${coinType} ${days}`),
  chain: 'BNB Chain',
})

/**
 * The sign of `amount` sets the direction: `-120` fills `toAddr` and `toUser`, `45.5` fills
 * `fromAddr` and `fromUser`. `friend` is an index into `contacts` and must exist there. The rows
 * below use 0 to 7.
 */
function transfer(coinType: number, amount: string, days: number, time: string, friend: number, remark = ''): Booking {
  const { nickname, portrait, address } = contacts[friend]
  const side = { displayName: nickname, portrait }
  const sent = amount.startsWith('-')
  return {
    coinType,
    amount,
    businessType: 3,
    createAt: daysAgo(days, time),
    associationId: `T${coinType}${days}${friend}`,
    ...(sent ? { toAddr: address } : { fromAddr: address }),
    extra: { ...(sent ? { toUser: side } : { fromUser: side }), remark },
  }
}

/**
 * Rows may stand in any order, because the ledger sorts them by `createAt` before booking. By
 * date, however, no balance may fall below zero: the fee of 0.05 from 199 days ago is covered by
 * the deposit of 60000 from 212 days ago. An uncovered row would be refused, and the world
 * couldn't be created.
 */
export const openingBills = (): Booking[] => [
  // The activation fee, and the payment for the newest meeting membership.
  { coinType: 1, amount: '-0.05', businessType: 4, associationId: '30015', createAt: daysAgo(199, '10:12') },
  {
    coinType: 2,
    amount: '-36',
    businessType: 57,
    description: 'Meeting membership',
    associationId: '60117',
    createAt: daysAgo(27, '20:03'),
  },
  deposit(1, '60000', 212, '09:41'),
  deposit(2, '8000', 211, '19:27'),
  deposit(3, '3.25', 190, '21:03'),
  deposit(1, '20000', 121, '10:18'),
  deposit(2, '2500', 96, '11:27'),
  deposit(5, '1840.5', 64, '16:52'),
  deposit(2, '1250', 17, '18:40'),
  deposit(6, '0.01482', 9, '07:35'),
  transfer(2, '-120', 188, '12:08', 0, 'Dinner on Friday'),
  transfer(2, '45.5', 171, '20:44', 1, 'Tickets'),
  transfer(1, '-1500', 160, '09:05', 2),
  transfer(2, '-36', 149, '20:03', 3, 'Taxi'),
  transfer(2, '300', 133, '14:20', 4, 'Rent, my half'),
  transfer(1, '820.75', 118, '22:11', 5, 'Happy birthday!'),
  transfer(2, '-89.9', 104, '13:37', 6, 'Concert'),
  transfer(3, '-0.5', 92, '17:25', 7),
  transfer(2, '-64.25', 83, '08:56', 0, 'Groceries'),
  transfer(2, '18', 71, '12:30', 2, 'Coffee'),
  transfer(1, '-2400', 58, '19:12', 3, 'For the hiking group'),
  transfer(2, '-150', 44, '21:49', 1, 'Hotel in Taichung'),
  transfer(2, '75', 33, '10:02', 6),
  transfer(1, '333.33', 26, '15:15', 0),
  transfer(2, '-27.8', 21, '13:04', 5, 'Lunch'),
  transfer(2, '12.5', 12, '14:05', 4, 'Thank you'),
  transfer(2, '-42', 5, '18:22', 2, 'Cinema'),
  transfer(1, '-680', 3, '09:12', 7),
  transfer(2, '60', 1, '20:31', 3, 'Taxi, twice'),
]
