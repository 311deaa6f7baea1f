/*
 * Sells upgrades of group chats and reports which one is in force. The chat's cityId picks the
 * side on which reads and purchases work, so a group that enters or leaves a City switches
 * upgrades without any change to the stored ones. Offers are computed afresh from the current
 * upgrade for each request, and buy computes them again instead of trusting submitted prices.
 * Payment goes through pay in orders.ts, and the upgrade and its record are stored after that.
 */
import BigNumber from 'bignumber.js'
import type {
  GroupUpgradeInfo,
  GroupUpgradeMeals,
  GroupUpgradeRecord,
  UpgradeMealVo,
} from '#city/cities/upgrade/requests'
import type { Id, PageQuery } from '#common/server/records'
import { contacts } from '#simulator/people'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { DAY, daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { chatOf, typeOf, type Chat } from './groups'
import { dayPurchases, pay } from './orders'
import { cityOf } from './records'

/**
 * Simulates paid upgrades of group chats. A group can have two upgrades: one that was bought for the group itself, and
 * one that was bought for it as a part of a City. While the group is in a City, only the City's upgrade applies.
 * Otherwise, only the group's own upgrade does. The upgrade that doesn't apply is frozen.
 */

const PERMANENT = 100
/**
 * A fixed rate for upgrades. One day at level 1 costs 0.5 × 80 = 40 Brix, or 36 with the 0.9
 * discount, which is the amount in the seeded orders.
 */
const BRIX_PER_USDT = 80
const LEVELS = [1, 2, 3, 4, 5]
/**
 * Member limits by type of group, then by level. Level 1 is at position 0.
 */
const MEMBERS = { normal: [100, 200, 500, 1000, 2000], super: [1000, 2000, 5000, 10000, 50000] }

/** The terms on sale. `usdt` is the price of an upgrade to level 1. */
const TERMS = [
  { mealType: 0, days: 1, usdt: 0.5, rate: 1 },
  { mealType: 1, days: 7, usdt: 3, rate: 1 },
  { mealType: 2, days: 30, usdt: 10, rate: 1 },
  { mealType: 3, days: 90, usdt: 30, rate: 0.9 },
  { mealType: 4, days: 365, usdt: 120, rate: 0.85 },
  { mealType: PERMANENT, days: 0, usdt: 400, rate: 1 },
]
/**
 * The one term offered to a group in a City. The price is for level 1 as well, so level 3 costs
 * 180 USDT.
 */
const IN_CITY = { mealType: PERMANENT, days: 0, usdt: 60, rate: 1 }

interface Upgrade {
  groupLevel: number
  mealType: number
  openTime: number
  /**
   * Missing for permanent upgrades, which daysLeft turns into Infinity.
   */
  endTime?: number
}

interface Upgrades {
  own?: Upgrade
  inCity?: Upgrade
  /**
   * Purchases for either side, newest first.
   */
  records: GroupUpgradeRecord[]
}

/**
 * Keyed by group id. The numeric keys become strings, which matches the groupId of a chat.
 */
const upgrades = slice('group upgrades', (world): Record<string, Upgrades> => {
  const record = (userId: string, groupLevel: number, mealType: number, createAt: number, useGroupType = 0) => ({
    id: nextId(world, 'group upgrade'),
    ...{ userId, groupLevel, mealType, createAt, useGroupType, effectiveTime: 1 },
  })
  // Read once, because the times depend on the current moment and the upgrade's start has to agree
  // with its records.
  const days = dayPurchases()
  const payer = world.user.isNew ? contacts[2].uid : world.user.uid
  return {
    880021: {
      inCity: { groupLevel: 5, mealType: PERMANENT, openTime: daysAgo(28) },
      records: [record(contacts[3].uid, 5, PERMANENT, daysAgo(28), 1)],
    },
    880035: {
      own: { groupLevel: 1, mealType: 3, openTime: daysAgo(75), endTime: daysAgo(-15) },
      inCity: { groupLevel: 2, mealType: PERMANENT, openTime: daysAgo(21) },
      records: [record(contacts[0].uid, 2, PERMANENT, daysAgo(21)), record(contacts[1].uid, 1, 3, daysAgo(75))],
    },
    880062: {
      own: { groupLevel: 1, mealType: 0, openTime: Math.min(...days), endTime: Math.min(...days) + days.length * DAY },
      records: days.map((time) => record(payer, 1, 0, time)),
    },
  }
})

/**
 * Stores an empty entry on first access, so that buy can write into the returned object and have
 * the change kept.
 */
const upgradesOf = (world: World, { groupId }: Chat) => (upgrades(world)[groupId] ??= { records: [] })

/**
 * A started day counts in full: 36 hours left give 2. Expired upgrades give 0 or less. Passing
 * undefined for at falls back to the current time, which infoOf relies on for groups that are in
 * no City.
 */
const daysLeft = ({ endTime }: Upgrade, at = Date.now()) => (endTime ? Math.ceil((endTime - at) / DAY) : Infinity)

/**
 * An expired upgrade stays stored but is treated as if there were none.
 */
function currentOf(world: World, chat: Chat) {
  const upgrade = upgradesOf(world, chat)[chat.cityId ? 'inCity' : 'own']
  return upgrade && daysLeft(upgrade) > 0 ? upgrade : undefined
}

/** Returns the remaining value of an upgrade in USDT. */
function worthOf(upgrade: Upgrade, chat: Chat) {
  // The price is looked up by the side in force, so the upgrade passed in has to be the chat's
  // current one.
  const term = chat.cityId ? IN_CITY : (TERMS.find(({ mealType }) => mealType === upgrade.mealType) ?? IN_CITY)
  const price = new BigNumber(term.usdt).times(upgrade.groupLevel).times(term.rate)
  // Timed upgrades lose value by the day: 90 days at level 1 cost 30 × 0.9 = 27, so 45 days left
  // are worth 13.5. Several single days add up, as 15 left are worth 0.5 × 15 = 7.5. A permanent
  // upgrade keeps its full price.
  return term.days ? price.times(daysLeft(upgrade)).div(term.days).decimalPlaces(2, BigNumber.ROUND_DOWN) : price
}

const levelInfo = (chat: Chat, groupLevel: number) => ({
  groupLevel,
  groupType: typeOf(chat) === 'super' ? 1 : 0,
  memberUpperLimit: MEMBERS[typeOf(chat)][groupLevel - 1],
})

/**
 * Builds the whole price list. Lower levels than the current one are included too, but marked as
 * not for sale.
 */
function mealsOf(world: World, chat: Chat) {
  const current = currentOf(world, chat)
  const meal = (groupLevel: number, { mealType, days, usdt, rate }: typeof IN_CITY, coinType: number) => {
    // Here coinType is 1 for USDT and 0 for Brix, unlike in orders.ts.
    const inCoin = (amount: BigNumber.Value) => new BigNumber(amount).times(coinType ? 1 : BRIX_PER_USDT).toFixed()
    const above = groupLevel - (current?.groupLevel ?? 0)
    // The current level can be bought again to extend it, unless it is permanent. Lower levels
    // can't be bought while an upgrade is in force.
    const isReached = above < 0 || (above === 0 && current?.mealType === PERMANENT)
    // Single days aren't sold for level 5 yet.
    const isOnSale = groupLevel < 5 || days !== 1
    // The id starts with C or G, so an offer seen before the group entered or left a City no
    // longer matches. Only a higher level gets credit for the old upgrade, because a renewal keeps
    // the remaining days instead. In Brix, the rate is 0.9 or the term's own if that is lower.
    return {
      id: `${chat.cityId ? 'C' : 'G'}${groupLevel}-${mealType}-${coinType}`,
      ...{ groupLevel, mealType, coinType, days, effectiveTime: 1 },
      levelInfo: levelInfo(chat, groupLevel),
      useGroupType: levelInfo(chat, groupLevel).groupType,
      price: inCoin(usdt * groupLevel),
      discountRate: coinType ? rate : Math.min(rate, 0.9),
      remainingPrice: inCoin(current && above > 0 ? worthOf(current, chat) : 0),
      buyStatus: !isReached && isOnSale ? 1 : 0,
    } satisfies UpgradeMealVo & { days: number }
  }
  // A group outside a City gets 5 levels × 6 terms × 2 coins = 60 offers, one inside gets 10.
  return LEVELS.flatMap((level) =>
    (chat.cityId ? [IN_CITY] : TERMS).flatMap((term) => [meal(level, term, 1), meal(level, term, 0)]),
  )
}

function infoOf(world: World, chat: Chat): GroupUpgradeInfo {
  const frozen = upgradesOf(world, chat)[chat.cityId ? 'own' : 'inCity']
  // Counted from the moment the group settled, so the number doesn't shrink while the group stays
  // in the City. Outside a City, settledAt is undefined and the current time is used.
  const freezingDays = frozen ? daysLeft(frozen, chat.settledAt) : 0
  const city = chat.cityId ? cityOf(world, chat.cityId) : undefined
  return {
    ...currentOf(world, chat),
    isDao: typeOf(chat) === 'super',
    cityInfo: city && { id: city.id, logo: city.logo, cityName: city.cityName, cityCode: city.cityCode },
    freezeRecord:
      frozen && freezingDays > 0
        ? { groupLevel: frozen.groupLevel, mealType: frozen.mealType, startTime: frozen.openTime, freezingDays }
        : undefined,
  }
}

function buy(world: World, chat: Chat, mealId: Id) {
  // An unknown id and an offer that isn't for sale end in the same refusal.
  const meal = mealsOf(world, chat).find(({ id, buyStatus }) => id === mealId && buyStatus === 1)
  if (!meal) return refuse(160040, 'This package can’t be bought')
  const { groupLevel, mealType, useGroupType, days } = meal
  // Level 2 for 30 days costs 20 USDT; with 13.5 left from the old upgrade, 6.5 are due. If more
  // is left than the new one costs, the result is 0 and the surplus isn't paid out.
  const due = BigNumber.max(0, new BigNumber(meal.price).times(meal.discountRate).minus(meal.remainingPrice))
  // Order type 5 is for super groups, 4 for the others. Paying first means that too small a
  // balance leaves the upgrade untouched.
  pay(world, { orderType: 4 + useGroupType, coinType: meal.coinType + 1, amount: due.toFixed() })

  const now = Date.now()
  const current = currentOf(world, chat)
  // Has to be read before the entry is overwritten below. A different level or an expired upgrade
  // starts afresh from now.
  const renewed = current?.groupLevel === groupLevel ? current : undefined
  const state = upgradesOf(world, chat)
  // A renewal keeps its start and adds to its end: 5 days left plus 30 bought give 35. Without
  // days, endTime stays undefined and the upgrade is permanent. The other side's upgrade isn't
  // touched.
  state[chat.cityId ? 'inCity' : 'own'] = {
    groupLevel,
    mealType,
    openTime: renewed?.openTime ?? now,
    endTime: days ? (renewed?.endTime ?? now) + days * DAY : undefined,
  }
  const id = nextId(world, 'group upgrade')
  // Added at the front to keep the newest first, since the record endpoint pages through the list
  // as it is.
  state.records.unshift({
    id,
    userId: world.user.uid,
    groupLevel,
    mealType,
    useGroupType,
    effectiveTime: 1,
    createAt: now,
  })
}

export default feature({
  endpoints: [
    endpoint('POST', '/group/upgrade/info/:id', (world, { id }) => infoOf(world, chatOf(world, id))),
    endpoint<unknown, GroupUpgradeMeals>('POST', '/group/upgrade/upgrade/meal/:id', (world, { id }) => {
      const chat = chatOf(world, id)
      const meals = mealsOf(world, chat)
      const currentGroupLevel = currentOf(world, chat)?.groupLevel ?? 0
      // In a City there is a single term, so the offers go out as a flat list. Other groups get
      // them grouped by level.
      if (chat.cityId) return { currentGroupLevel, upgradeMealVoList: meals }
      const groupUpgradeMealVos = LEVELS.map((groupLevel) => ({
        groupLevel,
        levelInfo: levelInfo(chat, groupLevel),
        mealList: meals.filter((meal) => meal.groupLevel === groupLevel),
      }))
      return { currentGroupLevel, groupUpgradeMealVos }
    }),
    endpoint<{ groupId: Id; mealId: Id }>('POST', '/group/upgrade/upgrade', (world, { body }) =>
      buy(world, chatOf(world, body.groupId), body.mealId),
    ),
    endpoint<PageQuery & { groupId: Id }>('POST', '/group/upgrade/record', (world, { body }) =>
      paged(upgradesOf(world, chatOf(world, body.groupId)).records, body),
    ),
  ],
})
