import { computed, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import {
  followPayments,
  formatMoment,
  recordOf,
  rowsOf,
  tellUser,
  useAction,
  useCountDown,
  usePagedList,
  useRecord,
  type Id,
} from '#common'
import { readNewOrder } from '#common/server/recentChanges'
import { t } from '#shell/i18n'
import { router } from '#shell/navigation'
import { endings } from '../stake/endings'
import { PledgeStatus, type PledgeIssueRecord } from '../stake/records'
import { pledge_detail, pledge_issue_record, pledge_rule } from '../stake/requests'
import { isSettling, upgradeOpensAt } from '../stake/rules'

/**
 * The order on the page, and whether it can be upgraded yet. `show` replaces the order with another one, for example
 * with the new order after an upgrade.
 */
export function useOrder() {
  const { query } = useRoute()
  let id: Id = String(query.id ?? '')

  const rule = useRecord(() => pledge_rule({}))
  const order = useRecord(async () =>
    id ? endings.applyTo(await readNewOrder(() => recordOf(pledge_detail({ id })))) : undefined,
  )
  const payouts = usePagedList<PledgeIssueRecord>({
    load: async (page) => (id ? readNewOrder(() => rowsOf(pledge_issue_record({ id, ...page }))) : []),
  })

  followPayments(order, payouts)

  /** Whether to open the upgrade sheet once the order is loaded. False if the user comes back from another page. */
  let upgradesAtOnce = query.showUp === '1' && !router.options.history.state.forward

  async function reload() {
    upgradesAtOnce = false
    return (await Promise.all([order.reload(), payouts.reload(), rule.ensure()])).every(Boolean)
  }

  function show(other: Id | undefined) {
    id = other ?? ''
    if (id) void rule.reload()
    void order.restart()
    void payouts.restart()
  }
  show(id)

  const opensAt = computed(() =>
    order.record.value?.pledgeStatus === PledgeStatus.running
      ? upgradeOpensAt(order.record.value, rule.record.value)
      : undefined,
  )
  const untilOpen = useCountDown(() => ({ until: opensAt.value }))
  const mustWait = computed(() => untilOpen.value.seconds > 0)
  const isUpgrading = ref(false)

  function openUpgrade() {
    if (mustWait.value) return
    if (!isSettling(rule.record.value)) return void (isUpgrading.value = true)
    const band = formatMoment(rule.record.value?.banedTime, 'HH:mm')
    void tellUser({
      title: t('奖励结算中，请稍后升级'),
      message: t('每日00:00~{band}为奖励结算期间，暂时无法升级，请在其他时段进行升级', { band }),
      button: t('WZDL'),
    })
  }

  /**
   * Opens the upgrade sheet, except during the daily settlement of rewards, when no order can be upgraded. The rule
   * says when the settlement ends, so it is loaded again first. If it can't be loaded, the sheet opens anyway, since
   * the server checks the upgrade, too.
   */
  const { busy: isAsking, run: askUpgrade } = useAction({
    guards: [({ wait }) => wait(rule.replace()).then(() => true)],
    done: openUpgrade,
  })

  watch([order.record, rule.loading], ([loaded, isRuleLoading]) => {
    if (!loaded || isRuleLoading || !upgradesAtOnce) return
    upgradesAtOnce = false
    if (loaded.pledgeStatus === PledgeStatus.running && !loaded.falsePledge) openUpgrade()
  })

  return { rule, order, payouts, reload, show, opensAt, mustWait, isUpgrading, isAsking, askUpgrade }
}
