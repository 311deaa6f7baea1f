import { expect, test, type Phone } from '#tests/phone'

const balance = async (phone: Phone) => Number((await phone.askServer('/user/tsf/info')).result.usdtBalance)

const confirm = (phone: Phone) => phone.page.getByRole('button', { name: 'Confirm' })
const amount = (phone: Phone) => phone.page.getByRole('textbox')

async function chooseNetwork({ page }: Phone, name: string) {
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
  await expect(phone.page.getByText('640.25 USDT')).toBeVisible()
})

test('a double tap deposits once', async ({ phone }) => {
  const before = await balance(phone)
  await amount(phone).fill('25.5')
  await confirm(phone).dblclick()
  await expect(phone.page.getByText('Waiting for block confirmation.')).toBeVisible()
  await expect(phone.page.getByText('614.75 USDT')).toBeVisible()
  await expect(amount(phone)).toHaveValue('')
  expect(phone.count('rechargeBrixFromWallet')).toBe(1)
  expect(await balance(phone)).toBe(before + 25.5)

  await phone.page.getByRole('button', { name: 'View Order' }).click()
  await phone.expectRoute('/asset/detail', { coinType: '2' })
})

test('a deposit that comes to nothing says why and can be tried again', async ({ phone }) => {
  const before = await balance(phone)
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
    await expect(amount(phone)).toHaveValue(typed)
  }
  expect(await phone.hasShown('Payment Results')).toBe(false)
  expect(await balance(phone)).toBe(before)
})

test('another network has its own wallet, however late the first one answers', async ({ phone }) => {
  const answer = phone.chain('getUserWalletInfo')
  let answerForEthereum = () => {}
  const pause = new Promise<void>((resolve) => (answerForEthereum = resolve))
  phone.answers.getUserWalletInfo = async (payload: { chainId: number }) => {
    if (payload.chainId === 1) await pause
    return answer(payload)
  }
  await chooseNetwork(phone, 'Ethereum')
  await expect(phone.page.getByText('Balance: -- USDT')).toBeVisible()
  await expect.poll(() => phone.count('getUserWalletInfo')).toBe(2)
  await chooseNetwork(phone, 'TRON')
  await expect.poll(() => phone.count('getNodeByChain')).toBe(3)
  answerForEthereum()
  await expect(phone.page.getByText('1,204.75 USDT')).toBeVisible()
  expect(await phone.hasShown('85.5 USDT')).toBe(false)
})

test('a network whose details fail to load is not paid with those of the one before', async ({ phone }) => {
  const { page } = phone
  await amount(phone).fill('20')
  await phone.askServer('/__phone/world', { server: 'refusing' })
  await chooseNetwork(phone, 'TRON')
  await expect(page.getByText('xxxx')).toBeVisible()
  await confirm(phone).click()
  await expect(page.getByRole('dialog').getByText('The current network node is not working')).toBeVisible()

  await phone.askServer('/__phone/world', { server: 'normal' })
  phone.answers.checkoutNode = 1
  await page.getByRole('button', { name: 'Switch node' }).last().click()
  await expect.poll(() => phone.count('getNodeByChain')).toBe(2)
  await confirm(phone).click()
  await expect(page.getByText('1,204.75 USDT')).toBeVisible()
  expect(phone.count('verify')).toBe(0)
})
