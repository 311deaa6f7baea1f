import type { Tone } from '#common/controls'
import { t, type Key } from '#shell/i18n'
import type { WithdrawOrder } from './requests'

/** The platform has approved the withdrawal, and the user still has to sign it. */
export const APPROVED = 4

/** The states of withdrawals that have not arrived yet: under review, approved, waiting for the chain. */
export const UNFINISHED = [0, APPROVED, 6]

/** The text and the tone of each state. */
export const WithdrawStatus: Partial<Record<number, { text: Key; tone: Tone }>> = {
  0: { text: 'withdraw.SHZ', tone: 'waiting' },
  1: { text: 'withdraw.YWC', tone: 'good' },
  2: { text: 'withdraw.JYSB', tone: 'bad' },
  3: { text: 'withdraw.CSQX', tone: 'bad' },
  [APPROVED]: { text: 'withdraw.SHTG', tone: 'good' },
  5: { text: 'withdraw.SHJJ', tone: 'bad' },
  6: { text: 'withdraw.DDQQQR', tone: 'waiting' },
  7: { text: 'withdraw.ZJHT', tone: 'bad' },
}

/** Whether the order is completed and its amount is released month by month. Such orders have their own status text. */
export const isRelease = ({ orderType, withdrawStatus }: WithdrawOrder) => orderType === 1 && withdrawStatus === 1

const statusOf = ({ withdrawStatus }: WithdrawOrder) => WithdrawStatus[withdrawStatus ?? 0]

export const toneOf = (order: WithdrawOrder): Tone => statusOf(order)?.tone ?? 'quiet'

export function statusLabel(order: WithdrawOrder): string {
  const status = statusOf(order)
  return status ? t(status.text) : ''
}

export const statusText = (order: WithdrawOrder) => (isRelease(order) ? t('已成功创建释放订单') : statusLabel(order))
