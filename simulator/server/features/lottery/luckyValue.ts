import { slice, type World } from '#simulator/server/world'

/** Simulates lucky value, the points of the lucky square. They decide the rankings and pay for gacha draws. */

export const luckCauses = { ticket: 1, draws: 2, prize: 3, share: 4, raffle: 5, task: 6, lucky3: 7 } as const

export interface LuckEntry {
  billType: number
  taskName?: string
  luckValue: number
  /** 1 = gained, 2 = spent. */
  operateType: 1 | 2
  createAt: number
}

export const luckEntries = slice('lucky value', (): LuckEntry[] => [])

/** Adds lucky value, or takes it if `amount` is negative. */
export function bookLuck(
  world: World,
  {
    amount,
    createAt = Date.now(),
    ...cause
  }: { amount: number; billType: number; taskName?: string; createAt?: number },
) {
  luckEntries(world).push({ ...cause, luckValue: Math.abs(amount), operateType: amount < 0 ? 2 : 1, createAt })
}

const sum = (entries: LuckEntry[]) => entries.reduce((total, { luckValue }) => total + luckValue, 0)

export const luckGained = (world: World, from = 0, until = Infinity) =>
  sum(
    luckEntries(world).filter(({ operateType, createAt }) => operateType === 1 && createAt >= from && createAt < until),
  )

export const luckHeld = (world: World) =>
  luckGained(world) - sum(luckEntries(world).filter(({ operateType }) => operateType === 2))
