/*
 * Runs ticket claims and lucky value claims side by side, with the requests mocked, to check that
 * overlapping rewards add up in the popups.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { computed } from 'vue'
import { controlTexts } from '#common/i18n/controlTexts'
import { shellKey } from '#common/shell'
import type { TicketCode } from '../tickets/requests'
import { LuckyTaskReceiveAPI, ReceiveTicketAPI } from './requests'
import { useTaskClaims } from './useTaskClaims'

vi.mock('./requests')

it('shows the rewards of two tasks that are claimed at the same time', async () => {
  const ticket = (lotteryTicket: string): TicketCode => ({ lotteryTicket, lotteryPeriods: 1 })
  const answers: ((tickets: TicketCode[]) => void)[] = []
  // Each ticket request stays open until the test calls its resolver, which lets the test choose
  // the order of the answers.
  const ask = () => new Promise<TicketCode[]>((resolve) => answers.push(resolve))
  vi.mocked(ReceiveTicketAPI).mockImplementation(ask as never)
  vi.mocked(LuckyTaskReceiveAPI)
    .mockResolvedValueOnce('0.1' as never)
    .mockResolvedValueOnce(0.2 as never)

  let board!: ReturnType<typeof useTaskClaims>
  mount(
    { setup: () => ((board = useTaskClaims()), () => null) },
    { global: { provide: { [shellKey]: { texts: computed(() => controlTexts('en')) } } } },
  )
  // The second 'A' repeats a claim that is still running and sends nothing, so three runs leave
  // two open requests.
  for (const taskCode of ['A', 'A', 'B']) void board.claims[1].run({ taskCode })
  for (const taskCode of ['C', 'D']) void board.claims[2].run({ taskCode })
  await flushPromises()
  expect(answers).toHaveLength(2)
  // 'B' is answered before 'A', so the expected list follows arrival, not the order of the claims.
  answers[1]([ticket('b')])
  await flushPromises()
  answers[0]([ticket('a')])
  await flushPromises()
  expect(board.tickets.value.map(({ lotteryTicket }) => lotteryTicket)).toEqual(['b', 'a'])
  // Plain numbers would add up to 0.30000000000000004. The sum must go through `decimal`, which
  // also accepts the mix of string and number.
  expect(board.luck.value).toBe('0.3')
})
