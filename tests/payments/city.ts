import type { Phone } from '../phone'
import type { PaymentCase } from './cases'

const tap = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const inSheet = ({ page }: Phone, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true })

export const payments: PaymentCase[] = [
  {
    name: 'city opening',
    set: 'city',
    route: '/city/apply/detail',
    query: { id: '1002' },
    request: '/city/confirmPayment',
    async reach(phone) {
      await tap(phone, 'Activate City')
      return inSheet(phone, 'Confirm')
    },
  },
  {
    name: 'city slots',
    set: 'city',
    route: '/equity',
    answers: { getPageArgs: { cityId: 1001 } },
    request: '/city/home/commitUpgrade',
    async reach(phone) {
      await tap(phone, 'Upgrade')
      return inSheet(phone, 'Upgrade Now')
    },
  },
  {
    name: 'group upgrade',
    set: 'city',
    route: '/upgrade/detail',
    answers: { getPageArgs: { toUid: '880035' } },
    request: '/group/upgrade/upgrade',
    async reach(phone) {
      await tap(phone, 'Upgrade')
      return inSheet(phone, 'Confirm')
    },
  },
]
