/*
 * Holds the current period, the tickets and the voucher records that the other lottery features
 * build on. Vouchers come in through giveVouchers and go out through spendVouchers, which turns
 * them into tickets with giveTickets; tasks call giveTickets directly. New tickets also bring
 * lucky value. The voucher balance is not stored but derived from the gained and used lists.
 * Exchanges requested by the user must pass checkUse before spendVouchers.
 */
import dayjs from 'dayjs'
import type { PageQuery } from '#common/server/records'
import type { TicketCode, TicketVoucherDay } from '#lottery/square/tickets/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { timeText } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { newestFirst, roll, startOfToday, total } from './chance'
import { bookLuck, luckCauses } from './luckyValue'

/** Simulates today's period of the lottery, the user's tickets, and the vouchers that can be exchanged for tickets. */

const MAX_USES_PER_DAY = 20
const LUCK_PER_TICKET = 3

/**
 * The slice is shared and mutable: the period tags new tickets, and either flag is enough to close
 * the window.
 */
export const today = slice('lottery today', () => ({ period: 2034, isDrawn: false, isClosed: false }))

/** Whether today's period still accepts tickets. */
export const isOpen = (world: World) => !today(world).isDrawn && !today(world).isClosed

/**
 * Returns today's date at this time. If this moment has passed, returns the end of the day instead, so that the lottery
 * also works late at night.
 */
export function todayAt(hour: number, minute = 0) {
  // At 23:00, a call for 22:30 returns the last millisecond of the same day.
  const time = dayjs().startOf('day').hour(hour).minute(minute)
  return (time.isAfter(dayjs()) ? time : time.endOf('day')).valueOf()
}

/**
 * acquisitionType is 1 for tickets with a task name and 2 for those from vouchers.
 */
interface Ticket {
  id: number
  lotteryPeriods: number
  lotteryTicket: string
  acquisitionType: 1 | 2
  taskName?: string
  createAt: number
}

export const tickets = slice('lottery tickets', (): Ticket[] => [])
export const ticketsOf = (world: World, period: number) =>
  tickets(world).filter(({ lotteryPeriods }) => lotteryPeriods === period)

/**
 * Pads to six digits, so 42 becomes 000042. Wins are found by comparing digits place by place, so
 * the leading zeros must be kept.
 */
export const numberFor = (text: string) => String(roll(text, 1e6)).padStart(6, '0')

/** Adds tickets. Without a `taskName`, they are tickets that the user got for vouchers. */
export function giveTickets(
  world: World,
  count: number,
  { taskName = '', period = today(world).period, createAt = Date.now() } = {},
): TicketCode[] {
  // The number is derived from the ticket's id, so the id has to be taken first.
  const given = Array.from({ length: count }, (): Ticket => {
    const id = nextId(world, 'lottery ticket')
    const lotteryTicket = numberFor(`ticket ${id}`)
    return { id, lotteryPeriods: period, lotteryTicket, acquisitionType: taskName ? 1 : 2, taskName, createAt }
  })
  tickets(world).push(...given)
  // Five tickets book 15 points. A count of zero adds no tickets and skips the booking.
  if (count) bookLuck(world, { amount: count * LUCK_PER_TICKET, billType: luckCauses.ticket, createAt })
  return given.map(({ lotteryTicket, lotteryPeriods }) => ({ lotteryTicket, lotteryPeriods }))
}

export const voucherCauses = { code: 1, boost: 2, prize: 3, gacha: 6 } as const

/**
 * Both lists are append-only here, and they serve as the history pages as well as the source of
 * the balance. Removing an entry would change the number of vouchers held.
 */
const vouchers = slice('lottery vouchers', () => ({
  gained: [] as { id: number; obtainType: number; number: number; createAt: number }[],
  used: [] as { id: number; expendNumber: number; createAt: number }[],
}))

const usedSince = (world: World, from: number) =>
  total(vouchers(world).used.flatMap(({ expendNumber, createAt }) => (createAt >= from ? expendNumber : [])))
/**
 * Starting from 0 covers all use so far: 7 gained and 3 used leave 4.
 */
const vouchersHeld = (world: World) => total(vouchers(world).gained.map(({ number }) => number)) - usedSince(world, 0)

export function giveVouchers(world: World, number: number, obtainType: number, createAt = Date.now()) {
  vouchers(world).gained.push({ id: nextId(world, 'voucher'), obtainType, number, createAt })
}

/** Refuses to exchange vouchers if today's period accepts no more tickets, or if they would exceed today's limit. */
export function checkUse(world: World, count: number) {
  // Also catches a missing or non-numeric quantity, which Number has turned into NaN.
  if (!Number.isInteger(count) || count < 1) refuse(260001, 'Invalid quantity')
  if (!isOpen(world)) refuse(260002, 'Vouchers can’t be used at this time')
  // The limit itself is allowed: after 18 vouchers used today, 2 more pass and 3 are refused.
  if (usedSince(world, startOfToday()) + count > MAX_USES_PER_DAY) refuse(260003, 'That is more than today’s limit')
}

/**
 * Checks the balance but neither the window nor the daily limit, which are left to checkUse. The
 * period and time in `when` are passed on to the tickets; without them, the current period and
 * time apply.
 */
export function spendVouchers(world: World, count: number, when: { period?: number; createAt?: number } = {}) {
  if (count > vouchersHeld(world)) refuse(260004, 'You have too few vouchers')
  const { createAt = Date.now() } = when
  vouchers(world).used.push({ id: nextId(world, 'voucher'), expendNumber: count, createAt })
  return giveTickets(world, count, when)
}

export default feature({
  endpoints: [
    endpoint<unknown, TicketVoucherDay>('GET', '/lottery/today/exchanged/coupons', (world) => ({
      coupons: vouchersHeld(world),
      dailyExchangeCount: MAX_USES_PER_DAY,
      exchangeCouponCount: usedSince(world, startOfToday()),
      startTime: timeText(startOfToday()),
      endTime: timeText(isOpen(world) ? todayAt(22, 30) : Date.now() - 60_000),
      systemTime: timeText(Date.now()),
    })),
    endpoint<{ expendCount: string }>('POST', '/lottery/donate/coupon/exchange', (world, { body }) => {
      // The limits are checked before anything is recorded, so a refused exchange leaves vouchers
      // and tickets unchanged.
      checkUse(world, Number(body.expendCount))
      return spendVouchers(world, Number(body.expendCount))
    }),
    endpoint<PageQuery>('POST', '/lottery/coupon/obtain/page', (world, { body }) =>
      paged(newestFirst(vouchers(world).gained), body),
    ),
    endpoint<PageQuery>('POST', '/lottery/coupon/exchange/page', (world, { body }) =>
      paged(newestFirst(vouchers(world).used), body),
    ),
    endpoint<PageQuery>('POST', '/lottery/participate/record', (world, { body }) =>
      paged(
        newestFirst(tickets(world)).map((row) => ({ ...row, count: ticketsOf(world, row.lotteryPeriods).length })),
        body,
      ),
    ),
  ],

  operator: {
    'Close or open today’s ticket window': (world) => {
      // Toggles isClosed alone. If the period is already drawn, the window stays closed either
      // way.
      today(world).isClosed = !today(world).isClosed
      return isOpen(world) ? 'Open' : 'Closed: vouchers and task tickets wait for tomorrow'
    },
  },
})
