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

/** The ranking boards in their order; all are open as long as the server hasn't said otherwise. */
const boards = (rule?: RankShowRule) =>
  BOARDS.map(({ type, text, flag }) => ({ type, text, rankShow: rule ? rule[flag] : true }))

/** A start by a link wants the rule three times in a row: for the link, the page and the set. Milliseconds. */
const RULE_IS_FRESH = 2000

export const useMainStore = defineStore('main', () => {
  /** "0" when the host's wallet has no backup. */
  const mpcBackupStatus = ref('1')
  const rankShowRule = ref(boards())
  const isRankRuleTold = ref(false)
  /** The kinds of ranking rewards that have a record to show. */
  const rankRecordShow = ref<RankRecordShow[]>([])

  let ruleToldAt = 0

  async function getRunkShowRule() {
    if (Math.abs(Date.now() - ruleToldAt) < RULE_IS_FRESH) return
    await onSuccess(RankShowRuleAPI({}), (rule) => {
      rankShowRule.value = boards(rule)
      isRankRuleTold.value = true
      ruleToldAt = Date.now()
    })
  }

  return {
    ...usePageStack(10),
    mpcBackupStatus,
    rankShowRule,
    isRankRuleTold,
    rankRecordShow,

    getRunkShowRule,
    getRankRecordShowRule: () =>
      onSuccess(RankRecordShowAPI(), (rows) => (rankRecordShow.value = rows.filter((row) => row.recordShow))),
  }
})
