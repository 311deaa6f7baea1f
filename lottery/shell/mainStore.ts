import { defineStore } from 'pinia'
import { ref } from 'vue'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess } from '#common/server/results'
import { RankRecordShowAPI, RankShowRuleAPI, type RankRecordShow, type RankShowRule } from './requests'

const BOARDS = [
  { type: 'day', text: '日榜', flag: 'dayRankShow' },
  { type: 'week', text: '周榜', flag: 'weekRankShow' },
  { type: 'month', text: '月榜', flag: 'monthRankShow' },
  { type: 'all', text: '總榜', flag: 'overallRankShow' },
] as const

export type Board = (typeof BOARDS)[number]['type']

/**
 * The ranking boards in display order, and whether each is open. Until the server's rule is known, all count as open.
 */
const boards = (rule?: RankShowRule) =>
  BOARDS.map(({ type, text, flag }) => ({ type, text, rankShow: rule ? rule[flag] : true }))

/**
 * How long the server's rule about open boards is used without loading it again. When a link opens a board, three
 * places request the rule at almost the same time.
 */
const MAX_RULE_AGE_MS = 2000

export const useMainStore = defineStore('main', () => {
  /** "0" if the host's wallet has no backup. */
  const mpcBackupStatus = ref('1')
  const rankShowRule = ref(boards())
  const isRankRuleKnown = ref(false)
  /** The kinds of ranking rewards for which a record can be shown. */
  const rankRecordShow = ref<RankRecordShow[]>([])

  let ruleLoadedAt = 0

  async function getRunkShowRule() {
    if (Math.abs(Date.now() - ruleLoadedAt) < MAX_RULE_AGE_MS) return
    await onSuccess(RankShowRuleAPI({}), (rule) => {
      rankShowRule.value = boards(rule)
      isRankRuleKnown.value = true
      ruleLoadedAt = Date.now()
    })
  }

  return {
    ...usePageStack(10),
    mpcBackupStatus,
    rankShowRule,
    isRankRuleKnown,
    rankRecordShow,

    getRunkShowRule,
    getRankRecordShowRule: () =>
      onSuccess(RankRecordShowAPI(), (rows) => (rankRecordShow.value = rows.filter((row) => row.recordShow))),
  }
})
