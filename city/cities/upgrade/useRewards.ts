/*
 * Loads the payment records of the group named by the page argument, page by page, and asks for
 * the data of the users who paid. The records and the users travel separately: the list holds the
 * rows, and the shared `payers` collects the people, to be matched by `userId`.
 */
import { rowsOf, usePagedList, usePeople } from '#common'
import { host } from '#shell/host'
import { withPageArg } from '#shell/withPageArg'
import { upgradeRecord } from './requests'

/**
 * Created once for the module, so every list made by `useRewards` asks through the same instance.
 */
export const payers = usePeople(host, 'getUserInfos')

/** The payments for a group's upgrades. */
export const useRewards = () =>
  usePagedList({
    // The paging fields in `page` are merged with the group's id into one request.
    async load(page) {
      // The rows must have arrived before the next step, because the user ids are only known from
      // them.
      const rows = await rowsOf(withPageArg('toUid', (groupId) => upgradeRecord({ groupId, ...page })))
      // Not awaited, so the rows don't wait for the user data. A user with two payments on the
      // page is passed twice.
      void payers.ask(rows.map(({ userId }) => userId))
      return rows
    },
  })
