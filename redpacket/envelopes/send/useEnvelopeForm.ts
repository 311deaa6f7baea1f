import { computed, reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { useRoute } from 'vue-router'
import { followPayments, listOf, pageArg, resultOf, toast, useAction, useRecord, type GroupRow, type Id } from '#common'
import { formatCoin } from '#shell/coins'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { getCoinList } from '#shell/requests'
import { useBalance, useOfferedCoin } from '#shell/useCoins'
import { restoreNumber } from '../amounts'
import { ClaimConditionType, isOneOf, MsgType, RedPacketType } from '../codes'
import { notBanned } from '../guards'
import {
  getClaimLimit,
  getRedPacketRule,
  redPacketClaimConditions,
  type CityRow,
  type ClaimDuration,
  type PostRedPacketDraft,
} from '../requests'
import {
  draftOf,
  durationOf,
  hasFee,
  isAddressed,
  isGroupOrMeeting,
  Kind,
  problemOf,
  totalOf,
  type Chat,
  type Entries,
  type Payment,
} from './draft'

export interface Condition {
  type: number
  /** The City to follow or the group to join. */
  target?: CityRow | GroupRow
}

function readDraft(text: string): Partial<PostRedPacketDraft> {
  try {
    return { ...JSON.parse(text) }
  } catch {
    return {}
  }
}

/** The chat that the envelope is sent to. If the host answers slowly, this changes after the page has shown. */
const useChat = () =>
  computed<Chat>(() => ({
    type: Number(pageArg('msgType')),
    toUid: pageArg('toUid'),
    toAddress: pageArg('toAddress'),
    conferenceId: pageArg('conferenceId'),
    memberCount: pageArg('memberCount'),
  }))

function useTokens(chat: Ref<Chat>, clearAmount: () => void) {
  const main = useMainStore()

  const offered = useRecord(async () => {
    const { type, toUid } = chat.value
    if (type === MsgType.group) {
      return listOf(await resultOf(getCoinList({ belongId: toUid, functionName: 'redPacketGroup' }))).map(formatCoin)
    }
    await main.requireCoins()
    if (type === MsgType.private) return main.redPackCoinList
    if (type === MsgType.post) return main.redPacketArticleCoinList
    return type === MsgType.meeting ? main.redPacketConferenceConlist : main.redPacketGroupCoinList
  })
  watch(() => [chat.value.type, chat.value.toUid].join(), offered.restart, { immediate: true })

  const code = ref<Id>(1)
  const coins = computed(() => offered.record.value ?? [])
  const coin = useOfferedCoin(() => coins.value, code, clearAmount)
  // Loads the balance in parallel with the tokens. It is rarely loaded in vain, since most lists contain the preset
  // token.
  const funds = useBalance(() => Number(coin.value?.coinType ?? code.value))

  return { offered, coins, code, coin, funds }
}

/** The claim condition of a post's envelope, and how long it has to be kept. */
function useCondition() {
  const options = useRecord(redPacketClaimConditions)
  void options.reload()

  const condition = shallowRef<Condition>({ type: ClaimConditionType.anyone })
  /** The durations to choose from. Empty if the server offers none. */
  const durations = useRecord(async () => {
    const limit = await resultOf(getClaimLimit(condition.value.type))
    return limit && listOf(limit.limitDuration).map((hours, id): ClaimDuration => ({ ...durationOf(hours), id }))
  })
  const picked = shallowRef<ClaimDuration | null>()
  const duration = computed<ClaimDuration | null>({
    get: () => picked.value ?? durations.record.value?.[0] ?? null,
    set: (one) => (picked.value = one),
  })
  const hasDuration = () =>
    condition.value.type === ClaimConditionType.anyone || Boolean(duration.value ?? durations.record.value)

  /** Sets the condition, and loads the durations that can be chosen for it. */
  function pickCondition(one: Condition) {
    condition.value = one
    picked.value = undefined
    void durations.restart()
  }

  return {
    options,
    condition,
    pickCondition,
    durations,
    duration,
    /** For the `needs` of an action: loads the durations, unless one is chosen already or the condition needs none. */
    requiredDuration: { ensure: async () => hasDuration() || durations.ensure() },
    hasDuration,
  }
}

/** The entries and checks of the form for a new envelope. */
export function useEnvelopeForm() {
  const chat = useChat()
  const entries = reactive<Entries>({ kind: Kind.lucky, amount: '', count: '', blessing: '', shieldMsg: true })
  watch(
    () => entries.kind,
    () => Object.assign(entries, { amount: '', count: '' }),
    { flush: 'sync' },
  )

  const rule = useRecord(getRedPacketRule)
  void rule.reload()
  followPayments(rule)
  const empty = () => void (entries.amount = '')
  const tokens = useTokens(chat, empty)
  const claiming = useCondition()

  let hasPickedCoin = false
  function pickCoin(code: Id | undefined) {
    if (code === undefined) return
    hasPickedCoin = true
    tokens.code.value = code
  }

  /**
   * Fills the form with the draft that the host has sent for a post. Keeps what the user has already entered. If the
   * user has typed an amount or chosen a token, the draft's kind, amount and token are all ignored, since they belong
   * together.
   */
  function fill(draft: Partial<PostRedPacketDraft>) {
    if (!entries.amount && !hasPickedCoin) {
      const isNormal = isOneOf(draft.redPacketType, RedPacketType.postNormal)
      entries.kind = isNormal ? Kind.normal : Kind.lucky
      entries.amount = restoreNumber(isNormal ? draft.sendUnitAmount : draft.amount, 2)
      tokens.code.value = Number(draft.coinType) || 1
    }
    entries.count = restoreNumber(draft.sendCount, 0)
    entries.blessing ||= String(draft.blessing ?? '')
    claiming.condition.value = {
      type: Number(draft.claimConditionType) || ClaimConditionType.anyone,
      target: draft.claimConditionValue,
    }
    claiming.duration.value = draft.claimConditionDuration ?? null
  }
  // The draft may arrive when the form already shows. Until then, the form offers no choice of kind, count or
  // condition, so the draft can't replace what the user has chosen there.
  const route = useRoute()
  watch(
    () => route.query.data,
    (text) => text && fill(readDraft(String(text))),
    { immediate: true },
  )

  const kinds = computed(() => [
    { value: Kind.lucky, text: t('redEnvelope.BSQHB') },
    { value: Kind.normal, text: t('redEnvelope.PUHB') },
    ...(chat.value.type === MsgType.group ? [{ value: Kind.exclusive, text: t('redEnvelope.ZSHB') }] : []),
  ])

  async function pickReceiver() {
    const member = await host.ask('getUserByGroup', chat.value.toUid)
    if (member?.uid) entries.receiver = member
  }

  const payment = shallowRef<Payment>()
  const isPaying = ref(false)

  const { busy, run: send } = useAction({
    take() {
      if (!claiming.hasDuration()) return undefined
      const { type, target } = claiming.condition.value
      return {
        chat: chat.value,
        entries: { ...entries },
        coinType: tokens.coin.value?.coinType,
        claim: {
          claimConditionType: type,
          claimConditionDuration: claiming.duration.value,
          claimConditionValue: target,
        },
        terms: { coin: tokens.coin.value },
      }
    },
    needs: [claiming.requiredDuration],
    guards: [
      notBanned,
      ({ order }) => Boolean(order.coinType) || toast(t('redEnvelope.XZDB')),
      ({ order }) => {
        const problem = problemOf(order.chat, order.entries, rule.record.value ?? {})
        return !problem || toast(t(...problem))
      },
      tokens.funds.covers(
        ({ entries: given }) => totalOf(given),
        () => t('redEnvelope.YEBZ'),
      ),
    ],
    done(_nothing, { order }) {
      const { chat: to, entries: given, claim } = order
      const { coin } = order.terms
      if (!coin) return
      const draft = draftOf(to, given, coin.coinType, t('redEnvelope.GXFZ'))
      if (to.type === MsgType.post) {
        const { userBalanceInfoVo } = coin
        const coinData = {
          ...coin,
          userBalanceInfoVo: userBalanceInfoVo && { ...userBalanceInfoVo, ...tokens.funds.record.value },
        }
        return host.tell('setRedPacket', { ...draft, ...claim, coinData } satisfies PostRedPacketDraft)
      }
      payment.value = {
        draft,
        coin,
        hasFee: hasFee(to, given),
        kindTitle: isGroupOrMeeting(to) ? kinds.value.find(({ value }) => value === given.kind)?.text : undefined,
        receiver: given.kind === Kind.exclusive ? given.receiver : undefined,
      }
      isPaying.value = true
    },
  })

  return {
    chat,
    isAddressed: computed(() => isAddressed(chat.value)),
    entries,
    kinds,
    expiryHours: computed(() => rule.record.value?.expiredTime || 24),
    ...tokens,
    ...claiming,
    reload: () => [tokens.offered, rule, claiming.options].forEach((one) => void one.reload()),
    pickReceiver,
    pickCoin,
    busy,
    send,
    payment,
    isPaying,
    /** Clears only the amount, while `clear` also clears the count and the message. */
    empty,
    clear: () => Object.assign(entries, { amount: '', count: '', blessing: '' }),
  }
}
