/*
 * Loads the ranking of the chosen tab and asks for the people and groups named in its rows. A
 * change of tab or board restarts the shown record, and the watchers on the records then ask for
 * names.
 */
import { computed, ref, watch } from 'vue'
import { listOf, useCountDown, useGroups, usePeople, useRecord } from '#common'
import { host } from '#shell/host'
import { giftGiveWeekRank, giftGroupRank, giftRankRule, giftReceiveWeekRank } from '../requests'

/** The chosen leaderboard. Rows are shown as soon as they are loaded, and names and pictures follow later. */
export function useLeaderboards() {
  const tab = ref<'week' | 'groups'>('week')
  const board = ref<'popular' | 'rich'>('popular')

  const rule = useRecord(giftRankRule)
  // The board is read when the request is made, so a restart after a change fetches the other
  // ranking.
  const week = useRecord(() => (board.value === 'popular' ? giftReceiveWeekRank({}) : giftGiveWeekRank({})))
  const groupRank = useRecord(() => giftGroupRank({}))
  const shown = () => (tab.value === 'week' ? week : groupRank)
  const reload = () => shown().reload()

  void rule.reload()
  watch([tab, board], () => void shown().restart(), { immediate: true })

  const people = usePeople(host, 'getUserInfosUpdate')
  watch(week.record, (rank) => {
    // The single row is wrapped in an array to go through the same loop as the two lists.
    for (const rows of [[rank?.userRankInfo], rank?.previousPeriodsList, rank?.currentRanksList]) {
      void people.ask(listOf(rows).map((row) => row.userId))
    }
  })
  const groups = useGroups(host)
  watch(groupRank.record, (rows) => void groups.ask(rows?.map((row) => row.groupId)))

  const left = useCountDown(() => {
    const { endTime, systemTime } = week.record.value ?? {}
    // Without the server's time there is no countdown.
    return systemTime ? { until: endTime, now: systemTime } : undefined
  }, reload)

  const hasPrize = computed(() => Boolean(rule.record.value?.weekRankSwitch))
  return { tab, board, week, groupRank, people, groups, left, hasPrize, reload }
}
