/*
 * Exchanges a gift code for vouchers, draws or envelopes. The code is looked up in a fixed table
 * and checked against the codes this world has used, then its gift goes to the tickets, gacha or
 * envelope code. The steps after a refusal rely on refuse ending the call.
 */
import type { RedeemResult } from '#lottery/square/hub/requests'
import { endpoint, feature, refuse } from '#simulator/server/endpoint'
import { slice, type World } from '#simulator/server/world'
import { bookDraws, drawCauses } from './gacha'
import { changeEnvelopes } from './luckyEnvelopes'
import { giveVouchers, voucherCauses } from './tickets'

const gifts = new Map([
  ['TICKETS5', { giftType: 1, quantity: 5 }],
  ['GACHA3', { giftType: 2, quantity: 3 }],
  ['ENVELOPE20', { giftType: 3, quantity: 20 }],
  ['VIP/8', { giftType: 4, quantity: 8 }],
])

const used = slice('redeem codes', (): string[] => [])

function redeem(world: World, code: string): RedeemResult {
  const gift = gifts.get(code) ?? refuse(260010, 'This code does not exist')
  if (used(world).includes(code)) refuse(260013, 'You have used this code already')
  used(world).push(code)
  // Gift types 3 and 4 share the last branch: ENVELOPE20 passes 20 to changeEnvelopes, and VIP/8
  // passes 8.
  if (gift.giftType === 1) giveVouchers(world, gift.quantity, voucherCauses.code)
  else if (gift.giftType === 2) bookDraws(world, gift.quantity, drawCauses.code)
  else changeEnvelopes(world, gift.quantity)
  return { ...gift, giftImage: '' }
}

export default feature({
  endpoints: [endpoint('POST', '/lottery/exchange/:id', (world, { id }) => redeem(world, id))],

  operator: {
    'Name the redeem codes that work': (world) =>
      [...gifts.keys()].filter((code) => !used(world).includes(code)).join(', ') || 'All are used',
  },
})
