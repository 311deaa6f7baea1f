import { hexOf } from '#simulator/invented'
import { contacts } from '#simulator/people'

/** Returns a whole number below `limit`. It looks random, but is always the same for the same text. */
export const roll = (text: string, limit: number) => parseInt(hexOf(text, 8), 16) % limit

/** The user ids of the other players on the lucky square. */
export const players = [
  ...contacts.map(({ uid }) => uid),
  ...Array.from({ length: 18 }, (_, index) => String(10204100 + index * 377)),
]

export const playerFor = (text: string) => players[roll(text, contacts.length)]

export const newestFirst = <Row extends { createAt: number }>(rows: Row[]) =>
  [...rows].reverse().sort((a, b) => b.createAt - a.createAt)

export const total = (numbers: number[]) => numbers.reduce((sum, one) => sum + one, 0)

export const startOfToday = () => new Date().setHours(0, 0, 0, 0)
