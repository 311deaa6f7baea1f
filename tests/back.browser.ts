import { expect, soon, test, type PageSet, type Phone } from './phone'

interface Pages {
  /**
   * The page arguments, and `path`, the page that they open. From there, the test goes on to the pages `next` and `last`.
   */
  pageArgs: Record<string, unknown>
  path: string
  next: string
  last: string
  /** Whether the back gesture closes the view when no page is left on the stack. */
  closes: boolean
}

const pages: Record<PageSet, Pages> = {
  Tillbox: {
    pageArgs: { goCreationCenter: 1 },
    path: '/creationCenter',
    next: '/creationCenter/income',
    last: '/creationCenter/rule',
    closes: false,
  },
  lottery: {
    pageArgs: { goEnvelopeBill: 1 },
    path: '/envelope',
    next: '/envelope/record',
    last: '/lottery-service',
    closes: false,
  },
  city: {
    pageArgs: { goCityCenter: 1 },
    path: '/city',
    next: '/order',
    last: '/equity',
    closes: true,
  },
  invitation: {
    pageArgs: { goToBadge: 1 },
    path: '/badge/index',
    next: '/badge/manage',
    last: '/badge/welfare',
    closes: true,
  },
  redpacket: {
    pageArgs: { viewMyLuckyBox: 1 },
    path: '/luckyBox/myRecord',
    next: '/redEnvelope/record',
    last: '/ranking/1',
    closes: true,
  },
  zurnswap: {
    pageArgs: { goSwapDetail: 5 },
    path: '/takingOrder',
    next: '/info',
    last: '/postOrder/sell',
    closes: false,
  },
}

const path = (phone: Phone) => phone.route().path
const stack = async (phone: Phone) => (await phone.mainState()).pageStack.length

for (const [set, { pageArgs, path: first, next, last, closes }] of Object.entries(pages)) {
  test.describe(set, () => {
    test.beforeEach(async ({ phone }) => {
      phone.answers.getPageArgs = pageArgs
      await phone.open(set as PageSet)
      await soon(() => path(phone)).toBe(first)
      // Until the page shows, a gesture changes nothing.
      await expect(phone.backButton).toBeVisible()
    })

    test('the back button goes back page by page, then asks the host to close the view', async ({ phone }) => {
      await phone.navTo(next)
      await phone.navTo(last)
      for (const [left, length] of [
        [next, 2],
        [first, 1],
      ] as const) {
        await phone.backButton.click()
        await soon(async () => [path(phone), await stack(phone)]).toEqual([left, length])
      }
      expect(phone.count('closeH5PageOnApp')).toBe(0)

      await phone.backButton.click()
      await soon(() => phone.calls).toContainEqual({ handler: 'closeH5PageOnApp', payload: '' })
      expect([path(phone), await stack(phone), phone.count('closeH5PageOnApp')]).toEqual([first, 1, 1])
    })

    test('the back gesture goes back page by page, and the back button closes the view from the first page', async ({
      phone,
    }) => {
      await phone.navTo(next)
      await phone.navTo(last)
      await phone.gesture()
      await soon(async () => [path(phone), await stack(phone)]).toEqual([next, 2])
      await phone.gesture()
      await soon(async () => [path(phone), await stack(phone)]).toEqual([first, 1])
      expect(phone.count('closeH5PageOnApp')).toBe(0)

      await phone.backButton.click()
      await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
    })

    test(`the back gesture from the first page ${closes ? 'closes the view' : 'leaves it open'}`, async ({ phone }) => {
      // The history contains two pages: first the page that the address names, then the page that the page arguments
      // open. So the gesture goes back to the page of the address.
      await phone.gesture()
      await soon(() => path(phone)).not.toBe(first)
      await soon(() => phone.count('closeH5PageOnApp')).toBe(closes ? 1 : 0)
      expect(await stack(phone)).toBe(1)
      if (closes) return

      // Swiping forward leads to the first page again, so the back button still closes the view.
      await phone.page.evaluate(() => history.forward())
      await soon(() => path(phone)).toBe(first)
      await phone.backButton.click()
      await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
    })
  })
}
