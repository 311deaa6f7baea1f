import { phoneUsers } from '#simulator/people'
import { user, type Phone } from '../phone'
import type { PaymentCase } from './cases'

const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })

/**
 * Gives the user the address that has published the orders below. In the simulation, it belongs to the phone's first user.
 */
async function asPublisher(phone: Phone) {
  phone.answers.getUserInfo = { ...user, address: phoneUsers[0].address, token: phone.token }
}

/** Returns a payment on the page of an order. The button `first` opens a sheet, in which the button `second` pays. */
const onOrder = (name: string, id: string, request: string, first: string, second = 'Confirm'): PaymentCase => ({
  name,
  set: 'zurnswap',
  route: '/takingOrder',
  query: { id },
  seed: asPublisher,
  request,
  async reach(phone) {
    await button(phone, first).click()
    return button(phone, second)
  },
})

export const payments: PaymentCase[] = [
  {
    name: 'publishing an order',
    set: 'zurnswap',
    route: '/postOrder/sell',
    request: '/listing/publish',
    async reach(phone) {
      const amounts = phone.page.getByRole('textbox')
      await amounts.nth(0).fill('1000')
      await amounts.nth(1).fill('12.5')
      await button(phone, 'Sell').click()
      return button(phone, 'Confirm Publish')
    },
    amount: ({ page }) => page.getByRole('textbox').first(),
  },
  onOrder('taking an order', '1001', '/listing/trade', 'Buy'),
  onOrder('withdrawing or relisting an order (delisted)', '1002', '/listing/delist/1002', 'Delist order'),
  onOrder('withdrawing or relisting an order (claimed back)', '1003', '/listing/receive/1003', 'Reclaim'),
  onOrder('withdrawing or relisting an order (relisted)', '1003', '/listing/reset', 'Relist', 'Confirm Publish'),
  {
    name: 'reclaiming all orders',
    set: 'zurnswap',
    route: '/order/index',
    seed: asPublisher,
    request: '/listing/receive/all',
    async reach(phone) {
      await button(phone, 'Reclaim all').click()
      return button(phone, 'Confirm')
    },
  },
]
