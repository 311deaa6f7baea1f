/*
 * Answers the requests for envelopes and runs the panel buttons that act for other people. Each
 * world has one state with the list of envelopes, the id of the current one and the draft of a
 * post. Sending checks the draft in `create`, then makes the envelope, books the payment, adds it
 * to the list and selects it. Lookups by id and the record lists go through `envelopesOf`, which
 * settles first. An envelope of a post takes a detour: the host stores its draft, and
 * `publishPost` later sends it.
 */
import BigNumber from 'bignumber.js'
import type { Id, PageResult } from '#common/server/records'
import {
  ClaimConditionType as Need,
  ClaimStatus,
  isLucky,
  isOneOf,
  MsgType,
  RedPacketType as Type,
  ReplyCode,
} from '#redpacket/envelopes/codes'
import type * as Api from '#redpacket/envelopes/requests'
import { envelopeCard } from '#simulator/cards'
import { groups } from '#simulator/people'
import { postToChat } from '#simulator/server/chat'
import { coinOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { slice, type World } from '#simulator/server/world'
import {
  claimOf,
  claimShare,
  feeRateOf,
  isOpen,
  luckiestOf,
  makeEnvelope,
  payFor,
  returnShare,
  rule,
  settle,
  type Claim,
  type Condition,
  type Envelope,
  type EnvelopeDraft,
} from './envelopeBook'
import { blessings, others, otherUser, seedEnvelopes } from './envelopeSeeds'

/**
 * `currentId` has to name an entry of `all`, or the buttons that need a current envelope are
 * refused.
 */
const stateOf = slice('envelopes', (world) => ({
  all: seedEnvelopes(world),
  /** The envelope that was sent or opened last. The buttons of the panel act on it. */
  currentId: '1001',
  /** The envelope of a post that the user is writing. The host keeps it until the post is published. */
  postDraft: undefined as Api.PostRedPacketDraft | undefined,
}))

/**
 * Settles the whole list on each read, so that callers work with settled envelopes. The result is
 * the array of the state itself and not a copy: callers must filter or map it before they sort, as
 * `received` and `sent` do.
 */
function envelopesOf(world: World) {
  const { all } = stateOf(world)
  for (const envelope of all) settle(world, envelope)
  return all
}

/**
 * Compares ids as strings, so a request may pass the id as a number. `refuse` ends the request,
 * which is why callers need no check for a missing envelope.
 */
export const envelopeOf = (world: World, id: Id): Envelope =>
  envelopesOf(world).find((one) => one.id === String(id)) ?? refuse(180010, 'There is no such envelope')

/** Sends an envelope. Pass `isPaid` if the caller books the money itself, as game rooms do with deposits. */
export function sendEnvelope(world: World, draft: EnvelopeDraft, { isPaid = false } = {}): Envelope {
  const state = stateOf(world)
  const envelope = makeEnvelope(world, draft)
  // The payment comes before the envelope enters the list. If it is refused, no unpaid envelope
  // can be found or claimed.
  if (!isPaid) payFor(world, envelope)
  state.all.push(envelope)
  return envelope
}

function sendAndSelect(world: World, draft: EnvelopeDraft) {
  const envelope = sendEnvelope(world, draft)
  stateOf(world).currentId = envelope.id
  return envelope
}

/**
 * Checks a draft completely before any money is booked, then sends it as the user. Both the chat
 * endpoint and `publishPost` use it; only the latter passes a condition. The count is checked
 * before the divisions below, so they cannot divide by zero.
 */
function create(world: World, draft: Api.RedPacketDraft, condition?: Condition): Envelope {
  // The fields may arrive as strings. Text that is no number turns into NaN, which the checks of
  // amount and count refuse.
  const [type, count, amount] = [Number(draft.redPacketType), Number(draft.sendCount), new BigNumber(draft.amount)]
  const { coinType, redPack } = coinOf(draft.coinType)
  const isSingle = isOneOf(type, Type.private, Type.exclusive)
  const most = type === Type.meetingLucky ? rule.conferenceMaxSendCount : rule.maxSendCount
  if (world.banned) refuse(180001, 'Your account may not send envelopes')
  if (!redPack) refuse(180002, 'This token is not offered for envelopes')
  // `!amount.gt(0)` refuses NaN as well as zero and negative amounts. An amount of 1.25 passes,
  // and 1.255 has too many decimals.
  if (!amount.gt(0) || Number(amount.decimalPlaces()) > 2) refuse(180003, 'Invalid amount')
  if (!Number.isInteger(count) || count < 1 || (isSingle && count > 1)) refuse(180004, 'Invalid number of shares')
  if (isSingle && !draft.toUserId) refuse(180005, 'The receiver is missing')
  if (isLucky(type) && count > most) refuse(180004, `At most ${most} shares`)
  // Only the average is checked here, since the shares of a lucky envelope differ: 3 for 4 shares
  // is compared as 0.75.
  if (isLucky(type) && amount.div(count).lt(rule.avgClaimAmount)) refuse(180003, 'The average share is too small')
  // In envelopes with equal shares, the total has to match the unit amount exactly. 15 for 3
  // shares needs a unit amount of 5. 10 for 3 shares fails with 3.33, because the quotient is
  // 3.333… with many more digits.
  if (!isLucky(type) && !isSingle && !amount.div(count).eq(draft.sendUnitAmount))
    refuse(180003, 'The shares do not add up')
  const { blessing, shieldMsg, toUserId: receiverId } = draft
  return sendAndSelect(world, {
    type,
    senderId: world.user.uid,
    coinType,
    amount: amount.toFixed(),
    count,
    blessing,
    shieldMsg,
    receiverId,
    condition,
  })
}

/**
 * 1 means that nobody has claimed, 2 that some shares are claimed, and 3 that the number of claims
 * has reached the number of shares.
 */
const statusOf = ({ claims, count }: Envelope) => (claims.length === count ? 3 : claims.length ? 2 : 1)

const claimRow = ({ id, coinType }: Envelope, claim: Claim): Api.RedPacketClaim => ({
  id: claim.id,
  redPacketId: id,
  claimAmount: claim.amount,
  claimStatus: claim.status,
  claimTime: claim.claimTime,
  coinType,
})

/**
 * Builds the answer from the view of the user: the `self` and `claim` fields come from the user's
 * own claim and are mostly undefined without one. `claimAllDuration` is set only when all shares
 * are claimed, and counts the seconds up to the last claim, rounded up: 53.2 becomes 54. The lucky
 * player is found by identity, so `luckiestOf` has to return an entry of `claims`. The members are
 * reversed in the new array from `map`, which leaves the claims of the envelope in order; the
 * duration relies on that order.
 */
function detailOf(world: World, envelope: Envelope): Api.RedPacketDetail {
  const { claims, condition } = envelope
  const own = claimOf(envelope, world.user.uid)
  const luckiest = luckiestOf(envelope)
  return {
    redPacketId: envelope.id,
    redPacketType: envelope.type,
    redPacketStatus: statusOf(envelope),
    redPacketExpired: envelope.isExpired,
    senderUserId: envelope.senderId,
    canClaimUserId: envelope.receiverId,
    blessing: envelope.blessing,
    coinType: envelope.coinType,
    amount: envelope.amount,
    sendCount: envelope.count,
    claimCount: claims.length,
    claimAllDuration:
      statusOf(envelope) === 3
        ? Math.ceil((claims[claims.length - 1].claimTime - envelope.createAt) / 1000)
        : undefined,
    shieldMsg: envelope.shieldMsg ?? false,
    selfAlreadyClaim: Boolean(own),
    selfClaimAmount: own?.amount,
    claimId: own?.id,
    claimStatus: own?.status,
    claimConditionType: condition?.type ?? 0,
    claimConditionValue: condition?.value,
    conditionValueName: condition?.name,
    claimConditionDuration: condition?.hours,
    claimMembers: claims
      .map((claim) => ({ ...claimRow(envelope, claim), userId: claim.userId, luckyPlayer: claim === luckiest }))
      .reverse(),
  }
}

/**
 * Pairs each claim of the user with its envelope, because the rows need fields of both. Envelopes
 * without such a claim yield an empty array, which `flatMap` drops.
 */
const ownClaims = (world: World) =>
  envelopesOf(world).flatMap((envelope) => {
    const claim = claimOf(envelope, world.user.uid)
    return claim ? [{ envelope, claim }] : []
  })

/**
 * `stamp` is a timestamp in the wanted year and not the number of the year: 2024 itself would
 * count as two seconds after the start of 1970. Both years are taken in the local time zone.
 */
const isInYear = (time: number, stamp: number) => new Date(time).getFullYear() === new Date(Number(stamp)).getFullYear()

/**
 * Goes by the time of the claim and not of the envelope. One created in late December and claimed
 * in January belongs to the new year.
 */
const received = (world: World, coinType: Id, year: number) =>
  ownClaims(world)
    .filter(({ envelope, claim }) => envelope.coinType === Number(coinType) && isInYear(claim.claimTime, year))
    .sort((a, b) => b.claim.claimTime - a.claim.claimTime)

/**
 * Goes by the time of creation, unlike `received`, and includes envelopes that nobody has claimed.
 */
const sent = (world: World, coinType: Id, year: number) =>
  envelopesOf(world)
    .filter(
      (one) => one.senderId === world.user.uid && one.coinType === Number(coinType) && isInYear(one.createAt, year),
    )
    .sort((a, b) => b.createAt - a.createAt)

const currentEnvelope = (world: World) => envelopeOf(world, stateOf(world).currentId)

/**
 * The length of the list picks the sender and the blessing, so repeated clicks vary both. For a
 * new user with the six seeded envelopes, the first click uses `otherUser(6)` and the first
 * blessing. The new envelope becomes the current one, ready for the other buttons.
 */
function sendFromSomebody(world: World, draft: Partial<EnvelopeDraft>) {
  const turn = stateOf(world).all.length
  const senderId = otherUser(turn % 8)
  const usual = {
    type: Type.lucky,
    senderId,
    coinType: 2,
    amount: '50',
    count: 5,
    blessing: blessings[turn % blessings.length],
  }
  return postEnvelope(world, sendAndSelect(world, { ...usual, ...draft }))
}

/**
 * A card gets a post as its context only if the envelope has a condition. The id of the envelope
 * then doubles as the id of the article.
 */
function postEnvelope(world: World, { id, senderId, blessing, condition }: Envelope) {
  const context = condition && { msgType: MsgType.post, articleId: id }
  postToChat(world, { from: senderId, ...envelopeCard(id, blessing, context) })
  return 'It is in the chat'
}

function publishPost(world: World) {
  const draft = stateOf(world).postDraft ?? refuse(180010, 'No post with an envelope is being written')
  const { claimConditionDuration: duration, claimConditionValue: target } = draft
  // A duration with a truthy `type` counts in days, any other in hours: a limit of 3 gives 72 or 3
  // hours. Without a duration the result is 0. The target is a group if it has a `groupName`,
  // otherwise a city.
  const envelope = create(world, draft, {
    type: Number(draft.claimConditionType),
    hours: Number(duration?.limit ?? 0) * (duration?.type ? 24 : 1),
    value: target?.id,
    name: target && ('groupName' in target ? target.groupName : target.cityName),
  })
  // The draft is cleared only after `create` has succeeded. If a check or the payment is refused,
  // the draft stays, and the user can publish again.
  stateOf(world).postDraft = undefined
  return postEnvelope(world, envelope)
}

const path = (rest: string) => `/social/redPacket/${rest}`

/**
 * The choice of durations in `getClaimLimit` depends on the numeric order of the condition codes:
 * those up to `joinGroup` offer 24, 72 or 168, higher ones 12, 24 or 72, and `anyone` none. A new
 * code has to be placed with that in mind.
 */
export default feature({
  endpoints: [
    endpoint<unknown, Api.RedPacketRule>('GET', path('getRedPacketRule'), () => rule),
    endpoint<{ redPacketType: Id }, number>('POST', path('feeRate/new'), (_world, { body }) =>
      Number(feeRateOf(Number(body.redPacketType))),
    ),
    endpoint<unknown, Api.ClaimConditionOption[]>('GET', path('claimConditions'), () =>
      Object.values(Need).map((conditionType) => ({ conditionType })),
    ),
    endpoint<unknown, Api.ClaimLimit>('GET', path('getClaimLimit/:id'), (_world, { id }) => ({
      limitDuration: isOneOf(id, Need.anyone) ? [] : Number(id) <= Need.joinGroup ? [24, 72, 168] : [12, 24, 72],
    })),
    endpoint<Api.RedPacketDraft>('POST', path('create'), (world, { body }) => {
      // Envelopes of posts reach `create` through `setRedPacket` and `publishPost` instead, which
      // supply the condition.
      if (isOneOf(body.redPacketType, Type.postLucky, Type.postNormal, Type.chain, Type.luckyBox))
        refuse(180006, 'This kind cannot be sent into a chat')
      const envelope = create(world, body)
      return { id: envelope.id, ...detailOf(world, envelope) }
    }),
    endpoint<{ redPacketId: Id }, Api.RedPacketDetail>('POST', path('detail'), (world, { body }) => {
      const envelope = envelopeOf(world, body.redPacketId)
      // Opening an envelope selects it for the panel, so the next button acts on what the user is
      // looking at.
      stateOf(world).currentId = envelope.id
      return detailOf(world, envelope)
    }),
    endpoint<{ redPacketId: Id }, boolean>('POST', path('claim'), (world, { body }) => {
      const envelope = envelopeOf(world, body.redPacketId)
      const { condition } = envelope
      // The condition is checked here and not by the button for other claimers, which calls
      // `claimShare` directly. Joining a group has its own reply code, so the client can tell this
      // case from other unmet conditions.
      if (condition && condition.type !== Need.anyone && !condition.isMet) {
        if (condition.type === Need.joinGroup) refuse(ReplyCode.notInGroup, 'Join the group chat first')
        refuse(180017, 'The condition is not met yet')
      }
      return Boolean(claimShare(world, envelope, world.user.uid))
    }),
    endpoint<unknown, Api.RedPacketClaimDetail>('GET', path('detail/claim/:id'), (world, { id }) => {
      // Searches only the claims of the user, so the id of somebody else's claim gets the same
      // refusal as an unknown one.
      const { envelope, claim } =
        ownClaims(world).find((one) => one.claim.id === id) ?? refuse(180010, 'There is no such claim')
      return {
        ...claimRow(envelope, claim),
        comeInTime: claim.comeInTime,
        comeBackTime: claim.comeBackTime,
        conditionType: envelope.condition?.type,
        conditionValueName: envelope.condition?.name,
        focusUserId: envelope.condition?.type === Need.followSender ? envelope.senderId : undefined,
      }
    }),
    endpoint<Api.RecordQuery, PageResult<Api.RedPacketClaim>>('POST', path('claimList'), (world, { body }) =>
      paged(
        received(world, body.coinType, body.year).map(({ envelope, claim }) => ({
          ...claimRow(envelope, claim),
          senderUserId: envelope.senderId,
          redPacketType: envelope.type,
        })),
        body,
      ),
    ),
    endpoint<Api.RecordQuery, PageResult<Api.SentRedPacket>>('POST', path('senderList'), (world, { body }) =>
      paged(
        sent(world, body.coinType, body.year).map(({ id, type, amount, coinType, createAt, claims, count }) => ({
          id,
          redPacketType: type,
          amount,
          coinType,
          createAt,
          claimCount: claims.length,
          sendCount: count,
        })),
        body,
      ),
    ),
    endpoint<Api.StatisticsQuery, Api.RedPacketStatistics>('POST', path('statistics/multi'), (world, { body }) => {
      // A truthy `statisticsType` asks for received envelopes, any other for sent ones. A claim
      // that is not credited adds 0 but still counts: credited claims of 5 and 2 and a waiting one
      // of 4 give a count of 3 and an amount of 7.
      const amounts = body.statisticsType
        ? received(world, body.coinType, body.yearDate).map(({ claim }) =>
            claim.status === ClaimStatus.credited ? claim.amount : 0,
          )
        : sent(world, body.coinType, body.yearDate).map(({ amount }) => amount)
      // The leading 0 gives `sum` an argument even if the year has no entries, so the amount is
      // then 0 and not NaN.
      return { allCount: amounts.length, allAmount: BigNumber.sum(0, ...amounts).toFixed() }
    }),
  ],

  chain: {
    // Replaces any earlier draft. `void` keeps the assigned value from becoming the result.
    setRedPacket: (world, draft) => void (stateOf(world).postDraft = draft as Api.PostRedPacketDraft),
    joinGroupChat(world, groupId) {
      // One join meets the condition of each envelope that asks for this group, including
      // envelopes that are not selected. The ids are compared as strings because either may be a
      // number.
      for (const { condition } of envelopesOf(world)) {
        if (condition?.type === Need.joinGroup && String(condition.value) === String(groupId)) condition.isMet = true
      }
    },
  },

  operator: {
    'Somebody sends a lucky envelope': (world) => sendFromSomebody(world, {}),
    'Somebody sends one only for me': (world) =>
      sendFromSomebody(world, { type: Type.exclusive, amount: '8.05', count: 1, receiverId: world.user.uid }),
    'Somebody posts one for a like': (world) =>
      sendFromSomebody(world, { type: Type.postLucky, condition: { type: Need.like, hours: 24 } }),
    'Somebody posts one for joining a group': (world) =>
      sendFromSomebody(world, {
        type: Type.postNormal,
        condition: { type: Need.joinGroup, hours: 12, value: groups[2].groupId, name: groups[2].groupName },
      }),
    'Publish my post with its envelope': publishPost,
    'Others claim this envelope': (world) => {
      // An envelope with a receiver can only be claimed by that person, so nothing happens if that
      // is the user. The user and earlier claimers are left out.
      const envelope = currentEnvelope(world)
      const waiting = envelope.receiverId ? [envelope.receiverId] : others(envelope.count + 1)
      const claimers = waiting.filter((userId) => userId !== world.user.uid && !claimOf(envelope, userId))
      // A click adds up to three claims, or a third of the shares if that is more: 5 shares allow
      // 3, and 20 allow 6, as `slice` drops the fraction. `isOpen` is asked before each claim,
      // since the one before may have taken the last share.
      for (const userId of claimers.slice(0, Math.max(3, envelope.count / 3))) {
        if (isOpen(envelope)) claimShare(world, envelope, userId)
      }
      return `${envelope.claims.length} of ${envelope.count} are claimed`
    },
    'I meet its condition': (world) => {
      const condition = currentEnvelope(world).condition ?? refuse(180017, 'This envelope has no condition')
      // Changes the condition in the envelope itself, so the next claim request passes the check.
      // It does not claim anything.
      condition.isMet = true
      return 'It can be claimed now'
    },
    'A claimer breaks its condition': (world) => {
      const envelope = currentEnvelope(world)
      // Only waiting claims can break a condition. The user's own goes first, so that the user
      // sees the effect; otherwise the oldest entry is taken.
      const waiting = envelope.claims.filter(({ status }) => status === ClaimStatus.waiting)
      const claim =
        waiting.find(({ userId }) => userId === world.user.uid) ??
        waiting[0] ??
        refuse(180017, 'No claim of this envelope is waiting')
      returnShare(world, envelope, claim)
      return claim.userId === world.user.uid ? 'My share has gone back' : 'Their share has gone back'
    },
  },

  daily: envelopesOf,
})
