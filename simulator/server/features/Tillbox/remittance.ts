/*
 * Moves remittance orders from application through payment to receipt, refusal or refund, and
 * keeps the ledger in step. Creating an order books the money out at once; a refusal or refund
 * books the same amount back, while payment, appeal and answer change only the order. User
 * endpoints apply, confirm and appeal, operator actions play the bank, and the daily run confirms
 * paid orders after their deadline. The functions that change a state don't check the current one,
 * so the endpoints and actions have to select or check the order first.
 */
import BigNumber from 'bignumber.js'
import dayjs from 'dayjs'
import type { Id, PageQuery, PageResult } from '#common/server/records'
import type { Appeal, AppealRecord, RemittanceOrder } from '#Tillbox/assets/identity/requests'
import type { RemittanceApplication } from '#Tillbox/assets/remittance/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { keepFile } from '#simulator/server/files'
import { book } from '#simulator/server/ledger'
import { daysAgo, HOUR } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { remittanceInfo, remittanceRule } from './identity'

/**
 * Simulates remittances. A new order takes its USDT from the balance. If the order is refused or refunded, the USDT are
 * returned.
 */

const status = { review: 0, paid: 1, received: 2, appealed: 3, appealAnswered: 4, refused: 5, refunded: 6 } as const

type Status = (typeof status)[keyof typeof status]

/** How long the user can appeal after a payment. Without an appeal, the payment then counts as received. */
const APPEAL_PERIOD_MS = 72 * HOUR

interface Remittance extends RemittanceOrder {
  applyStatus: Status
  withdrawAmount: string
  createAt: number
  updateAt: number
  /**
   * Set on payment. Until then, the daily run reads it as Infinity.
   */
  autoConfirmeTime?: number
  /** The receipts that prove the payment, as paths of pictures on this server. */
  proofs: string[]
  appealRecord?: AppealRecord
}

const receipt = (title: string, colour: string) =>
  keepFile(
    new File(
      [
        `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 360" font-family="Arial, sans-serif">
  <rect width="360" height="360" fill="${colour}"/><rect x="60" y="36" width="240" height="288" rx="14" fill="#fff"/>
  <circle cx="180" cy="96" r="28" fill="${colour}"/><path d="m167 96 9 9 18-19" fill="none" stroke="#fff" stroke-width="6"/>
  <text x="180" y="158" text-anchor="middle" font-size="20" font-weight="700">${title}</text>
  <path d="M88 190h184M88 220h120M88 250h150M88 280h90" stroke="#cbd5e1" stroke-width="8" stroke-linecap="round"/></svg>`,
      ],
      'receipt.svg',
      { type: 'image/svg+xml' },
    ),
    '',
  )

const transferReceipt = receipt('Transfer sent', '#0284c7')
const bankStatement = receipt('Bank statement', '#16a34a')

function accountOf(world: World, { accountType, collectionAccount }: RemittanceApplication) {
  const { remittanceUserBankCards: cards, alipayAccount } = remittanceInfo(world)
  const card = cards.find(({ bankCardId }) => bankCardId === collectionAccount)
  // Account type 0 is compared with the one bound Alipay account; other types need a bound card
  // with this id.
  const isBound = accountType === 0 ? collectionAccount === alipayAccount : card
  if (!isBound) refuse(100311, 'This account is not bound')
  return { accountType, collectionAccount, bankName: accountType === 0 ? undefined : card?.bankName }
}

/** Adds to the amount that the user has sent today. A negative amount lets the user send more today. */
function addToSentToday(world: World, amount: string) {
  // The sum is written into the rule object itself, because apply reads it from there before it
  // accepts an order.
  const rule = remittanceRule(world)
  rule.todayWithdraw = new BigNumber(rule.todayWithdraw ?? 0).plus(amount).toFixed()
}

function bookOrder(world: World, { id, withdrawAmount, createAt }: Remittance, way: 'out' | 'back', at?: number) {
  const amount = way === 'out' ? `-${withdrawAmount}` : withdrawAmount
  book(world, {
    coinType: 2,
    amount,
    businessType: way === 'out' ? 45 : 46,
    associationId: id,
    businessId: id,
    createAt: at,
  })
  // Only orders created today count towards today's sum. Refusing today's order of 80 gives the 80
  // back to the quota, but refunding yesterday's order leaves the sum alone, as does creating past
  // orders for the history.
  if (dayjs(createAt).isSame(dayjs(), 'day'))
    addToSentToday(world, way === 'out' ? withdrawAmount : `-${withdrawAmount}`)
}

/**
 * Books the order but doesn't add it to the list. The callers do that: apply for a new order, seed
 * for the history.
 */
function createOrder(world: World, application: RemittanceApplication, createAt = Date.now()): Remittance {
  const { exchangeRate = 0, feeRate = 0 } = remittanceRule(world)
  const amount = new BigNumber(application.withdrawAmount)
  // The rate and the estimate are stored with the order. For 100 USDT, a fee rate of 0.01 and an
  // exchange rate of 7.2, the estimate is 100 × 0.99 × 7.2 = 712.8. An account that isn't bound is
  // refused here, before any money is booked.
  const order: Remittance = {
    id: `RM73920418${nextId(world, 'remittance')}`,
    applyStatus: status.review,
    withdrawAmount: amount.toFixed(),
    exchangeRate,
    estimatedIntoAmount: amount.times(new BigNumber(1).minus(feeRate)).times(exchangeRate).decimalPlaces(2).toFixed(),
    ...accountOf(world, application),
    createAt,
    updateAt: createAt,
    proofs: [],
  }
  bookOrder(world, order, 'out', createAt)
  return order
}

/**
 * Makes its checks before it changes anything, so a refused application leaves no order, bill or
 * used quota behind.
 */
function apply(world: World, application: RemittanceApplication): string {
  const { limit = 0, dailyLimit = 0, todayWithdraw = 0 } = remittanceRule(world)
  const amount = new BigNumber(application.withdrawAmount)
  if (world.banned) refuse(100204, 'You can’t send remittances at the moment')
  if (remittanceInfo(world).authenticationInfo?.verifyStatus !== 1) refuse(100312, 'Your identity is not verified yet')
  // Written as a negation so that text that isn't a number is refused too: NaN is neither above
  // nor below 0.
  if (!amount.gt(0)) refuse(100101, 'Invalid amount')
  if (amount.lt(limit)) refuse(100313, `The smallest remittance is ${limit} USDT`)
  // Reaching the limit exactly is allowed: with a limit of 500 and 450 sent, 50 passes and 60
  // doesn't. If the rule has no daily limit, 0 applies and every amount is refused.
  if (amount.plus(todayWithdraw).gt(dailyLimit)) refuse(100314, 'This is more than your remaining quota for today')
  const order = createOrder(world, application)
  remittances(world).unshift(order)
  return order.id
}

function payOut(order: Remittance, at = Date.now()) {
  const isCard = order.accountType === 1
  Object.assign(order, {
    applyStatus: status.paid,
    updateAt: at,
    autoConfirmeTime: at + APPEAL_PERIOD_MS,
    proofs: isCard ? [transferReceipt, bankStatement] : [transferReceipt],
  })
}

function confirmReceipt(order: Remittance, at = Date.now()) {
  const { appealRecord: appealed } = order
  // When the user confirms that the money has arrived, this also closes an appeal that has not been answered.
  if (appealed && !appealed.feedbackResult) appealed.updateAt = at
  Object.assign(order, { applyStatus: status.received, updateAt: at })
}

/**
 * Ends an order as refused (5) or refunded (6) and returns the full withdrawAmount, without
 * keeping a fee.
 */
function refund(world: World, order: Remittance, end: 5 | 6, rejectReason: string, at?: number) {
  Object.assign(order, { applyStatus: end, rejectReason, updateAt: at ?? Date.now() })
  bookOrder(world, order, 'back', at)
}

/**
 * Leaves autoConfirmeTime as it is. The daily run no longer acts on it, because the status isn't
 * paid any more.
 */
function appeal(order: Remittance, { appealReason, description, image }: Omit<Appeal, 'recordId'>, at = Date.now()) {
  Object.assign(order, {
    applyStatus: status.appealed,
    updateAt: at,
    appealRecord: {
      appealReason: Number(appealReason),
      description,
      image: JSON.stringify(image),
      createAt: at,
      updateAt: at,
    },
  })
}

/**
 * Keeps the user's part of the record and adds the reply. The order stays open: the user can still
 * confirm it, and the operator can still refund it.
 */
function answerAppeal(order: Remittance, at = Date.now()) {
  Object.assign(order, {
    applyStatus: status.appealAnswered,
    updateAt: at,
    appealRecord: {
      ...order.appealRecord,
      feedbackResult: 'The bank had held the transfer back and has released it now. Please look at your account again.',
      feedbackImage: JSON.stringify([bankStatement]),
      updateAt: at,
    },
  })
}

/**
 * The states of the newest orders, one for each day, from yesterday backwards. Nearly all older orders were received.
 */
const lastWeek: Status[] = [
  status.review,
  status.paid,
  status.appealed,
  status.refused,
  status.appealAnswered,
  status.received,
  status.refunded,
]

/** Creates an order for the history. `index` 0 is the newest. */
function seedOrder(world: World, index: number): Remittance {
  const { remittanceUserBankCards: cards, alipayAccount } = remittanceInfo(world)
  // The first seven orders lie 1 to 7 days back. After that they are five days apart: index 7 is
  // 11 days old, index 8 is 16 and index 37 is 161.
  const days = index < lastWeek.length ? index + 1 : (index - lastWeek.length) * 5 + 11
  const createAt = daysAgo(days, `${9 + ((index * 5) % 12)}:${10 + ((index * 7) % 50)}`)
  // Cycles through the first three cards. Where there is no card at that place, the order goes to
  // the Alipay account.
  const card = cards[index % 3]
  const order = createOrder(
    world,
    {
      withdrawAmount: (30 + ((index * 47) % 90) + (index % 4) / 4).toFixed(2),
      accountType: card ? 1 : 0,
      collectionAccount: card?.bankCardId ?? alipayAccount ?? '',
    },
    createAt,
  )

  // The ?? matters because review is 0, which || would skip. Among the older orders, 11, 22 and 33
  // are refused.
  const end = lastWeek[index] ?? (index % 11 === 0 ? status.refused : status.received)
  if (end === status.review) return order
  if (end === status.refused) {
    refund(world, order, end, 'The name of the account’s owner is not the one in your passport', createAt + HOUR)
    return order
  }
  // Refused orders have left above, because they were never paid. The offsets follow the order of
  // events: payment after 1 hour, receipt after 3, appeal after 9, answer after 20 and refund
  // after 30.
  payOut(order, createAt + HOUR)
  if (end === status.received) confirmReceipt(order, createAt + 3 * HOUR)
  if (end === status.refunded) refund(world, order, end, 'The bank has returned the payment', createAt + 30 * HOUR)
  if (end === status.appealed || end === status.appealAnswered) {
    const description = 'Nothing has arrived on my account since.'
    appeal(order, { appealReason: '1', description, image: [bankStatement] }, createAt + 9 * HOUR)
  }
  if (end === status.appealAnswered) answerAppeal(order, createAt + 20 * HOUR)
  return order
}

/**
 * Creates the oldest order first, so that ids and bills follow the order of time, then reverses
 * the list to newest first.
 */
const seed = (world: World): Remittance[] =>
  world.user.isNew ? [] : Array.from({ length: 38 }, (_, index) => seedOrder(world, 37 - index)).reverse()

/** Newest first. */
const remittances = slice('remittances', seed)

const orderOf = (world: World, id: Id) =>
  remittances(world).find((order) => order.id === String(id)) ?? refuse(100404, 'There is no such remittance')

/** Returns an order as the pages expect it, with full addresses for pictures on this server. */
function withFullAddresses({ proofs, appealRecord, ...order }: Remittance, base: string): RemittanceOrder {
  // Matches the path together with its opening quote, because these texts are JSON lists. Pictures
  // with other addresses stay unchanged, and a missing text stays undefined.
  const inFull = (text: string | undefined) => text?.replaceAll('"/files/', `"${base}/files/`)
  return {
    ...order,
    proofImage: inFull(JSON.stringify(proofs)),
    ...(appealRecord && {
      appealRecord: {
        ...appealRecord,
        image: inFull(appealRecord.image),
        feedbackImage: inFull(appealRecord.feedbackImage),
      },
    }),
  }
}

function oldest(world: World, ...states: Status[]): Remittance {
  const waiting = remittances(world).filter(({ applyStatus }) => states.includes(applyStatus))
  // The list is newest first, so the last match is the oldest.
  return waiting[waiting.length - 1] ?? refuse(100404, 'No remittance waits for that')
}

const labelOf = ({ withdrawAmount, id }: Remittance) => `${withdrawAmount} USDT (${id})`

export default feature({
  endpoints: [
    endpoint<RemittanceApplication, string>('POST', '/remittance/apply', (world, { body }) => apply(world, body)),
    endpoint<PageQuery, PageResult<RemittanceOrder>>('POST', '/remittance/record', (world, { body, base }) => {
      const { list, ...page } = paged(remittances(world), body)
      return { ...page, list: list.map((order) => withFullAddresses(order, base)) }
    }),
    endpoint<{ id: Id }, RemittanceOrder>('POST', '/remittance/record/detail', (world, { body, base }) =>
      withFullAddresses(orderOf(world, body.id), base),
    ),
    endpoint<{ id: Id }>('POST', '/remittance/verify', (world, { body }) => {
      const order = orderOf(world, body.id)
      // The cast lets includes accept any status; without it, TypeScript allows only the three
      // listed values.
      const isOpen = ([status.paid, status.appealed, status.appealAnswered] as Status[]).includes(order.applyStatus)
      if (!isOpen) refuse(100315, 'This remittance can’t be confirmed')
      confirmReceipt(order)
    }),
    endpoint<Appeal>('POST', '/remittance/appeal', (world, { body }) => {
      const order = orderOf(world, body.recordId)
      // An appeal moves the order out of paid, so a second appeal is refused as well.
      if (order.applyStatus !== status.paid) refuse(100316, 'This remittance can’t be appealed')
      appeal(order, body)
    }),
  ],

  operator: {
    'Pay out the oldest remittance': (world) => {
      const order = oldest(world, status.review)
      payOut(order)
      return `${labelOf(order)} waits for the user’s confirmation`
    },
    'Refuse the oldest remittance': (world) => {
      const order = oldest(world, status.review)
      refund(world, order, status.refused, 'The bank does not accept payments to this account')
      return `${labelOf(order)} went back to the balance`
    },
    'Refund the oldest remittance that has not arrived': (world) => {
      const order = oldest(world, status.paid, status.appealed, status.appealAnswered)
      refund(world, order, status.refunded, 'The bank has returned the payment')
      return `${labelOf(order)} went back to the balance`
    },
    'Answer the oldest appeal': (world) => {
      const order = oldest(world, status.appealed)
      answerAppeal(order)
      return `${labelOf(order)} has an answer`
    },
  },

  /** Confirms paid orders for which the time to appeal has ended. */
  daily: (world) => {
    for (const order of remittances(world)) {
      const { applyStatus, autoConfirmeTime = Infinity } = order
      // Dates the receipt at the deadline, not at the time of this run. Appealed orders wait for
      // the user or the operator instead.
      if (applyStatus === status.paid && autoConfirmeTime <= Date.now()) confirmReceipt(order, autoConfirmeTime)
    }
  },
})
