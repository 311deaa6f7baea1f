/*
 * Describes the payments of the wallet pages in the same form as the other payment lists: a
 * starting point, the request that pays, and a reach function that returns the paying button
 * untapped. Where a page depends on the wallet, answers supplies the host's replies. Where it
 * depends on earlier events, seed or reach first changes or reads the simulated server.
 */
import type { PaymentCase } from './cases'

export const payments: PaymentCase[] = [
  {
    name: 'withdrawal',
    set: 'Tillbox',
    route: '/withdraw/2',
    answers: {
      getNodeByChain: { url: 'https://node.example', networkSpeed: 80, networkSpeedStatus: 1 },
      checkGas: true,
    },
    request: '/withdraw/tx/submit',
    async reach({ page }) {
      // Waits for a balance that starts with a digit from 1 to 9. A balance of 0, or one such as
      // 0.5, doesn't count as loaded.
      await page.getByText(/^Balance: [1-9]/).waitFor()
      // This text comes from the networkSpeed of 80 in the answers above, so it shows that the
      // node's answer has arrived.
      await page.getByText('80ms').waitFor()
      await page.getByRole('textbox').fill('50')
      // Goes from the label to its parent and waits for a digit there, so that the arriving amount
      // is filled in before the button is used.
      await page.getByText('Actual arrival').locator('..').getByText(/\d/).waitFor()
      return page.getByRole('button', { name: 'Apply for withdrawal' })
    },
    amount: ({ page }) => page.getByRole('textbox'),
  },
  {
    name: 'signing of a withdrawal',
    unconfirmed: true,
    set: 'Tillbox',
    route: '/withdraw/record/1',
    // Approves both withdrawals that are in review, because the test signs the newer one, and the older one is always
    // approved first. The newer one is in VADAv3, whose withdrawals are booked by the platform and not by the host.
    async seed(phone) {
      // The first turn approves the older withdrawal and the second one the newer. With a single
      // turn, reach would wait in vain for an approved VADAv3 entry.
      for (let turn = 0; turn < 2; turn++) await phone.askServer('/__phone/operator', 'Approve the oldest withdrawal')
    },
    request: '/withdraw/tx/sign/*',
    async reach({ page }) {
      await page.getByRole('button', { name: /VADAv3.*Approved/ }).click()
      return page.locator('footer').getByRole('button', { name: 'Withdrawal' })
    },
  },
  {
    name: 'claim of released Brix',
    set: 'Tillbox',
    route: '/asset/release',
    answers: { checkGas: true, withdrawal: true },
    request: '/withdraw/tx/submit',
    async reach({ page }) {
      await page.getByRole('button', { name: 'Claim and withdraw' }).click()
      return page.getByRole('button', { name: 'Confirm withdrawal' })
    },
  },
  {
    name: 'remittance',
    set: 'Tillbox',
    route: '/remittance',
    request: '/remittance/apply',
    async reach({ page }) {
      await page.getByRole('textbox').fill('50')
      await page.getByRole('button', { name: 'Apply for Remittance' }).click()
      return page.getByRole('button', { name: 'Confirm Initiation' })
    },
    amount: ({ page }) => page.getByRole('textbox'),
  },
  {
    name: 'receipt of a remittance',
    unconfirmed: true,
    set: 'Tillbox',
    route: '/remittance/record',
    request: '/remittance/verify',
    async reach({ page }) {
      // Several remittances can be in this state, and a click on more than one match would fail.
      await page.getByRole('button', { name: 'Remittance Confirmed Pending' }).first().click()
      return page.getByRole('button', { name: "I've received the money" })
    },
  },
  {
    name: 'redemption of the activation fee',
    unconfirmed: true,
    set: 'Tillbox',
    route: '/brixDetails',
    request: '/active/redemption',
    async reach(phone) {
      // Asks for up to 500 bills at once, so that the wanted one is on the first page. If no bill
      // has type 4, the destructuring below throws, and the case stops here.
      const { result } = await phone.askServer('/gral/brix/brixBillPage', { pageNum: 1, pageSize: 500 })
      const { id } = result.list.find(({ businessType }: { businessType: number }) => businessType === 4)
      // The id is known only at run time, so the bill can't be the route of this case and is
      // opened from the page that is already there.
      await phone.navTo('/bill/detail/1', { id })
      await phone.page.getByRole('button', { name: 'Redeem Activation Fee' }).click()
      return phone.page.getByRole('dialog').getByRole('button', { name: 'Confirm' })
    },
  },
]
