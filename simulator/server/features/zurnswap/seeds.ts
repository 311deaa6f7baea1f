import BigNumber from 'bignumber.js'
import { contacts } from '#simulator/people'
import { daysAgo, HOUR } from '#simulator/server/time'
import type { World } from '#simulator/server/world'
import { BUY, claim, deal, delist, place, SELL, type Order } from './book'

const someone = (index: number) => contacts[index % contacts.length].address

interface Terms {
  by: string
  brix: number
  /** USDT per Brix. */
  price: number
  /** How many days ago the order was published. */
  age: number
  /** How many hours the order stays listed. */
  hours?: number
  buys?: boolean
  only?: string
}

/**
 * Returns the orders of others, and the user's own in every state. The user has bought enough Brix to cover the orders
 * that sell Brix.
 */
export function seedOrders(world: World): Order[] {
  const me = world.user.address
  const orders: Order[] = []

  function add({ by, brix, price, age, hours = 168, buys, only }: Terms) {
    const at = daysAgo(age, `${8 + (orders.length % 12)}:${(orders.length * 17) % 60}`)
    const offer = buys
      ? { orderType: BUY, amount: new BigNumber(brix).times(price).toFixed(), unitPrice: 1 / price }
      : { orderType: SELL, amount: String(brix), unitPrice: price }
    const order = place(world, { ...offer, publisher: by, timeOut: at + hours * HOUR, designatedTrader: only }, at)
    orders.push(order)
    return order
  }

  // The first three orders must stay first, because the phone's panel opens them by their ids.
  add({ by: someone(0), brix: 1000, price: 0.0124, age: 1, hours: 720 })
  if (!world.user.isNew) {
    add({ by: me, brix: 2000, price: 0.0131, age: 2 })
    add({ by: me, brix: 1000, price: 0.0125, age: 9 })

    add({ by: me, brix: 800, price: 0.0125, age: 12, hours: 72, buys: true })
    add({ by: me, brix: 500, price: 0.0128, age: 1, only: someone(1) })
    for (const [index, age] of [120, 64, 31].entries()) {
      const cancelled = add({ by: me, brix: 1500 + index * 500, price: 0.0135, age })
      delist(world, cancelled, cancelled.createAt + 20 * HOUR)
      const unsold = add({ by: me, brix: 1200 - index * 200, price: 0.0137, age: age - 8, hours: 24 })
      claim(world, unsold, unsold.timeOut + 5 * HOUR)
    }
    for (let index = 0; index < 9; index++) {
      const [age, brix, price] = [140 - index * 15, 900 + ((index * 350) % 1300), (118 + ((index * 5) % 12)) / 10_000]
      const bought = add({ by: someone(index), brix, price, age })
      deal(world, bought, me, bought.createAt + HOUR)
      const sold = add({ by: me, brix: brix + 100, price: 0.0125, age: age - 4, buys: index === 8 })
      deal(world, sold, someone(index + 3), sold.createAt + 3 * HOUR)
    }

    add({ by: someone(3), brix: 6000, price: 0.012, age: 1, only: me })
    add({ by: someone(4), brix: 2400, price: 0.0125, age: 2, only: me, buys: true })
    add({ by: someone(5), brix: 3000, price: 0.0122, age: 20, only: me })
  }

  const sizes = [24_500, 800, 5000, 12_000, 350.5, 1_250_000, 8000, 2750, 60_000]
  const spans = [168, 96, 720, 2160, 120, 9600]
  for (let index = 0; index < 36; index++) {
    const price = (121 + ((index * 7) % 16)) / 10_000
    add({ by: someone(index), brix: sizes[index % 9], price, age: 1 + (index % 2), hours: spans[index % 6] })
  }
  return orders
}
