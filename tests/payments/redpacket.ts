/*
 * Describes payments as data, each with a starting point and a way to the button that pays. The
 * route, query, answers and seed of a case set up the page, and reach then fills and taps its way
 * forward. It returns the last button without tapping it, so the paying tap is left to the caller.
 * The names have to equal those given to usePayment in the pages, apart from case, because
 * tests/references.test.ts compares them.
 */
import type { PaymentCase } from './cases'

const set = 'redpacket'
const OWN_ROOM = '74201933851002'
const RUNNING_ROOM = '74201933851003'

/** Taps buttons one after the other. A name needs to match only a part of the label, since a countdown may follow it. */
const tap = async ({ page }: Parameters<PaymentCase['reach']>[0], ...names: (string | RegExp)[]) => {
  // Each click waits for its button to appear, so a name may belong to a sheet that only the
  // previous tap opens. A name that matches two buttons at once makes the click fail.
  for (const name of names) await page.getByRole('button', { name }).click()
}

export const payments: PaymentCase[] = [
  {
    name: 'envelope',
    set,
    route: '/redEnvelope/handOut',
    // This page is also the home page. Without a query, its address would not change, and the page would not be opened
    // again.
    query: { data: '{}' },
    answers: { getPageArgs: { msgType: 1, toUid: '10071102' } },
    request: '/social/redPacket/create',
    async reach(phone) {
      await phone.page.getByLabel('Amount').fill('5')
      await tap(phone, 'Generate Lucky Box')
      return phone.page.getByRole('button', { name: 'Confirm' })
    },
    amount: ({ page }) => page.getByLabel('Amount'),
  },
  {
    name: 'claim',
    set,
    route: '/open',
    query: { id: '1001' },
    request: '/social/redPacket/claim',
    reach: async ({ page }) => page.getByRole('button', { name: 'Grab Lucky Box' }),
  },
  {
    name: 'lucky box',
    set,
    route: '/luckyBox/send',
    request: '/lucky/redPacket/create',
    async reach(phone) {
      const { page } = phone
      // Starts listening before the tap. If it started afterwards, a quick response could be
      // missed, and the wait would run into its timeout.
      const rule = page.waitForResponse('**/activity/rule')
      await page.getByRole('tab', { name: 'Free draw' }).click()
      await rule
      await page.getByLabel('Participation count').fill('77')
      // The first pair opens the end time and accepts it as offered. Only then does the tap on the
      // prize button open the next form.
      await tap(phone, /^End time/, 'Confirm', 'Add prize')
      await page.getByLabel('Amount per share').fill('5')
      await tap(phone, 'Confirm', 'Send Lucky Box', 'I understand', /Disclaimer/, /^Agree/)
      return page.getByRole('button', { name: 'Confirm launch' })
    },
  },
  {
    name: 'participation',
    set,
    route: '/luckyBox/detail',
    query: { id: '1001' },
    request: '/lucky/redPacket/join',
    async reach(phone) {
      await tap(phone, 'Participate in Draw')
      return phone.page.getByRole('button', { name: 'Confirm' })
    },
  },
  {
    name: 'free draw',
    set,
    route: '/luckyBox/detail',
    query: { id: '1002' },
    request: '/lucky/redPacket/join',
    // Uses the same route and request as the participation above, but the box with id 1002 has a
    // button that pays without a second confirmation.
    reach: async ({ page }) => page.getByRole('button', { name: 'Free draw' }),
  },
  {
    name: 'room',
    set,
    route: '/redEnvelope/handOut/jieLong',
    request: '/game/room/create',
    async reach(phone) {
      const { page } = phone
      await page.getByLabel('Numbers').fill('3')
      await page.getByLabel('Amount per round').fill('50')
      await tap(phone, 'Send Lucky Box')
      // Holds the button back until the dialog has worked through the 3 and the 50 filled in above
      // and contains 101.
      await page.getByRole('dialog').getByText('101').waitFor()
      return page.getByRole('button', { name: 'Generate Lucky Box' })
    },
    amount: ({ page }) => page.getByLabel('Amount per round'),
  },
  {
    name: 'seat',
    set,
    route: '/joinRoom',
    query: { id: '74201933851001' },
    request: '/game/room/join',
    async reach(phone) {
      await tap(phone, 'Join')
      // The page and the sheet both have a button with this name, so the second one is looked up
      // inside the sheet only.
      const sheet = phone.page.getByRole('dialog')
      await sheet.getByText('15.15').waitFor()
      return sheet.getByRole('button', { name: 'Join' })
    },
  },
  {
    name: 'leaving a room',
    unconfirmed: true,
    set,
    route: '/gameRoom',
    query: { id: OWN_ROOM },
    request: '/game/room/cancel',
    async reach(phone) {
      await tap(phone, /^Dissolve/)
      return phone.page.getByRole('button', { name: 'Confirm dissolution' })
    },
  },
  {
    name: 'round',
    unconfirmed: true,
    set,
    route: '/gameRoom',
    query: { id: OWN_ROOM },
    async seed(phone) {
      await phone.askServer('/game/room/detail/join', { id: OWN_ROOM })
      // The events are sent one at a time, since their order matters: two players have to be in
      // the room before its time runs out.
      for (const event of ['A player joins this room', 'A player joins this room', 'The time of this room runs out'])
        await phone.askServer('/__phone/operator', event)
    },
    request: '/game/room/manual/create',
    reach: async ({ page }) => page.getByRole('button', { name: /^Send Lucky Box/ }),
  },
  {
    name: 'share',
    set,
    route: '/gameRoom',
    query: { id: RUNNING_ROOM },
    request: '/game/room/manual/claim',
    reach: async ({ page }) => page.getByRole('button', { name: /Open/ }),
  },
]
