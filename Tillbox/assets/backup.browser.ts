/*
 * Runs one browser test for each entry of `payments`, checking that a payment is held back until
 * the wallet has a backup. An entry's `begin` takes the app to the point where only the paying
 * button is left to tap. The shared test then taps that button twice and changes the host's answer
 * to `getPageArgs` in between. The counts and events on `phone` cover both taps, so the last
 * numbers are totals for the whole test.
 */
import { expect, soon, test, type Phone } from '#tests/phone'

/**
 * A payment that requires a wallet backup. `begin` opens its page and fills in the form, `button` is the text of the button
 * that pays, `sends` is the request or host call that follows.
 */
interface Payment {
  begin: (phone: Phone) => Promise<void>
  button: string
  sends: string
}

const fill = ({ page }: Phone, amount: string) => page.getByRole('textbox').fill(amount)

/**
 * Takes the id from the server's own list, so the test doesn't depend on a fixed order. Without an
 * order of status 4 among the first 100, the destructuring throws before a page opens.
 */
async function openApproved(phone: Phone) {
  const { result } = await phone.askServer('/withdraw/list', { pageNum: 1, pageSize: 100, coinType: 1 })
  const { id } = result.list.find(({ withdrawStatus }: { withdrawStatus: number }) => withdrawStatus === 4)
  await phone.open('Tillbox', `/withdraw/detail/1?id=${id}`)
}

const payments: Record<string, Payment> = {
  withdrawal: {
    async begin(phone) {
      await phone.open('Tillbox', '/withdraw/2')
      // The text comes from `networkSpeed: 80` in the test's answers, so the amount is typed only
      // once the node is known.
      await expect(phone.page.getByText('80ms')).toBeVisible()
      await fill(phone, '20')
    },
    button: 'Apply for withdrawal',
    sends: 'POST /withdraw/tx/submit',
  },
  'signature of an approved withdrawal': { begin: openApproved, button: 'Withdrawal', sends: 'withdrawal' },
  deposit: {
    async begin(phone) {
      await phone.open('Tillbox', '/Recharge/2')
      await expect(phone.page.getByText('80ms')).toBeVisible()
      await fill(phone, '20')
    },
    button: 'Confirm',
    sends: 'rechargeBrixFromWallet',
  },
  'claim of a released amount': {
    async begin(phone) {
      await phone.open('Tillbox', '/asset/release')
      await phone.page.getByRole('button', { name: 'Claim and withdraw' }).click()
    },
    button: 'Confirm withdrawal',
    sends: 'POST /withdraw/tx/submit',
  },
  remittance: {
    async begin(phone) {
      await phone.open('Tillbox', '/remittance')
      await fill(phone, '100')
      await phone.page.getByRole('button', { name: 'Apply for Remittance' }).click()
    },
    button: 'Confirm Initiation',
    sends: 'POST /remittance/apply',
  },
}

for (const [name, { begin, button, sends }] of Object.entries(payments)) {
  test(`the first tap asks for a wallet backup, and a tap after the backup makes the ${name}`, async ({ phone }) => {
    Object.assign(phone.answers, {
      getPageArgs: { mpcBackupStatus: 0 },
      getNodeByChain: { url: 'https://node.example', networkSpeed: 80, networkSpeedStatus: 1 },
      getUserWalletInfo: phone.chain('getUserWalletInfo'),
      checkGas: true,
      verify: true,
    })
    await begin(phone)
    // Without `exact`, "Confirm" would also match "Confirm withdrawal", because names match by
    // substring. The locator is resolved anew for each tap.
    const pay = phone.page.getByRole('button', { name: button, exact: true })
    await pay.click()
    await soon(() => phone.count('backupMpc')).toBe(1)
    expect(phone.count('verify')).toBe(0)

    // The new status must be in place before the page is covered, so that a question asked at that
    // moment already gets 1.
    phone.answers.getPageArgs = { mpcBackupStatus: 1 }
    await phone.coverPage()
    await pay.click()
    await soon(() => phone.events).toContain(sends)
    // The second tap adds the one verification but no second request for a backup.
    expect([phone.count('backupMpc'), phone.count('verify')]).toEqual([1, 1])
  })
}
