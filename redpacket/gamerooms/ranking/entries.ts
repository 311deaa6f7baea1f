import { computed } from 'vue'
import { rowsOf, usePeople, useRecord, type Holder, type PageQuery, type PageResult } from '#common'
import { host } from '#shell/host'
import type { LuckyPlayerRankRow } from './requests'

export interface Entry {
  name?: string
  picture?: string
  isGroup?: boolean
  /** A tag beside the name: a user's level, or "S" for a DAO. */
  mark?: string
}

/** Loads the first `pageSize` users of a ranking, with names and pictures from the host. */
export function useUserBoard(
  pageSize: number,
  request: (page: PageQuery) => Promise<Holder<PageResult<LuckyPlayerRankRow>>>,
  { prefersHostLevel = false } = {},
) {
  const people = usePeople(host, 'getUserInfosUpdate')
  const board = useRecord(async () => {
    const rows = (await rowsOf(request({ pageNum: 1, pageSize }))).slice(0, pageSize)
    void people.ask(rows.map(({ userId }) => userId))
    return rows
  })
  void board.reload()

  const entries = computed(() =>
    (board.record.value ?? []).map(({ userId, tsLevel }): Entry => {
      const person = people.of(userId)
      const level = (prefersHostLevel && Number(person?.level)) || Number(tsLevel)
      return { name: person?.nickname, picture: person?.portrait, mark: level ? `Lv.${level}` : undefined }
    }),
  )
  return { board, entries }
}
