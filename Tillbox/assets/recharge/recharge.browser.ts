/*
 * Drives the deposit page of coin type 2 and checks that a deposit is sent once, on the chosen
 * network and with current data. Before each test, the host's usual answers go into
 * `phone.answers` and the page opens with a wallet balance of 640.25 USDT. Tests then replace
 * single answers to delay, refuse or withhold them. The number of calls to the host shows whether
 * a payment was sent, and the balance on the server shows whether it was credited.
 */
import { after, expect, never, test, type Phone } from '#tests/phone'

/**
 * The balance on the server, not the wallet's balance on the page. A deposit raises this one and
 * lowers the wallet's.
 */
const balance = async (phone: Phone) => Number((await phone.askServer('/user/tsf/info')).result.usdtBalance)

const confirm = (phone: Phone) => phone.page.getByRole('button', { name: 'Confirm' })
const amount = (phone: Phone) => phone.page.getByRole('textbox')

async function chooseNetwork({ page }: Phone, name: string) {
  // The button shows the network that is chosen at the moment, so the pattern accepts each of the
  // three names. `main` keeps the buttons in the dialog out of the match.
  await page
    .locator('main')
    .getByRole('button', { name: /BNB Chain|Ethereum|TRON/ })
    .click()
  await page.getByRole('dialog').getByRole('button', { name }).click()
}

test.beforeEach(async ({ phone }) => {
  Object.assign(phone.answers, {
    getNodeByChain: { url: 'https://node.example', networkSpeed: 80, networkSpeedStatus: 1 },
    getUserWalletInfo: phone.chain('getUserWalletInfo'),
    verify: true,
    rechargeBrixFromWallet: phone.chain('rechargeBrixFromWallet'),
  })
  await phone.open('Tillbox', '/Recharge/2')
  // Waits for the first wallet answer. Tests that count calls or replace answers rely on the first
  // load being over.
  await expect(phone.page.getByText('640.25 USDT')).toBeVisible()
})

test('a double tap deposits once', async ({ phone }) => {
  const before = await balance(phone)
  await amount(phone).fill('25.5')
  await confirm(phone).dblclick()
  await expect(phone.page.getByText('Waiting for block confirmation.')).toBeVisible()
  // 640.25 - 25.5 = 614.75. The details load again after a deposit, and the page then asks the
  // host for the wallet once more.
  await expect(phone.page.getByText('614.75 USDT')).toBeVisible()
  await expect(amount(phone)).toHaveValue('')
  expect(phone.count('rechargeBrixFromWallet')).toBe(1)
  expect(await balance(phone)).toBe(before + 25.5)

  await phone.page.getByRole('button', { name: 'View Order' }).click()
  await phone.expectRoute('/asset/detail', { coinType: '2' })
})

test("while the host is sending a deposit, a reopened page can't start another one", async ({ phone }) => {
  // The host's answer stays open until the test calls `answer`, which the Promise constructor
  // replaces with the real `resolve`.
  let answer: (sent: number) => void = () => {}
  phone.answers.rechargeBrixFromWallet = new Promise((resolve) => (answer = resolve))
  await amount(phone).fill('20')
  await confirm(phone).click()
  // Leaves the page only after the host has received the deposit. Before that, the guards could
  // still be running and nothing would be in progress.
  await expect.poll(() => phone.count('rechargeBrixFromWallet')).toBe(1)
  await phone.navTo('/rechargeQR')
  await phone.navTo('/Recharge/2')
  await amount(phone).fill('20')
  // The amount is filled in, so the button is disabled because of the earlier deposit and not
  // because of an empty form.
  await expect(confirm(phone)).toBeDisabled()
  answer(1)
  await expect(phone.page.getByText('Your earlier transaction has gone through')).toBeVisible()
  expect(phone.count('rechargeBrixFromWallet')).toBe(1)
})

test('a failed deposit says why and can be tried again', async ({ phone }) => {
  const before = await balance(phone)
  // The answers of one try stay in place for the next, so the order matters: the fourth try has to
  // set `verify` back to true, and the fifth relies on that. 641 is just above the balance of
  // 640.25. The host's answer 0 means that the user has cancelled, for which no message is
  // expected.
  const tries: [typed: string, answers: Record<string, unknown>, notice: string][] = [
    ['0.5', {}, 'Minimum recharge amount is 1'],
    ['641', {}, 'Insufficient balance'],
    ['20', { verify: false }, 'Failed'],
    ['20', { verify: true, rechargeBrixFromWallet: 'Not enough gas' }, 'Not enough gas'],
    ['20', { rechargeBrixFromWallet: 0 }, ''],
  ]
  for (const [typed, answers, notice] of tries) {
    Object.assign(phone.answers, answers)
    await amount(phone).fill(typed)
    await confirm(phone).click()
    await expect.poll(() => phone.hasShown(notice)).toBe(true)
    await expect(confirm(phone)).toBeEnabled()
    // The amount is cleared only after a successful deposit, so the user can try again without
    // typing it anew.
    await expect(amount(phone)).toHaveValue(typed)
  }
  expect(await phone.hasShown('Payment Results')).toBe(false)
  expect(await balance(phone)).toBe(before)
})

test('the wallet belongs to the chosen network, even if the host answers later about the previous one', async ({
  phone,
}) => {
  const answer = phone.chain('getUserWalletInfo')
  let answerForEthereum = () => {}
  const pause = new Promise<void>((resolve) => (answerForEthereum = resolve))
  phone.answers.getUserWalletInfo = async (payload: { chainId: number }) => {
    // Delays only the answer about Ethereum, whose chain id is 1.
    if (payload.chainId === 1) await pause
    return answer(payload)
  }
  await chooseNetwork(phone, 'Ethereum')
  await expect(phone.page.getByText('640.25 USDT')).toBeHidden()
  // The first call was for the network on opening, the second is for Ethereum. Without this wait,
  // the test could move on to TRON before there is a question that can be answered late.
  await expect.poll(() => phone.count('getUserWalletInfo')).toBe(2)
  await chooseNetwork(phone, 'TRON')
  // One call for each of the three networks. The third shows that TRON's details have arrived, so
  // the answer about Ethereum is outdated when it is released.
  await expect.poll(() => phone.count('getNodeByChain')).toBe(3)
  answerForEthereum()
  await expect(phone.page.getByText('1,204.75 USDT')).toBeVisible()
  expect(await phone.hasShown('85.5 USDT')).toBe(false)
})

test('if the details of a network fail to load, those of the previous network are not used', async ({ phone }) => {
  const { page } = phone
  await amount(phone).fill('20')
  // The server starts to refuse only now, when the details of the first network are loaded and
  // could be used by mistake.
  await phone.askServer('/__phone/world', { server: 'refusing' })
  await chooseNetwork(phone, 'TRON')
  await expect(page.getByRole('button', { name: 'Reload' })).toBeVisible()
  // The amount is still 20, so it is the missing details that disable the button.
  await expect(confirm(phone)).toBeDisabled()

  await phone.askServer('/__phone/world', { server: 'normal' })
  await page.getByRole('button', { name: 'Reload' }).click()
  await expect(page.getByText('1,204.75 USDT')).toBeVisible()
  await expect(confirm(phone)).toBeEnabled()
})

test('a tap waits for the answers of a slow host', async ({ phone }) => {
  const wallet = phone.chain('getUserWalletInfo')
  // The node answers after 1.5 seconds and the wallet after 2.5, so a tap can come before both. It
  // must wait for them and not report a broken node or a missing balance.
  phone.answers.getNodeByChain = () => after(1500, { networkSpeed: 80, networkSpeedStatus: 1 })
  phone.answers.getUserWalletInfo = async (payload: object) => after(2500, await wallet(payload))
  await amount(phone).fill('20')
  await chooseNetwork(phone, 'TRON')
  await confirm(phone).click()
  await expect(phone.page.getByText('Waiting for block confirmation.')).toBeVisible()
})

/**
 * BNB Chain comes first, so a fallback to the first row would pay on chain 56 and fail the test.
 * The address null has to match the empty one in the URL, which `isSame` treats as equal.
 */
const onBnb = { chainId: 56, chainName: 'BNB Chain', coinType: 2, tokenAddress: '0xtoken' }
const onEthereum = { chainId: 1, chainName: 'Ethereum', coinType: 2, tokenAddress: null }

// In the second case the server sends an object in place of a list. No row can match then, and the
// page has to take the network from its URL.
for (const [name, result] of Object.entries({ 'has no token address': [onBnb, onEthereum], 'is not listed': {} })) {
  test(`the host pays on the chosen network even if that ${name}`, async ({ phone }) => {
    const { page } = phone
    await page.route('**/user/wallet/recharge/chain/2', (route) => route.fulfill({ json: { code: 0, result } }))
    // Returns the requested chain as `chainId`, so the payload that the host gets at the end
    // reveals which network the page asked for.
    await page.route('**/user/wallet/recharge', (route) =>
      route.fulfill({ json: { code: 0, result: { chainId: Number(route.request().postDataJSON().chain) } } }),
    )
    Object.assign(phone.answers, { getUserWalletInfo: { balance: '50' }, rechargeBrixFromWallet: 1 })
    // Leaves the page that was opened before the test, so that the deposit page starts anew with
    // these answers and the query.
    await phone.navTo('/rechargeQR')
    await phone.navTo('/Recharge/2', { chainId: '1', tokenAddress: '', coinSymbol: 'BRIX' })
    // The URL says BRIX, but the page shows the coin that is really paid.
    await expect(page.getByText('USDT Recharge')).toBeVisible()
    await amount(phone).fill('20')
    await confirm(phone).click()
    await expect(page.getByText('Waiting for block confirmation.')).toBeVisible()
    const paid = phone.calls.find(({ handler }) => handler === 'rechargeBrixFromWallet')
    expect(paid?.payload).toMatchObject({ chainId: 1, amount: '20' })
  })
}

test('after a deposit, the old balance does not cover another one if the host sends no new balance', async ({
  phone,
}) => {
  // Set after the page has loaded 640.25, so only the questions after the deposit stay unanswered.
  // The old balance would cover a second 600, although only 40.25 is left.
  phone.answers.getUserWalletInfo = never
  await amount(phone).fill('600')
  await confirm(phone).click()
  await phone.page.getByRole('button', { name: 'Got It' }).click()
  await amount(phone).fill('600')
  await confirm(phone).click()
  await expect(phone.page.getByText('didn’t work')).toBeVisible()
  expect(phone.count('rechargeBrixFromWallet')).toBe(1)
})
