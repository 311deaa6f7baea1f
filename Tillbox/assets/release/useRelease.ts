import { computed, reactive, ref, watch } from 'vue'
import {
  decimal,
  followPayments,
  listOf,
  readStored,
  setItem,
  toast,
  useAction,
  usePayment,
  useRecord,
  type Amount,
  type Attempt,
} from '#common'
import { t } from '#shell/i18n'
import { backedUp, confirmed, notBanned } from '../guards'
import { DEFAULT_CHAIN } from '../node/useNode'
import { brokenLimit } from '../withdraw/amounts'
import { paysGas } from '../withdraw/gas'
import { limitText } from '../withdraw/limitText'
import { submitWithdraw, WDPledgeStatistic, withdrawRule } from '../withdraw/requests'
import { useSigning } from '../withdraw/useSigning'

const STORED_NAME = 'Vadav3Name'
const DEFAULT_NAME = 'VADAv3'

/** The flow of the release page: the figures, the terms of a claim, and the claim. */
export function useRelease(reloadRows: () => Promise<boolean>) {
  const figures = useRecord(() => WDPledgeStatistic({}))
  const { record: statistics, reload: loadStatistics } = figures
  followPayments(figures)
  const claimable = computed(() => statistics.value?.waitReceiveAmount ?? undefined)
  /** What the claims are paid in. */
  const coinType = computed(() => statistics.value?.coinType || 18)

  const { record: rule, reload: loadRule } = useRecord(() =>
    withdrawRule({ coinType: statistics.value?.coinType || 1, amount: claimable.value || 0 }),
  )
  /** The released coin, with its limits. */
  const ruleV3Info = computed(() => listOf(rule.value?.toCoinConfigVOS).find(({ id }) => String(id) === '1'))
  const name = ref(readStored(STORED_NAME) || DEFAULT_NAME)
  watch(ruleV3Info, (coin) => setItem(STORED_NAME, (name.value = coin?.toSymbolName || DEFAULT_NAME)))

  const starting = ref(true)
  void loadStatistics()
    .then(loadRule)
    .then(() => (starting.value = false))

  const reload = () => Promise.all([reloadRows(), loadStatistics()]).then(([isListed]) => isListed)

  /** The amount stays what the user has seen, whatever arrives meanwhile. */
  const sheet = reactive({ visible: false, amount: 0 as Amount })
  const { busy: opening, run: open } = useAction({
    guards: [
      ({ wait }) => claimable.value !== undefined || wait(loadStatistics()),
      () => !decimal(claimable.value).isZero() || toast(t('暂无可领取数量')),
    ],
    done: () => Object.assign(sheet, { visible: true, amount: claimable.value }),
  })

  function isWithinLimits({ order }: Attempt<{ amount: Amount }>) {
    const coin = ruleV3Info.value
    const broken = coin && brokenLimit(order.amount, coin)
    return !broken || toast(limitText(broken, coin, coin.toSymbolName ?? ''))
  }

  const { success, handOver } = useSigning(reload)
  const { busy: claiming, run: claim } = usePayment({
    name: 'claim of released Brix',
    take: () => ({ amount: sheet.amount, coinType: coinType.value }),
    guards: [
      notBanned,
      backedUp,
      isWithinLimits,
      (attempt) => paysGas(rule.value?.chainId || DEFAULT_CHAIN, attempt),
      confirmed,
    ],
    send: submitWithdraw,
    // It is not offered again until the server has told anew.
    empty: () => (statistics.value = { ...statistics.value, waitReceiveAmount: undefined }),
    done(result = {}, attempt) {
      const coin = { coinSymbol: ruleV3Info.value?.toSymbolName, coinSymbolUrl: statistics.value?.logo }
      handOver(result, { ...coin, coinType: attempt.order.coinType }, attempt)
    },
  })

  return {
    statistics,
    loadStatistics,
    coinType,
    ruleV3Info,
    name,
    starting,
    reload,
    sheet,
    opening,
    open,
    claiming,
    claim,
    success,
  }
}
