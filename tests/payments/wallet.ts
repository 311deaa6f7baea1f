import type { PaymentCase } from './cases'

export const payments: PaymentCase[] = [
  {
    name: 'withdrawal',
    set: 'Tillbox',
    route: '/withdraw/2',
    answers: {
      getNodeByChain: { url: 'https://node.example', networkSpeed: 80, networkSpeedStatus: 1 },
      checkGas: true,
    },
    request: '/withdraw/tx/submit',
    async reach({ page }) {
      await page.getByText(/^Balance: [1-9]/).waitFor()
      await page.getByText('80ms').waitFor()
      await page.getByRole('textbox').fill('50')
      return page.getByRole('button', { name: 'Apply for withdrawal' })
    },
    amount: ({ page }) => page.getByRole('textbox'),
  },
]
