import { addressOf } from '#simulator/invented'
import { expect, homeOf, pageSets, soon, test, type PageSet } from './phone'

/**
 * The texts that the user types, key by key. The last one is no valid number, because a comma is no decimal point in these
 * fields.
 */
const inputs = ['.5', '0.50', '2.7', '12.5', '5。5', '12,5']

/**
 * The kind of a field: for an amount, for a whole number, or a `NumberStepper`, which keeps its last number while the typed
 * one is out of range.
 */
type Kind = 'amount' | 'whole' | 'steps'

interface NumberFields {
  /** The page's route. The test then taps the buttons in `taps` until the fields appear. */
  at: string
  taps?: string[]
  answers?: Record<string, unknown>
  /** The highest number that the fields accept. They replace higher numbers by this one. */
  max?: number
  /**
   * The fields by label. Each has its kind. If the page computes an amount from the typed number, `result` finds that
   * amount in the page's text, and `rate` is the factor.
   */
  fields: Record<string, [kind: Kind, result?: RegExp, rate?: number]>
}

const inChat = { getPageArgs: { msgType: 2, toUid: '880035', memberCount: 46 } }
const inCity = { getPageArgs: { cityId: 1001 }, getClipboardValue: addressOf('Lantern token') }

const pages: Record<PageSet, NumberFields[]> = {
  Tillbox: [
    {
      at: '/withdraw/1',
      taps: ['Arrives in full'],
      fields: { 'Withdrawal amount': ['amount'] },
    },
    { at: '/withdraw/2', fields: { 'Withdrawal amount': ['amount'] } },
    { at: '/Recharge/2', fields: { 'Recharge Amount': ['amount'] } },
    { at: '/remittance', fields: { 'Token Quantity': ['amount', /Estimated Arrival\s+([\d.]+)/, 7.1264 * 0.99] } },
    { at: '/exchange', fields: { From: ['amount', /BNB Chain\s+([\d.]+)/] } },
    {
      at: '/engagement/join',
      taps: ['Custom'],
      fields: { 'Participation Amount': ['whole'], 'Custom Participation Days': ['steps'] },
    },
    {
      at: '/pledge/detail?id=5005',
      taps: ['Continue Earning', 'Custom'],
      fields: { 'Custom Participation Days': ['steps'] },
    },
    { at: '/pledge/detail?id=5008&showUp=1', taps: ['Custom'], fields: { 'Custom Participation Days': ['steps'] } },
    { at: '/creationCenter/exchange', fields: { 'Exchange quantity': ['amount', /BRIX\s+([\d.]+)\s+No fee/, 8] } },
  ],
  redpacket: [
    {
      at: '/redEnvelope/handOut',
      answers: inChat,
      fields: { 'Total amount': ['amount', /([\d.]+)\s*BRIX/], Number: ['whole'] },
    },
    {
      at: '/redEnvelope/handOut',
      taps: ['Condition', 'Like Current Post', 'Duration Completion', 'Custom'],
      answers: { getPageArgs: { msgType: 3 } },
      fields: { 'Duration Completion': ['whole'] },
    },
    {
      at: '/redEnvelope/handOut/jieLong',
      fields: { Numbers: ['whole'], 'Amount per round': ['amount', /([\d.]+)\s*BRIX\s+Initiate/, 2] },
    },
    { at: '/redEnvelope/handOut/jieLong', max: 10, fields: { Rounds: ['steps'] } },
    {
      at: '/luckyBox/send',
      fields: {
        'Participation count': ['whole'],
        'Maximum participation': ['steps'],
        'Payment required each': ['amount'],
      },
    },
    {
      at: '/luckyBox/send',
      taps: ['Add prize'],
      fields: { 'Amount per share': ['amount', /([\d.]+)\s*BRIX\s+Accumulated/], 'Number of winners': ['steps'] },
    },
  ],
  lottery: [
    { at: '/lucky3/1', taps: ['14-27'], fields: { 'Participation times': ['steps', /Red\s+1\.9x\s+(\d+)/] } },
    { at: '/lucky3/1', taps: ['Random', 'Custom random'], fields: { 'Participation times': ['steps'] } },
    {
      at: '/lucky3/1',
      taps: ['14-27', '+10', '+20', 'Participate in guess', 'Use'],
      fields: { 'Lucky Envelope': ['steps', /Deductible\s+(\d+)/] },
    },
    { at: '/exchange-lucky-yaro', fields: { 'Exchange amount': ['whole', /BRIX\s+([\d.]+)\s+Fee/, 8 * 0.98] } },
    { at: '/my-lottery/participate', taps: ['Use Reward Voucher'], fields: { 'Use quantity': ['whole'] } },
    { at: '/my-donation?type=1', fields: { 'Boost Times': ['steps', /USDT\s+([\d.]+)\s+BRIX/, 0.5] } },
  ],
  zurnswap: [
    {
      at: '/postOrder/sell',
      fields: { 'I will pay': ['amount'], 'I will receive': ['amount'], 'Unit price': ['amount'] },
    },
    {
      at: '/postOrder/buy',
      fields: { 'I want to buy tokens': ['amount'], 'I will pay': ['amount'], 'Unit price': ['amount'] },
    },
  ],
  city: [
    {
      at: '/equity',
      taps: ['Upgrade'],
      answers: inCity,
      fields: { 'Increase Quantity': ['steps', /USDT\s+([\d.]+)\s*USDT/, 5] },
    },
    {
      at: '/token/apply',
      taps: ['Next', 'Public Chain', 'BNB Chain', 'Paste', 'Next'],
      answers: inCity,
      fields: { 'Total Supply': ['amount'], 'Circulating Supply': ['amount'] },
    },
  ],
  invitation: [{ at: '/finance/join', fields: { Amount: ['amount'] } }],
}

for (const set of pageSets) {
  for (const { at, taps = [], answers, max = Infinity, fields } of pages[set]) {
    test(`${[set + at, ...taps].join(' › ')}: ${Object.keys(fields).join(', ')}`, async ({ phone }) => {
      const { page } = phone
      Object.assign(phone.answers, answers)
      await phone.open(set, homeOf(set))
      const { pathname, searchParams } = new URL(at, 'http://route')
      await phone.navTo(pathname, Object.fromEntries(searchParams))
      for (const name of taps) await page.getByRole('button', { name }).last().click()

      for (const [name, [kind, result, rate = 1]] of Object.entries(fields)) {
        const field = page.getByRole('textbox', { name, exact: true }).last()
        const made = async () => Number(result?.exec(await page.locator('body').innerText())?.[1] ?? 0)
        for (const keys of inputs) {
          const typed = Number(keys.replace('。', '.'))
          const expected = Math.min(max, kind === 'amount' ? typed : Math.trunc(typed))
          await field.fill('')
          await field.pressSequentially(keys)
          expect(Number(await field.inputValue()), `${name}: ${keys}`).toBe(expected)
          if (result && (kind !== 'steps' || expected > 0)) await soon(made).toBeCloseTo((expected || 0) * rate)
        }
        await field.blur()
        await expect(field).toHaveValue(/,5$/)
        await expect(field).toHaveAttribute('aria-invalid', 'true')
      }
    })
  }
}

test('a decimal point in a composition counts at once, is replaced only after the composition, and keeps the caret', async ({
  phone,
  page,
}) => {
  await phone.open('Tillbox')
  await phone.navTo('/withdraw/2')
  const field = page.getByRole('textbox', { name: 'Withdrawal amount' })
  const apply = page.getByRole('button', { name: 'Apply' })
  const keyboard = await page.context().newCDPSession(page)
  const compose = (text: string) =>
    keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })

  await field.pressSequentially('125')
  await expect(apply).toBeEnabled()
  await field.press('ArrowLeft')
  await compose('wu')
  await expect(apply).toBeDisabled()
  await compose('。')
  await expect(field).toHaveValue('12。5')
  await expect(apply).toBeEnabled()
  await keyboard.send('Input.insertText', { text: '。' })
  await expect(field).toHaveValue('12.5')
  await page.keyboard.type('7')
  await expect(field).toHaveValue('12.75')
})
