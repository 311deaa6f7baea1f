/*
 * Collects a token's facts and files the application. The lookup on the chain starts at once, and
 * its answer fills empty fields. `submit` then passes its guards in order, from the search for an
 * earlier application to the user's confirmation, before anything is sent. If the outcome of a
 * request stays unknown, `isUnanswered` makes the next attempt search first.
 */
import { computed, reactive, ref, watch, type Ref } from 'vue'
import { askUser, isTyping, toast, useAction, useRecord, useShell, type Attempt, type Id } from '#common'
import { t } from '#shell/i18n'
import { required, useRules } from '../../parts/useRules'
import {
  coinApply,
  coinApplyDetailBy,
  coinApplyIntroLength,
  type ChainContract,
  type CoinSubmission,
  type TokenFacts,
} from '../requests'
import { findToken, isAlphanumeric, isComplete, isOfficialLink, isWholeNumber, supplyOf } from '../rules'

const DEFAULT_INTRO_LIMIT = 100

/**
 * The state and the actions of the third step of a token application: data from the token's chain, the user's input, and
 * sending both.
 */
export function useTokenFacts(
  cityId: Id,
  chainInfo: ChainContract,
  isSending: Ref<boolean | undefined>,
  onFiled: (id?: Id) => void,
) {
  const { texts } = useShell()
  const { record: info, loading, reload: getTokenInoOnChain } = useRecord(() => findToken(chainInfo))
  const limit = useRecord(coinApplyIntroLength)
  void getTokenInoOnChain()
  void limit.reload()

  const facts = reactive<TokenFacts>({
    logo: '',
    symbol: '',
    issuanceVolume: '',
    circulatingSupply: '',
    webLink: '',
    circulation: 1,
    information: '',
  })
  const uploading = ref(false)
  // Falls back to 100 while the limit is loading, if it fails to load, and if it is 0.
  const introLimit = computed(() => Number(limit.record.value) || DEFAULT_INTRO_LIMIT)

  // `||=` fills only empty fields, so a repeated lookup doesn't overwrite what the user has
  // entered.
  watch(info, (token) => {
    if (!token || isTyping()) return
    facts.symbol ||= token.coin_symbol ?? ''
    facts.issuanceVolume ||= supplyOf(token)
  })

  // Passed as a function, so that each check reads the current values.
  const rules = useRules(() => ({
    symbol: [facts.symbol, (text) => !isAlphanumeric(text) && '代币缩写仅支持数字和字母'],
    issuanceVolume: [facts.issuanceVolume, (text) => !isWholeNumber(text) && '发行总量有误'],
    circulatingSupply: [facts.circulatingSupply, (text) => !isWholeNumber(text) && '流通总量有误'],
    webLink: [facts.webLink, (text) => !isOfficialLink(text) && '官方链接有误'],
    information: [facts.information, required('请输入代币简介')],
  }))

  // The first lookup may have failed, so each attempt to submit repeats it while the name or the
  // decimals are missing.
  async function hasChainFacts() {
    if (!isComplete(info.value)) await getTokenInoOnChain()
    return isComplete(info.value) || toast(texts.value.offline)
  }

  // `information` has to follow the spread, or the untrimmed text would replace the trimmed one.
  const submission = () => ({
    cityId,
    chainId: chainInfo.chainId,
    tokenAddress: chainInfo.contract,
    currency: info.value?.coin_name ?? '',
    deliver: info.value?.coin_decimal ?? '',
    ...facts,
    information: facts.information.trim(),
  })

  function send(application: CoinSubmission) {
    isSending.value = true
    // Resets the flag after a failure, too; otherwise the caller would go on seeing a request in
    // flight.
    return coinApply(application).finally(() => (isSending.value = false))
  }

  let isUnanswered = false

  /**
   * The server may have stored an earlier attempt whose reply was lost. If so, the wizard continues with that application
   * instead of sending a second one.
   */
  async function isNotFiled({ wait }: Attempt) {
    // Spares the usual first attempt an extra request.
    if (!isUnanswered) return true
    const pending = await wait(coinApplyDetailBy(chainInfo.contract))
    // An application for another City doesn't count. Ids may be numbers or strings, hence the
    // comparison as text: 7 equals "7". If the application is ours, `onFiled` returns nothing, and
    // this falsy result ends the attempt.
    return !pending?.userAddress || String(pending.cityId) !== String(cityId) || onFiled(pending.id)
  }

  const { busy, run: submit } = useAction({
    take: () => ({ facts, terms: { application: submission() } }),
    guards: [
      isNotFiled,
      hasChainFacts,
      () => Boolean(facts.logo) || toast(uploading.value ? texts.value.uploading : t('请上传代币Logo')),
      () => rules.checkAll(),
      () => askUser({ title: t('提示'), message: t('请确认提交的信息是否正确'), no: t('再检查一遍'), yes: t('提交') }),
    ],
    send: ({ terms }) => send(terms.application),
    booked: onFiled,
    // Stays set from then on, so every later attempt searches before it sends.
    unknown: () => (isUnanswered = true),
  })

  return { info, loading, facts, uploading, introLimit, rules, busy, submit }
}
