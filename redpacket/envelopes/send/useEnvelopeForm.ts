import { computed, reactive, ref, shallowRef, watch } from 'vue'
import {
  isTold,
  listOf,
  readStored,
  resultOf,
  toast,
  useAction,
  useRecord,
  useShell,
  type Attempt,
  type GroupRow,
  type Id,
} from '#common'
import { formatCoin } from '#shell/coins'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { getCoinList } from '#shell/requests'
import { useBalance, useOfferedCoin } from '#shell/useCoins'
import { restored } from '../amounts'
import { ClaimConditionType, isOneOf, MsgType, RedPacketType } from '../codes'
import { notBanned } from '../guards'
import {
  getClaimLimit,
  getRedPacketRule,
  redPacketClaimConditions,
  redPacketFeeRateNew,
  type CityRow,
  type ClaimDuration,
  type PostRedPacketDraft,
  type RedPacketDraft,
} from '../requests'
import { draftOf, durationOf, hasFee, isCrowd, Kind, problemOf, type Chat, type Entries, type Payment } from './draft'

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

function useTokens(chat: Chat, startCode: number, forgetAmount: () => void) {
  const main = useMainStore()

  const offered = useRecord(async () => {
    if (chat.type === MsgType.group) {
      return listOf(await resultOf(getCoinList({ belongId: chat.toUid, functionName: 'redPacketGroup' }))).map(
        formatCoin,
      )
    }
    await main.requireCoins()
    if (chat.type === MsgType.private) return main.redPackCoinList
    if (chat.type === MsgType.post) return main.redPacketArticleCoinList
    return chat.type === MsgType.meeting ? main.redPacketConferenceConlist : main.redPacketGroupCoinList
  })
  void offered.reload()

  const code = ref<Id>(startCode)
  const coins = computed(() => offered.record.value ?? [])
  const coin = useOfferedCoin(() => coins.value, code, forgetAmount)
  // Asked for beside the tokens, most of which hold the one that the form begins with.
  const funds = useBalance(() => Number(coin.value?.coinType ?? code.value))

  return { offered, coins, code, coin, funds }
}

/** What a claimer of a post's envelope has to do, and for how long. */
function useCondition(kept: Partial<PostRedPacketDraft>) {
  const options = useRecord(redPacketClaimConditions)
  void options.reload()

  const condition = shallowRef<Condition>({
    type: Number(kept.claimConditionType) || ClaimConditionType.anyone,
    target: kept.claimConditionValue,
  })
  const limits = useRecord(() => getClaimLimit(condition.value.type))
  const durations = computed(() =>
    listOf(limits.record.value?.limitDuration).map((hours, id): ClaimDuration => ({ ...durationOf(hours), id })),
  )
  const picked = shallowRef(kept.claimConditionDuration)

  watch(condition, () => {
    picked.value = undefined
    void limits.restart()
  })

  return {
    options,
    condition,
    durations,
    limits,
    duration: computed<ClaimDuration | null>({
      get: () => picked.value ?? durations.value[0] ?? null,
      set: (one) => (picked.value = one),
    }),
  }
}

/** The send form. `keptText` is the draft of a post that the host hands back. */
export function useEnvelopeForm(keptText: string) {
  const { texts } = useShell()
  const chat: Chat = {
    type: Number(readStored('msgType')),
    toUid: readStored('toUid'),
    toAddress: readStored('toAddress'),
    conferenceId: readStored('conferenceId'),
    memberCount: readStored('memberCount'),
  }
  const kept = readDraft(keptText)
  const wasNormal = isOneOf(kept.redPacketType, RedPacketType.postNormal)
  const entries = reactive<Entries>({
    kind: wasNormal ? Kind.normal : Kind.lucky,
    amount: restored(wasNormal ? kept.sendUnitAmount : kept.amount, 2),
    count: restored(kept.sendCount, 0),
    blessing: String(kept.blessing ?? ''),
    shieldMsg: true,
  })
  watch(
    () => entries.kind,
    () => Object.assign(entries, { amount: '', count: '' }),
  )

  const rule = useRecord(getRedPacketRule)
  void rule.reload()
  const empty = () => void (entries.amount = '')
  const tokens = useTokens(chat, Number(kept.coinType) || 1, empty)
  const claiming = useCondition(kept)

  const kinds = computed(() => [
    { value: Kind.lucky, text: t('redEnvelope.BSQHB') },
    { value: Kind.normal, text: t('redEnvelope.PUHB') },
    ...(chat.type === MsgType.group ? [{ value: Kind.exclusive, text: t('redEnvelope.ZSHB') }] : []),
  ])

  async function pickReceiver() {
    const member = await host.ask('getUserByGroup', chat.toUid)
    if (member?.uid) entries.receiver = member
  }

  const payment = shallowRef<Payment>()
  const isPaying = ref(false)

  /** A rate that the server hasn't told is not 0: the sheet would show less than is charged. */
  async function feeRateOf({ redPacketType, coinType }: RedPacketDraft, { wait }: Attempt) {
    const rate = await wait(redPacketFeeRateNew({ redPacketType, coinType }))
    if (isTold(rate)) return rate
    toast(texts.value.refused)
  }

  const { busy, run: send } = useAction({
    take() {
      const { type, target } = claiming.condition.value
      return {
        entries: { ...entries },
        coin: tokens.coin.value,
        claim: {
          claimConditionType: type,
          claimConditionDuration: claiming.duration.value,
          claimConditionValue: target,
        },
      }
    },
    guards: [
      notBanned,
      ({ order }) => Boolean(order.coin) || toast(t('redEnvelope.XZDB')),
      // The server judges by a balance that can't be had.
      async (attempt) => (await tokens.funds.isKnown(attempt), true),
      ({ order }) => {
        const problem = problemOf(chat, order.entries, rule.record.value ?? {}, tokens.funds.record.value?.balance)
        return !problem || toast(t(...problem))
      },
    ],
    async done(_nothing, attempt) {
      const { entries: given, coin, claim } = attempt.order
      if (!coin) return
      const draft = draftOf(chat, given, coin.coinType, t('redEnvelope.GXFZ'))
      if (chat.type === MsgType.post) {
        const coinData = { ...coin, userBalanceInfoVo: tokens.funds.record.value ?? coin.userBalanceInfoVo }
        return host.tell('setRedPacket', { ...draft, ...claim, coinData } satisfies PostRedPacketDraft)
      }
      const feeRate = hasFee(chat, given) ? await feeRateOf(draft, attempt) : 0
      if (feeRate === undefined) return
      payment.value = {
        draft,
        coin,
        feeRate,
        kindTitle: isCrowd(chat) ? kinds.value.find(({ value }) => value === given.kind)?.text : undefined,
        receiver: given.kind === Kind.exclusive ? given.receiver : undefined,
      }
      isPaying.value = true
    },
  })

  return {
    chat,
    entries,
    kinds,
    expiryHours: computed(() => rule.record.value?.expiredTime || 24),
    ...tokens,
    ...claiming,
    reload: () => [tokens.offered, rule, claiming.options].forEach((one) => void one.reload()),
    pickReceiver,
    busy,
    send,
    payment,
    isPaying,
    /** Only what was to be paid. */
    empty,
    clear: () => Object.assign(entries, { amount: '', count: '', blessing: '' }),
  }
}
