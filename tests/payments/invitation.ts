import type { PaymentCase } from './cases'

export const payments: PaymentCase[] = [
  {
    name: 'rebates',
    set: 'invitation',
    route: '/invite/reward',
    request: '/partner/received/settlement',
    reach: async ({ page }) => page.getByRole('button', { name: 'Claim Rewards' }),
  },
  {
    name: 'membership',
    set: 'invitation',
    route: '/member/open',
    request: '/conference/member/order/create',
    async reach({ page }) {
      await page.getByRole('button', { name: 'Pay', exact: true }).click()
      await page.getByRole('button', { name: 'Agree and pay' }).click()
      return page.getByRole('button', { name: 'Confirm payment' })
    },
  },
  {
    name: 'deposit',
    set: 'invitation',
    route: '/finance/join',
    request: '/finance/submit/deposit',
    async reach({ page }) {
      await page.getByRole('textbox').fill('50')
      await page.getByRole('button', { name: 'Participate now' }).click()
      return page.getByRole('button', { name: 'Confirm participation' })
    },
    amount: ({ page }) => page.getByRole('textbox'),
  },
  {
    name: 'redemption',
    set: 'invitation',
    route: '/finance/redeemDetail',
    query: { id: '7031' },
    request: '/finance/holder/redeem/7031',
    reach: async ({ page }) => page.getByRole('button', { name: 'Confirm redemption' }),
  },
]
