import type { Phone } from '../phone'
import type { PaymentCase } from './cases'

const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const inDialog = ({ page }: Phone, name: string | RegExp) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true })

/** Returns a payment whose button is on the page itself, not in a sheet. */
const onPage = (name: string, route: string, request: string, label: string): PaymentCase => {
  const [path, query] = route.split('?')
  return {
    name,
    set: 'lottery',
    route: path,
    query: Object.fromEntries(new URLSearchParams(query)),
    request,
    reach: async (phone) => button(phone, label).first(),
  }
}

const cases: PaymentCase[] = [
  {
    name: 'lucky3 bet',
    unconfirmed: true,
    set: 'lottery',
    route: '/lucky3/1',
    request: '/bet/round',
    async reach(phone) {
      await button(phone, /14-27/).click()
      await button(phone, /^\+5/).click()
      await button(phone, /^Participate in guess/).click()
      return inDialog(phone, 'Confirm participation')
    },
  },
  onPage('lucky3 claim', '/lucky3/home', '/win/batch/receive', 'Claim'),
  onPage('prize claim', '/my-lottery', '/lottery/receive/prize', 'Receiving Rewards'),
  onPage('ticket claim', '/home?activeTaskTab=1', '/lottery/receive/ticket', 'Claim All'),
  onPage('ticket claim of one task', '/home?activeTaskTab=1', '/lottery/receive/ticket', 'Claim Tickets'),
  onPage('lucky value claim', '/home?activeTaskTab=2', '/lucky/task/receive', 'Claim All'),
  { ...onPage('gacha draw', '/gacha', '/lottery/toy/draw/1', 'Draw'), unconfirmed: true },
  { ...onPage('raffle', '/envelope', '/raffle/draw/1', 'Single Draw'), unconfirmed: true },
  {
    ...onPage('lucky envelope exchange', '/exchange-lucky-yaro', '/lucky/yaro/exchange', 'Exchange'),
    amount: ({ page }) => page.getByRole('textbox'),
  },
  {
    name: 'gacha exchange',
    unconfirmed: true,
    set: 'lottery',
    route: '/gacha-record/frequency',
    request: '/lottery/toy/exchange',
    async reach(phone) {
      await button(phone, 'Exchange').click()
      return inDialog(phone, /^Exchange \d+ times/)
    },
  },
  ...['Boost', 'Boost and Use'].map((label): PaymentCase => ({
    name: label.toLowerCase(),
    set: 'lottery',
    route: '/my-donation',
    query: { type: '1' },
    request: label === 'Boost' ? '/lottery/donate' : '/lottery/donate/use',
    reach: async (phone) => inDialog(phone, label),
  })),
  {
    name: 'vouchers',
    unconfirmed: true,
    set: 'lottery',
    route: '/my-donation',
    query: { type: '2' },
    request: '/lottery/donate/coupon/exchange',
    async reach(phone) {
      await phone.page.getByRole('dialog').getByRole('textbox').fill('2')
      return inDialog(phone, 'Confirm usage')
    },
  },
  {
    name: 'redeem code',
    set: 'lottery',
    route: '/home',
    query: { activeTaskTab: '1' },
    request: '/lottery/exchange/VIP8',
    async reach(phone) {
      await button(phone, 'All').first().click()
      await inDialog(phone, 'Redeem Code').click()
      await phone.page.getByRole('dialog').getByRole('textbox').fill('VIP8')
      return inDialog(phone, 'Confirm')
    },
  },
]

/** Blocks the live channel. Otherwise the page would learn from it that the network is lost. */
const withoutChannel = ({ page }: Phone) => page.route('**/stream/**', () => {})

export const payments = cases.map((payment): PaymentCase => ({ ...payment, seed: withoutChannel }))
