import type { Phone } from '../phone'
import type { PaymentCase } from './cases'

const tap = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const inSheet = ({ page }: Phone, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).last()

/** Payments of the wallet that belong to staking, dividends, invites and creators. */
export const payments: PaymentCase[] = [
  {
    name: 'stake',
    set: 'Tillbox',
    route: '/engagement/join',
    request: '/brix/pledge/',
    async reach(phone) {
      await phone.page.getByLabel('Participation Amount').fill('1000')
      await tap(phone, 'Participate')
      return inSheet(phone, 'Confirm Participation')
    },
    amount: ({ page }) => page.getByLabel('Participation Amount'),
  },
  {
    name: 're-investment',
    set: 'Tillbox',
    route: '/pledge/detail',
    query: { id: '5005' },
    request: '/brix/pledge/rerun',
    async reach(phone) {
      await tap(phone, 'Continue Earning')
      return inSheet(phone, 'Confirm')
    },
  },
  {
    name: 'upgrade of a stake',
    set: 'Tillbox',
    route: '/pledge/detail',
    query: { id: '5008' },
    request: '/brix/pledge/upgrade',
    async reach(phone) {
      await tap(phone, 'Upgrade')
      await phone.page
        .getByRole('dialog')
        .getByRole('button', { name: /^Custom/ })
        .click()
      await inSheet(phone, 'Confirm').click()
      return phone.page.getByRole('dialog', { name: 'Lower APY' }).getByRole('button', { name: 'Confirm' })
    },
  },
  {
    name: 'redemption of a stake',
    unconfirmed: true,
    set: 'Tillbox',
    route: '/pledge/record',
    query: { type: '2' },
    request: '/brix/pledge/redeem',
    async reach(phone) {
      await phone.page.getByRole('button', { name: 'Redemption' }).first().click()
      return inSheet(phone, 'Redeem now')
    },
  },
  {
    name: 'redemption of the pledge',
    set: 'Tillbox',
    route: '/record',
    request: '/submitExchangeRedemption',
    async reach(phone) {
      // Wait until the pledge is loaded, since that can change the button.
      await phone.page.locator('.loading-notice').waitFor({ state: 'hidden' })
      await tap(phone, 'Redemption')
      await inSheet(phone, 'Redeem now').click()
      return inSheet(phone, 'Confirm')
    },
  },
  {
    name: 'cancelling of a redemption',
    unconfirmed: true,
    set: 'Tillbox',
    route: '/record',
    seed: (phone) => phone.askServer('/gral/brix/submitExchangeRedemption', {}),
    request: '/cancelExchangeRedemption',
    async reach(phone) {
      await tap(phone, 'Cancel redemption')
      return inSheet(phone, 'Confirm')
    },
  },
  {
    name: 'claim of all rewards',
    set: 'Tillbox',
    route: '/invite',
    request: '/beginner/receive/all',
    async reach({ page }) {
      await page
        .getByText(/[1-9].* BRIX/)
        .first()
        .waitFor()
      return page.getByRole('button', { name: 'Claim rewards' })
    },
  },
  {
    name: "claim of a beginner's reward",
    set: 'Tillbox',
    route: '/invite',
    request: '/beginner/receive/1065',
    async reach(phone) {
      await tap(phone, 'Beginner tasks')
      return inSheet(phone, 'Claim rewards')
    },
  },
  {
    name: 'exchange of gift envelopes',
    set: 'Tillbox',
    route: '/creationCenter/exchange',
    request: '/envelope/exchange',
    async reach({ page }) {
      await page.getByRole('textbox').fill('40')
      return page.getByRole('button', { name: 'Exchange', exact: true })
    },
  },
]
