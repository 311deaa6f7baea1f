/*
 * Drives the identity form, the bank card and Alipay forms and the page that lists them in a
 * browser, against a test server that keeps its own records. The helpers act as the user, while
 * `infoOf` and `sent` look at the server's side, so that a test can tell what was stored and how
 * often it was requested. Several tests hold back or drop replies on purpose, to check that
 * nothing is sent twice or after the user has left.
 */
import { expect, test, type Phone } from '#tests/phone'

const infoOf = async (phone: Phone) => (await phone.askServer('/remittance/info')).result

/**
 * Compares the whole event, so a request to a longer path with the same beginning doesn't count.
 */
const sent = (phone: Phone, path: string) => phone.events.filter((event) => event === `POST ${path}`).length

const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })

/**
 * Draws a PNG of exactly this size in the page, so the tests can probe the size limit without
 * image files.
 */
async function choosePicture({ page }: Phone, name: string, width: number, height: number) {
  const address = await page.evaluate(
    ([x, y]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: x, height: y })
      canvas.getContext('2d')!.fillRect(0, 0, x, y)
      return canvas.toDataURL('image/png')
    },
    [width, height],
  )
  // A data URL has a header before the comma and the Base64 data after it.
  const buffer = Buffer.from(address.split(',')[1], 'base64')
  await page.locator('input[type=file]').setInputFiles({ name, mimeType: 'image/png', buffer })
}

const preview = ({ page }: Phone) => page.getByText('Re-upload')

/**
 * Waits for the heading first, so that the app has rendered before the route changes.
 */
async function openInfo(phone: Phone) {
  await phone.open('Tillbox')
  await expect(phone.page.locator('h1')).toBeVisible()
  await phone.navTo('/IdentityEntry/info')
}

/**
 * Returns after the confirming click, not after the removal. Callers must wait for the page to
 * change before they call it again, or they could hit the same account.
 */
async function removeFirst(phone: Phone) {
  await button(phone, 'Confirm Deletion').first().click()
  await phone.page.getByRole('dialog').getByText('Confirm', { exact: true }).click()
}

test.beforeEach(({ phone }) => {
  phone.answers.getUserInfos = []
})

test('a double tap sends an identity with a bank card once, with the photo chosen last', async ({ phone }) => {
  const { page } = phone
  // The clipboard holds 19 digits in groups. The spaces must be gone from the number that is
  // stored at the end.
  Object.assign(phone.answers, { getPageArgs: { goAuthentication: 1 }, getClipboardValue: '6217 0012 3456 7890 123' })
  await phone.open('Tillbox')
  const fields = {
    'Legal Name': '黎樂',
    Surname: 'Li',
    'Given name': 'Le',
    'ID Number': 'E1',
    'Bank Name': 'CCB',
    Branch: 'Xiamen',
  }
  for (const [name, text] of Object.entries(fields)) await page.getByLabel(name).fill(text)
  await page.getByRole('button', { name: 'Nationality' }).click()
  await button(phone, 'Malaysia').click()
  // Bank name and branch are filled in already, so the missing number is the only fault left in
  // the card.
  await button(phone, 'Continue').click()
  await expect.poll(() => phone.hasShown('Please Enter Bank Card Number')).toBe(true)
  await button(phone, 'Paste').first().click()
  await button(phone, 'Continue').click()

  await expect(button(phone, 'Continue')).toBeDisabled()
  // The height is ample, but the width is one pixel below the 500 that is accepted next.
  await choosePicture(phone, 'narrow.png', 499, 800)
  await expect.poll(() => phone.hasShown('The resolution should be greater')).toBe(true)
  await expect(button(phone, 'Continue')).toBeDisabled()
  await choosePicture(phone, 'first.png', 500, 500)
  await expect(preview(phone)).toBeVisible()
  await choosePicture(phone, 'second.png', 800, 600)
  // A visible preview proves nothing here, since the first picture has one too. Only the width of
  // 800 shows that the second has replaced it.
  await expect
    .poll(() => page.locator('.picture-tile img').evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBe(800)
  await button(phone, 'Continue').dblclick()
  await expect.poll(() => phone.count('closeH5PageOnApp')).toBe(1)

  // The count is read after the page has asked to close, when the submission is through.
  expect(sent(phone, '/remittance/authentication')).toBe(1)
  const { authenticationInfo, remittanceUserBankCards } = await infoOf(phone)
  // The user picked "Malaysia", but the country is stored under its Chinese name.
  expect(authenticationInfo).toMatchObject({
    country: '马来西亚',
    legalName: '黎樂',
    documentName: 'Li , Le',
    documentImage: expect.stringMatching(/second\.png$/),
  })
  expect(remittanceUserBankCards.at(-1)).toMatchObject({ bankCardId: '6217001234567890123', cardImage: '' })
})

test('the form for a refused identity starts with the old data, without a bank card that has been removed', async ({
  phone,
}) => {
  const { page } = phone
  const { authenticationInfo: entered } = await infoOf(phone)
  // The country differs from the preselected China, so the final comparison would notice if the
  // form fell back to that default.
  await phone.askServer('/remittance/authentication', { ...entered, country: '马来西亚', bankCard: {} })
  await phone.askServer('/__phone/operator', 'Refuse the identity')
  const before = await infoOf(phone)
  await openInfo(phone)
  await expect(page.getByText('The photo of the passport is blurred')).toBeVisible()
  // Removes the Alipay account, which comes first in the list. The next call removes the bank card.
  await removeFirst(phone)
  await expect(page.getByText('Unbound')).toBeVisible()
  await removeFirst(phone)
  await expect(button(phone, 'Confirm Deletion')).toHaveCount(1)

  await button(phone, 'Re-authentication').first().click()
  await expect(page.getByText('Bank Card Information')).toBeHidden()
  await button(phone, 'Continue').click()
  await expect(preview(phone)).toBeVisible()
  await button(phone, 'Continue').click()
  await phone.expectRoute('/IdentityEntry/info')
  await expect(page.getByText('Under review')).toBeVisible()
  // The photo already has an address on the server, so sending the form again needs no upload.
  expect(sent(phone, '/media/upload/1')).toBe(0)

  const { authenticationInfo, remittanceUserBankCards, alipayAccount } = await infoOf(phone)
  expect(authenticationInfo).toEqual({ ...before.authenticationInfo, verifyStatus: 0 })
  // The removed card must not return with the identity, and the card that was left must survive.
  expect(remittanceUserBankCards).toEqual(before.remittanceUserBankCards.slice(1))
  expect(alipayAccount).toBe('')
})

test('a bank card whose removal got no reply is not bound again when the identity is entered again', async ({
  phone,
}) => {
  const { page } = phone
  await phone.askServer('/__phone/operator', 'Refuse the identity')
  await phone.askServer('/remittance/unbindAlipay')
  // Together with the Alipay removal above, this leaves a single bank card as the only account.
  for (const { id } of (await infoOf(phone)).remittanceUserBankCards.slice(1))
    await phone.askServer('/remittance/delBankCard', { id })
  // The request reaches the server, which removes the card, but the page sees a failed connection
  // and can't know the outcome.
  await page.route('**/remittance/delBankCard', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await openInfo(phone)
  await removeFirst(phone)
  await expect(page.getByText('Unbound')).toHaveCount(2)
  await button(phone, 'Re-authentication').first().click()
  await button(phone, 'Continue').click()
  await expect(preview(phone)).toBeVisible()
  await button(phone, 'Continue').click()
  await expect(page.getByText('Under review')).toBeVisible()
  // An entry that still held the removed card would have bound it again, and the list would not be
  // empty.
  expect((await infoOf(phone)).remittanceUserBankCards).toEqual([])
})

test('a double tap on Continue does not send the rejected photo', async ({ phone }) => {
  await phone.askServer('/__phone/operator', 'Refuse the identity')
  await openInfo(phone)
  await button(phone, 'Re-authentication').first().click()
  // The delay holds each press down for 100 ms, so the second tap can land on the next step, where
  // the same button would send the identity.
  await button(phone, 'Continue').dblclick({ delay: 100 })
  await expect(preview(phone)).toBeVisible()
  await expect(button(phone, 'Continue')).toBeEnabled()
  expect(sent(phone, '/remittance/authentication')).toBe(0)
})

test('a refused bank card can be corrected, and is bound only once if the reply is lost', async ({ phone }) => {
  const { page } = phone
  const { remittanceUserBankCards: before } = await infoOf(phone)
  await openInfo(phone)
  await button(phone, 'Add New Bank Card').click()
  await page.getByLabel('Bank Name').fill('CCB')
  // This number is bound already, which provokes the refusal.
  await page.getByLabel('Card number').fill(before[0].bankCardId)
  await page.getByLabel('Branch').fill('Xiamen')
  // The picture is chosen and then cleared, so the card must end up with an empty `cardImage`.
  await choosePicture(phone, 'card.png', 600, 600)
  await button(phone, 'Clear').click()
  await button(phone, 'Save').click()
  await expect.poll(() => phone.hasShown('This card is bound already')).toBe(true)

  await page.getByLabel('Card number').fill('6217001234567')
  // The server binds the card, but its reply is lost. `times: 1` lets later requests through
  // untouched.
  await page.route('**/remittance/addBankcard', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await button(phone, 'Save').dblclick()
  await expect.poll(() => phone.hasShown('Network error')).toBe(true)
  await button(phone, 'Save').click()
  await phone.expectRoute('/IdentityEntry/info')
  await expect(page.getByText('621700....4567')).toBeVisible()
  // Save was tapped once, then twice quickly, then once more, yet only two requests may have gone
  // out and only one card may have been added.
  expect(sent(phone, '/remittance/addBankcard')).toBe(2)
  const { remittanceUserBankCards: cards } = await infoOf(phone)
  expect(cards).toHaveLength(before.length + 1)
  expect(cards.at(-1)).toMatchObject({ bankCardId: '6217001234567', cardImage: '' })
})

test("a user is not called unverified, and can't change the identity, until the server has answered", async ({
  phone,
}) => {
  const { page } = phone
  // Neither the identity nor the orders can load, so the page must offer a reload instead of
  // claiming a status.
  await page.route(/remittance\/(info|record)$/, (route) => route.abort())
  await openInfo(phone)
  await expect(button(phone, 'Reload')).toBeVisible()
  expect(await phone.hasShown('Unverified')).toBe(false)
  // The route added last takes precedence, so this answer replaces the failure for the identity,
  // while the orders still fail. A null result counts as an empty record, which does mean
  // "Unverified".
  await page.route('**/remittance/info', (route) => route.fulfill({ json: { code: 0, result: null } }))
  await button(phone, 'Reload').click()
  await expect(page.getByText('Unverified')).toBeVisible()
  await expect(button(phone, 'Immediate authentication')).toBeVisible()

  await page.unroute(/remittance\/(info|record)$/)
  await page.unroute('**/remittance/info')
  await page.route('**/remittance/record', (route) => route.abort())
  // Leaving the page and coming back makes it load its data again, now with only the orders
  // failing.
  await phone.navTo('/')
  await phone.navTo('/IdentityEntry/info')
  await expect(page.getByText('Already verified identity')).toBeVisible()
  // Whether a verified identity may change depends on the orders. While they can't be loaded, the
  // tap must neither open the form nor show the message.
  await button(phone, 'Re-authentication').click()
  await expect(button(phone, 'Re-authentication')).toBeVisible()
  await phone.expectRoute('/IdentityEntry/info')
  await page.unroute('**/remittance/record')
  await button(phone, 'Re-authentication').click()
  await expect(page.getByText('The current information cannot be modified')).toBeVisible()
})

test('nothing is saved if the user leaves while a picture is uploading', async ({ phone }) => {
  const { page } = phone
  let release = () => {}
  // Holds the upload until the test calls `release`, which gives the user time to leave in
  // between.
  const pause = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/media/upload/1', async (route) => {
    await pause
    await route.continue()
  })
  await openInfo(phone)
  await removeFirst(phone)
  await page.getByText('Unbound').click()
  await page.getByLabel('Alipay').fill('lin@mail.example')
  await choosePicture(phone, 'code.png', 600, 600)
  await expect(preview(phone)).toBeVisible()
  await button(phone, 'Save').click()
  await phone.backButton.click()
  await phone.expectRoute('/IdentityEntry/info')
  // The wait has to start before the release, or the response could arrive unnoticed.
  const uploaded = page.waitForResponse('**/media/upload/1')
  release()
  await uploaded
  await expect(page.getByText('Unbound')).toBeVisible()
  await phone.expectRoute('/IdentityEntry/info')
  // The upload itself has succeeded by now, so only the user's leaving can have kept the account
  // from being bound.
  expect((await infoOf(phone)).alipayAccount).toBe('')
  expect(sent(phone, '/remittance/bind/alipay')).toBe(0)
})
