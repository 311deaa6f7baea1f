import { askUser, listOf, pageArg, toast, useAction, useGroups, type Id } from '#common'
import { host } from '#shell/host'
import { t, type Key } from '#shell/i18n'
import { disassociateGroup, type Association } from './requests'

export const groups = useGroups(host)

/** Asks the host for the names and pictures of the groups in these lists. */
export function lookUpGroups(...lists: ({ groupId: Id }[] | undefined)[]) {
  for (const list of lists) void groups.ask(listOf(list).map(({ groupId }) => groupId))
}

/**
 * Returns the rows to show: all except groups that the host doesn't know. Rows appear even before their names are loaded.
 */
export const knownGroups = <Row extends { groupId: Id }>(rows: Row[] | undefined) =>
  listOf(rows).filter(({ groupId }) => !groups.lacks(groupId))

export const withCity = (groupId: Id): Association => ({ groupId, cityId: pageArg('cityId') })

/** Asks the user to confirm something about a group. The dialog has the group's name as its title. */
export const confirmForGroup = (groupId: Id, message: Key, danger = false) =>
  askUser({
    title: groups.of(groupId)?.groupName || t('chat.hint'),
    message: t(message),
    no: t('record.cancel'),
    yes: t('chat.qr'),
    danger,
  })

export const useDisassociation = (reload: () => unknown) =>
  useAction({
    take: withCity,
    row: ({ groupId }) => groupId,
    guards: [({ order }) => confirmForGroup(order.groupId, 'chat.jcgl', true)],
    send: disassociateGroup,
    done: () => toast(t('chat.jccg')),
    reload,
  })
