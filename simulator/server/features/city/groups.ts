/*
 * Answers the requests that settle group chats in Cities, release them again and sell more slots.
 * A group's place is held on its chat record: a set cityId means that it is settled, and the used
 * slots are counted from these records on demand, so there is no separate counter to keep in step.
 * Handlers look up the City or chat, make their checks and change state last, which relies on
 * refuse ending the call. Slot purchases take price and payment from orders.ts and raise the quota
 * kept in records.ts, while upgrades.ts reads the chat to decide which upgrade applies.
 */
import BigNumber from 'bignumber.js'
import type { Association, MyGroups, SettledGroups } from '#city/cities/groups/requests'
import type { CityUpgradeInfo, SlotPurchase } from '#city/cities/slots/requests'
import type { Id } from '#common/server/records'
import { groupOf } from '#simulator/people'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, refuse } from '#simulator/server/endpoint'
import { balanceOf } from '#simulator/server/ledger'
import { daysAgo } from '#simulator/server/time'
import { slice, type World } from '#simulator/server/world'
import { BRIX_PRICE_SHARE, checkTerms, inBrix, pay } from './orders'
import { cityOf, myOpenCity, type City } from './records'

/** Simulates the group chats in Cities. A City needs a slot for each group. */

export interface Chat {
  groupId: string
  /** The user's role in the group. Undefined if the user isn't a member. */
  role?: 'owner' | 'manager' | 'member'
  /**
   * Unset while the group is in no City. It is set and cleared together with settledAt.
   */
  cityId?: number
  /** When the group joined its City. */
  settledAt?: number
}

/**
 * Prices for one slot. They are strings because the purchase compares them with the submitted
 * price by ===.
 */
const SLOT_USDT = { normal: '5', super: '20' }

/**
 * The City ids used here have to exist among the Cities that seedCities creates, since cityOf
 * refuses an unknown id.
 */
const chats = slice('city chats', (world): Chat[] => {
  const settledAt = daysAgo(30)
  const all: Chat[] = [
    { groupId: '880021', role: 'owner', cityId: 1001, settledAt },
    { groupId: '880035', role: 'owner', cityId: 1001, settledAt },
    { groupId: '880071', cityId: 1001, settledAt },
    { groupId: '880074', role: 'member', cityId: 1001, settledAt },
    { groupId: '880047', role: 'owner' },
    { groupId: '880062', role: 'manager' },
    { groupId: '880083', role: 'owner' },
    { groupId: '880088', role: 'manager', cityId: 1007, settledAt },
  ]
  // A new user sees the same groups in the same Cities but has no role in them, so the lists of
  // groups they own or manage come out empty.
  return world.user.isNew ? all.map((chat) => ({ ...chat, role: undefined })) : all
})

/**
 * Ids are stored as strings, so a numeric id from a request is converted before the comparison.
 */
export const chatOf = (world: World, groupId: Id) =>
  chats(world).find((chat) => chat.groupId === String(groupId)) ?? refuse(160012, 'There is no such group')

/**
 * The result doubles as a key into a City's quota, SLOT_USDT and the member limits in upgrades.ts,
 * so these two words must stay equal to those keys.
 */
export const typeOf = ({ groupId }: Chat) => (groupOf(groupId).isDao ? 'super' : 'normal')

const settledIn = (world: World, city: City, type: string) =>
  chats(world).filter((chat) => chat.cityId === city.id && typeOf(chat) === type)

export const slotsOf = (world: World, city: City) => ({
  normalCityGroupCount: city.quota.normal,
  normalGroupRelationCount: settledIn(world, city, 'normal').length,
  superCityGroupCount: city.quota.super,
  superGroupRelationCount: settledIn(world, city, 'super').length,
})

const isRunByUser = ({ role }: Chat) => role === 'owner' || role === 'manager'

export default feature({
  endpoints: [
    endpoint<unknown, SettledGroups>('POST', '/city/group/enter/groups/:id', (world, { id }) => {
      // Any role gives status 1. A group in which the user has none, such as 880071, gets 0.
      const rows = (type: string) =>
        settledIn(world, cityOf(world, id), type).map(({ groupId, role }) => ({ groupId, status: role ? 1 : 0 }))
      return { daoList: rows('super'), groupList: rows('normal') }
    }),
    endpoint<unknown, MyGroups>('POST', '/city/group/my/groups', (world) => {
      const rows = (role: Chat['role'], type: string) =>
        chats(world)
          .filter((chat) => chat.role === role && typeOf(chat) === type)
          .map(({ groupId, cityId }) =>
            cityId ? { groupId, status: 1, cityId, cityName: cityOf(world, cityId).cityName } : { groupId, status: 0 },
          )
      return {
        ownerDaoList: rows('owner', 'super'),
        manageDaoList: rows('manager', 'super'),
        ownerGroupList: rows('owner', 'normal'),
        manageGroupList: rows('manager', 'normal'),
      }
    }),
    endpoint<Association>('POST', '/city/group/associated/group', (world, { body }) => {
      const city = myOpenCity(world, body.cityId)
      const chat = chatOf(world, body.groupId)
      if (!isRunByUser(chat)) refuse(160013, 'You don’t manage this group')
      // A group has to leave its City before it can enter another, so it never takes up two slots.
      if (chat.cityId) refuse(160015, 'The group is associated already')
      // With a quota of 2 and one group of this type settled, 1 >= 2 is false and the group gets
      // the last slot. With two settled, it is refused.
      if (settledIn(world, city, typeOf(chat)).length >= city.quota[typeOf(chat)]) refuse(160014, 'No free slot')
      // For a group in a City, upgrades.ts counts the frozen days of the group's own upgrade from
      // settledAt.
      Object.assign(chat, { cityId: city.id, settledAt: Date.now() })
    }),
    endpoint<Association>('POST', '/city/group/disassociate/relation', (world, { body }) => {
      const chat = chatOf(world, body.groupId)
      if (!chat.cityId) refuse(160016, 'The group is not associated')
      // Whoever runs the group may take it out. Anybody else has to own the City, which must also
      // be open. The call is made for its refusals, so its result is dropped.
      if (!isRunByUser(chat)) myOpenCity(world, chat.cityId)
      Object.assign(chat, { cityId: undefined, settledAt: undefined })
    }),

    endpoint<{ cityId: Id }, CityUpgradeInfo>('POST', '/city/home/cityUpgrade', (world, { body }) => ({
      ...slotsOf(world, myOpenCity(world, body.cityId)),
      normalUsdtUnit: SLOT_USDT.normal,
      superUsdtUnit: SLOT_USDT.super,
      normalBrixUnit: inBrix(world, SLOT_USDT.normal),
      superBrixUnit: inBrix(world, SLOT_USDT.super),
      discount: BRIX_PRICE_SHARE,
      exchangeRate: priceOf(world, 1),
      brixBalance: balanceOf(world, 1).balance,
      usdtBalance: balanceOf(world, 2).balance,
    })),
    endpoint<SlotPurchase, Id>('POST', '/city/home/commitUpgrade', (world, { body }) => {
      const { coinType, orderType, upgradeCount } = body
      const city = myOpenCity(world, body.cityId)
      if (!Number.isInteger(upgradeCount) || upgradeCount < 1) refuse(160017, 'Please choose at least one slot')
      const type = orderType === 2 ? 'normal' : 'super'
      // The quoted Brix price already includes the discount.
      const price = coinType === 1 ? inBrix(world, SLOT_USDT[type]) : SLOT_USDT[type]
      // The price is compared as text, so '5.0' would not match '5'.
      checkTerms(world, body, body.price === price)
      const id = pay(world, {
        orderType,
        coinType,
        price,
        upgradeCount,
        amount: new BigNumber(price).times(upgradeCount).toFixed(),
      })
      // This comes after pay, so a refused payment leaves the quota as it was. Three normal slots
      // in USDT cost '5' times 3, which is '15', and turn a quota of 2 into 5.
      city.quota[type] += upgradeCount
      return id
    }),
  ],
})
