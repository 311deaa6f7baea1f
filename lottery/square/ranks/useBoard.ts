/*
 * Loads a ranking board in parts that don't wait for each other. `ask` returns the rows, while the
 * pool, the user's own row and the deadline go through `show` into their refs as the answers
 * arrive. Each load takes a new check from `begin`, and `show` drops what belongs to an older one.
 * The countdown is computed from the deadline.
 */
import { shallowRef } from 'vue'
import {
  onSuccess,
  resultOf,
  rowsOf,
  useCountDown,
  useLatest,
  usePeople,
  useRecord,
  type Amount,
  type Deadline,
  type Holder,
} from '#common'
import { host } from '#shell/host'
import type { Board } from '#shell/mainStore'
import { dayBefore, monthKey } from './periods'
import * as api from './requests'

/** What a board shows besides its rows. Each part loads on its own. `null` means that the part could not be loaded. */
interface BoardExtras {
  pool?: Amount | null
  own?: api.RankRow | null
  deadline?: Deadline
}

/**
 * The dates can only be asked for by week, so the current week must be known first.
 */
async function weekDates() {
  const queryWeek = await resultOf(api.CurrentWeekAPI())
  return queryWeek === undefined ? undefined : resultOf(api.DatePairAPI({ queryWeek }))
}

/** Loads the chosen board for the current or the previous period. Answers for an earlier choice are ignored. */
export function useBoard(choice: () => { board?: Board; previous: boolean }) {
  const people = usePeople(host, 'getUserInfosUpdate')
  const begin = useLatest()
  const pool = shallowRef<Amount | null>()
  const own = shallowRef<api.RankRow | null>()
  const deadline = shallowRef<Deadline>()

  async function ask(board: Board, previous: boolean) {
    const isLatest = begin()
    function show(extras: BoardExtras) {
      if (!isLatest()) return
      // Undefined means that this call doesn't concern the part. Null and 0 are real outcomes and
      // must be stored, so a plain truth test would be wrong here.
      if (extras.pool !== undefined) pool.value = extras.pool
      if (extras.own !== undefined) own.value = extras.own
      deadline.value = extras.deadline ?? deadline.value
    }
    // An empty answer counts as a pool of 0, a failed one as null.
    const showPool = (call: Promise<Amount | undefined>) =>
      call.then(
        (pool) => show({ pool: pool ?? 0 }),
        () => show({ pool: null }),
      )
    // A user without a row gets an empty object, which differs from undefined for "still loading"
    // and null for "failed".
    const showOwn = (call: Promise<Holder<api.RankRow>>) =>
      resultOf(call).then(
        (own) => show({ own: own ?? {} }),
        () => show({ own: null }),
      )
    const showDates = ({ endDate, curDate }: api.DatePair) => show({ deadline: { until: endDate, now: curDate } })

    if (board === 'all') {
      void showOwn(api.UserSelfRankAPI(false))
      return rowsOf(api.TotalRankAPI())
    }

    if (board === 'month') {
      // In January the previous month lies in the year before: '202501' becomes '202412'.
      const queryWeek = monthKey(previous)
      const leaders = rowsOf(api.MonthRankAPI(queryWeek))
      // One request serves both the pool and the countdown, so the promise is kept and used twice.
      const month = resultOf(api.MonthRewardAPI({ queryWeek }))
      void showOwn(api.UserSelfMonthRankAPI())
      void showPool(month.then((info) => info?.reward))
      // The countdown to the end of the month needs the server's time. This time only comes with the dates
      // of the week, so they are loaded too.
      if (!previous)
        void onSuccess(
          Promise.all([month, weekDates()]),
          ([info, dates]) => dates && showDates({ ...dates, endDate: info?.endTime }),
        )
      return leaders
    }

    if (board === 'day') {
      void showOwn(api.UserSelfDayRankAPI())
      const dates = (await resultOf(api.DayDatePairAPI({}))) ?? {}
      // Both days derive from the server's day, not the phone's, which may already be on another
      // date.
      const day = previous ? dates.daily && dayBefore(dates.daily) : dates.daily
      // The check is repeated after the wait, so that a load that is out of date sends no further
      // requests.
      if (!day || !isLatest()) return void show({ pool: null })
      showDates(dates)
      void showPool(resultOf(api.DayRewardAPI(day)))
      return rowsOf(api.DayRankAPI(day))
    }

    void showOwn(api.UserSelfRankAPI(true))
    const current = await resultOf(api.CurrentWeekAPI())
    if (current === undefined || !isLatest()) return void show({ pool: null })
    // Week '12' becomes '11'. The current week is passed on unchanged.
    const queryWeek = previous ? String(Number(current) - 1) : current
    // The dates are those of the current week, even when the previous one is shown.
    void onSuccess(api.DatePairAPI({ queryWeek: current }), showDates)
    void showPool(resultOf(api.WeekRewardAPI(previous ? { queryWeek } : {})))
    return rowsOf(api.WeekRankAPI(queryWeek))
  }

  const rows = useRecord(async () => {
    const { board, previous } = choice()
    const leaders = board && (await ask(board, previous))
    // Not awaited, so the rows appear without waiting for the details of their users.
    void people.ask(leaders?.map(({ userId }) => userId))
    return leaders
  })

  function restart() {
    // Undefined marks the parts as loading again, so that figures of the earlier board don't stand
    // beside the new rows.
    pool.value = own.value = deadline.value = undefined
    return rows.restart()
  }

  return { rows, pool, own, left: useCountDown(() => deadline.value), restart }
}
