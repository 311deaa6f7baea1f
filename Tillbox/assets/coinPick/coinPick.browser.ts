/*
 * Walks through picking a coin in the browser, from the list to the page of the chosen action. The
 * first test answers the questions for token and network and checks the way back; the second
 * checks which page each function name leads to. Both compare the route, as the choices are handed
 * on in its path and query.
 */
import { expect, test } from '#tests/phone'

test('a deposit asks for coin, token and network, and the back button returns to the asset home', async ({ phone }) => {
  const { page } = phone
  await phone.open('Tillbox')
  await page.getByRole('button', { name: 'Deposit' }).click()
  // Search results form a single group without a name, so the "Popular" heading must disappear.
  await page.getByRole('textbox').fill('bri')
  await expect(page.getByText('Popular')).toBeHidden()
  await page.locator('main').getByRole('button', { name: 'BRIX' }).click()

  // Tells the dialogs for token and network apart by their titles.
  const choice = (title: string) => page.getByRole('dialog').filter({ hasText: title })
  await choice('Select token').getByRole('button', { name: 'BRIX' }).click()
  await expect(choice('Select network').getByRole('button')).toHaveText(['', 'BNB Chain', 'Ethereum'])
  await choice('Select network').getByRole('button', { name: 'Ethereum' }).click()
  await expect(page.getByText('BRIX Recharge')).toBeVisible()
  // The path ends in the coin type, 1 for BRIX, while network and token travel in the query, where
  // numbers become text.
  expect(phone.route()).toMatchObject({ path: '/Recharge/1', query: { chainId: '1', coinSymbol: 'BRIX' } })

  await phone.backButton.click()
  // One step back skips the coin list and reaches the home page.
  await phone.expectRoute('/')

  // VADAv3 exists on one network only, so there is no network to choose.
  await page.getByRole('button', { name: 'Deposit' }).click()
  await page.locator('main').getByRole('button', { name: 'BRIX Brix' }).click()
  await choice('Select token').getByRole('button', { name: 'VADAv3' }).click()
  await expect(page.getByText('VADAv3 Recharge')).toBeVisible()
  expect(phone.route()).toMatchObject({ path: '/Recharge/1', query: { chainId: '56', coinSymbol: 'VADAv3' } })
})

test('picking a coin opens the page of the action that it was picked for', async ({ phone }) => {
  const { page } = phone
  // With a single network there is nothing to ask, so tapping the coin leads straight to the
  // deposit page.
  const network = { chainId: 56, chainName: 'BNB Chain', coinSymbol: 'USDT', tokenAddress: '0xtoken' }
  await page.route('**/user/wallet/recharge/chain/2', (route) =>
    route.fulfill({ json: { code: 0, result: [network] } }),
  )
  for (const [name, path] of [
    ['recharge', '/Recharge/2'],
    ['withDraw', '/withdraw/2'],
    ['', '/asset/detail'],
  ]) {
    await phone.open('Tillbox', `/pageCheckotCoin?name=${name}`)
    await page.locator('main').getByRole('button', { name: 'USDT' }).click()
    // The route changes some time after the tap, so it is polled rather than read once.
    await expect.poll(() => phone.route().path).toBe(path)
  }
})
