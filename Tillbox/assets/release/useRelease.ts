import { computed, reactive, ref, watch } from 'vue'
import {
  amountOrDash,
  decimal,
  followPayments,
  isKnown,
  isPending,
  listOf,
  readStored,
  resultOf,
  setItem,
  toast,
  useAction,
  usePayment,
  useRecord,
  type Amount,
  type Attempt,
} from '#common'
import { createRecentChangesBy } from '#common/server/recentChanges'
import { t } from '#shell/i18n'
import { backedUp, confirmed, notBanned } from '../guards'
import { DEFAULT_CHAIN } from '../node/useNode'
import { brokenLimit, receivedOf } from '../withdraw/amounts'
import { canPayGas } from '../withdraw/gas'
import { limitText } from '../withdraw/limitText'
import { submitWithdraw, WDPledgeStatistic, withdrawRule, type ReleaseStatistics } from '../withdraw/requests'
import { tellLate, useSigning, WITHDRAWAL } from '../withdraw/useSigning'

const STORED_NAME = 'Vadav3Name'
const DEFAULT_NAME = 'VADAv3'

/** Recent claims. They are applied to the statistics, which may still contain the claimed amount for some seconds. */
const claims = createRecentChangesBy<ReleaseStatistics>('waitReceiveAmount')

/** The logic of the release page: the statistics, the terms of a claim, and the claim. */
export function useRelease() {
  const figures = useRecord(async () => claims.applyTo(await resultOf(WDPledgeStatistic({}))))
  const { record: statistics } = figures
  followPayments(figures)
  const claimable = computed(() => statistics.value?.waitReceiveAmount ?? undefined)
  /** The coin that claims are paid in. */
  const coinType = computed(() => statistics.value?.coinType || 18)

  const terms = useRecord(() =>
    withdrawRule({ coinType: statistics.value?.coinType || 1, amount: claimable.value || 0 }),
  )
  const rule = terms.record
  /** The name and the limits of the released coin. */
  const ruleV3Info = computed(() => listOf(rule.value?.toCoinConfigVOS).find(({ id }) => String(id) === '1'))
  const name = ref(readStored(STORED_NAME) || DEFAULT_NAME)
  watch(rule, (now) => now && setItem(STORED_NAME, (name.value = ruleV3Info.value?.toSymbolName || DEFAULT_NAME)))

  const starting = ref(true)
  void figures
    .reload()
    .then(terms.reload)
    .then(() => (starting.value = false))

  /** The confirmation sheet. It keeps the amount that the user has seen, even if newer statistics arrive. */
  const sheet = reactive({ visible: false, amount: 0 as Amount, coinType: 0 })
  const { busy: opening, run: open } = useAction({
    guards: [
      async ({ wait }) => decimal(claimable.value).gt(0) || (await wait(figures.reload())) || toast(t('SB')),
      () => isKnown(claimable.value) || toast(t('SB')),
      () => decimal(claimable.value).gt(0) || toast(t('暂无可领取数量')),
    ],
    done() {
      Object.assign(sheet, { visible: true, amount: claimable.value, coinType: coinType.value })
      void terms.restart()
    },
  })
  const received = computed(() => rule.value && receivedOf(sheet.amount, rule.value))

  function isWithinLimits({ order }: Attempt<{ amount: Amount }>) {
    const coin = ruleV3Info.value
    const broken = coin && brokenLimit(order.amount, coin)
    return !broken || toast(limitText(broken, coin, coin.toSymbolName ?? ''))
  }

  const { success, handOver } = useSigning()
  const { busy: claiming, run: claim } = usePayment({
    name: WITHDRAWAL,
    take: () => ({ amount: sheet.amount, coinType: sheet.coinType, terms: { gets: received.value } }),
    needs: [terms],
    guards: [
      notBanned,
      backedUp,
      isWithinLimits,
      (attempt) => canPayGas(rule.value?.chainId || DEFAULT_CHAIN, attempt),
    ],
    confirm: confirmed,
    send: ({ amount, coinType }) => submitWithdraw({ amount, coinType }),
    // The amount stays unknown until the server has sent a new one, so that it isn't offered twice.
    empty: () => (statistics.value = { ...statistics.value, waitReceiveAmount: undefined }),
    booked: (_result, { amount }) => claims.note({ waitReceiveAmount: amount }, { waitReceiveAmount: 0 }),
    tellLate: (result, order) => tellLate(result, order.coinType),
    done(result = {}, { order }) {
      const coin = { coinSymbol: ruleV3Info.value?.toSymbolName, coinSymbolUrl: statistics.value?.logo }
      return handOver(result, `${amountOrDash(order.terms.gets)} ${name.value}`, { ...coin, coinType: order.coinType })
    },
  })

  return {
    statistics,
    loadStatistics: figures.reload,
    coinType,
    name,
    starting,
    sheet,
    fee: computed(() => (isPending(terms) ? undefined : amountOrDash(rule.value && (rule.value.feeAmount ?? 0)))),
    received: computed(() => (isPending(terms) ? undefined : amountOrDash(received.value))),
    opening,
    open,
    claiming,
    claim,
    success,
  }
}
