/*
 * Holds the state of the form that creates a game room and decides whether its entries may go on
 * to payment. The entries start from the stored draft, while four records load the tokens, the
 * room rules, the envelope rule and the share group. Watchers fill in the number of rounds and
 * clear errors that an edit has made outdated. Submitting takes a copy of the entries and checks
 * it; `done` then keeps that copy in `draft` and sets `isPaying`, without creating the room
 * itself.
 */
import { computed, reactive, ref, shallowRef, toRef, watch } from 'vue'
import { listOf, readStored, recordOf, resultOf, toast, useAction, useRecord } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { useBalance, useOfferedCoin } from '#shell/useCoins'
import { notBanned } from '../../envelopes/guards'
import { gameRoomShareGroup, getRedPacketRule } from '../../envelopes/requests'
import { depositOf } from '../amounts'
import { GameRuleType } from '../codes'
import { gameRoomGameRule, gameRoomRule, type RoomDraft } from '../requests'
import { isShareTooSmall, leastAmountOf, problemOf, restoreDraft } from './draft'

async function loadRules() {
  // If one of these requests rejects, the whole load rejects.
  const [, firstRounds, rule] = await Promise.all([
    resultOf(gameRoomGameRule({ ruleType: GameRuleType.play })),
    resultOf(gameRoomGameRule({ ruleType: GameRuleType.firstRound })),
    recordOf(gameRoomRule({})),
  ])
  // A missing rule has to fail the load, because `submit` can take nothing without one.
  if (!rule) throw new Error('The server has sent no rule')
  return { firstRounds: listOf(firstRounds), rule }
}

/** The entries, rules and checks of the form that creates a game room. */
export function useRoomForm() {
  const main = useMainStore()
  const entries = reactive(restoreDraft(readStored('jieLong')))

  const tokens = useRecord(async () => {
    await main.requireCoins()
    return main.redPacketGameCoinList
  })
  const rules = useRecord(loadRules)
  const envelopeRule = useRecord(getRedPacketRule)
  const shareGroup = useRecord(gameRoomShareGroup)
  // Skips records that have a value or are loading, so it can be called again to retry just the
  // failed ones.
  function loadMissing() {
    for (const one of [tokens, rules, envelopeRule, shareGroup])
      if (!one.record.value && !one.loading.value) void one.reload()
  }
  loadMissing()

  const rule = computed(() => rules.record.value?.rule)
  // Fills the number only while it is 0. A restored 5 stays 5 even if `minRound` is 3; an empty
  // form gets 3, or 1 if the rule names no minimum.
  watch(rule, (now) => (entries.gameRound ||= Number(now?.minRound) || 1))

  const coins = computed(() => tokens.record.value ?? [])
  const coin = useOfferedCoin(
    () => coins.value,
    toRef(entries, 'coinType'),
    () => (entries.roundAmount = ''),
  )
  // Loads the balance in parallel with the tokens.
  const funds = useBalance(() => Number(coin.value?.coinType ?? entries.coinType))

  const playersError = ref('')
  const isBelowLeast = ref(false)
  const isAverageLow = ref(false)
  // Uses 0.1 until the envelope rule supplies a minimum, so the check works even if that record
  // fails to load.
  const leastShare = computed(() => envelopeRule.record.value?.avgClaimAmount ?? 0.1)
  const checkAverage = () => void (isAverageLow.value = isShareTooSmall(entries, leastShare.value))

  // A share of 0.15 passes against 0.1 but not against a loaded minimum of 0.2, so the check runs
  // again.
  watch(leastShare, checkAverage)
  // The least amount depends on the token's symbol, so the finding for the previous token no
  // longer holds.
  watch(coin, () => (isBelowLeast.value = false))
  watch(
    () => entries.joinCountFull,
    () => (playersError.value = ''),
  )
  watch(
    () => entries.roundAmount,
    () => (isBelowLeast.value = isAverageLow.value = false),
  )

  // Only one error fits under the field: a share that is too small comes before an amount below
  // the round's minimum.
  const amountError = computed(() => {
    if (isAverageLow.value) return t('handOutJieLong.MGBJ', { data: leastShare.value })
    const symbol = coin.value?.title ?? ''
    return isBelowLeast.value
      ? t('handOutJieLong.MLHBZDJE', { num: leastAmountOf(rule.value, symbol) ?? '', coin: symbol })
      : ''
  })

  const draft = shallowRef<RoomDraft>()
  const isPaying = ref(false)

  // The order is a copy, so later edits don't change what is paid for. A blessing of only spaces
  // becomes the default text.
  const { busy, run: submit } = useAction({
    // Without the rule, nothing can be submitted yet, since the number of rounds may still be missing.
    take: () =>
      rule.value && {
        ...entries,
        coinType: coin.value?.coinType ?? entries.coinType,
        roomBlessing: entries.roomBlessing.trim() ? entries.roomBlessing : t('redEnvelope.GXFZ'),
      },
    needs: [rules, tokens],
    guards: [
      notBanned,
      ({ order }) => {
        if (!coin.value) return toast(t('handOutJieLong.XZDB'))
        const problem = problemOf(order, rule.value ?? {}, coin.value.title)
        const message = problem?.message ? t(problem.message) : ''
        if (message) toast(message)
        if (problem?.mark === 'players') playersError.value = message
        // This problem has no message and so no toast; `amountError` shows it under the field.
        isBelowLeast.value = problem?.mark === 'amount'
        return !problem
      },
      funds.covers(depositOf, () => t('handOutJieLong.YEBZ')),
      () => {
        checkAverage()
        return !isAverageLow.value
      },
    ],
    done(_nothing, { order }) {
      draft.value = order
      isPaying.value = true
    },
  })

  // `loading` and `failed` leave out the envelope rule and the share group, so the form is usable
  // without them.
  return {
    entries,
    rule,
    firstRounds: computed(() => rules.record.value?.firstRounds ?? []),
    shareGroup: shareGroup.record,
    loading: computed(() => rules.loading.value || tokens.loading.value),
    failed: computed(() => rules.failed.value || tokens.failed.value),
    loadMissing,
    coins,
    coin,
    funds,
    playersError,
    amountError,
    checkAverage,
    busy,
    submit,
    draft,
    isPaying,
  }
}
