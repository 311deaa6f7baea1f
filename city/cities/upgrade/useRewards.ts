import { rowsOf, usePagedList, usePeople } from '#common'
import { host } from '#shell/host'
import { withArg } from '#shell/withArg'
import { upgradeRecord } from './requests'

export const payers = usePeople(host, 'getUserInfos')

/** The payments for a group's upgrades. */
export const useRewards = () =>
  usePagedList({
    async load(page) {
      const rows = await rowsOf(withArg('toUid', (groupId) => upgradeRecord({ groupId, ...page })))
      void payers.ask(rows.map(({ userId }) => userId))
      return rows
    },
  })
