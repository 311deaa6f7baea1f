import { askUser, listOf, pageArg, toast, useAction, useGroups, type Id } from '#common'
import { host } from '#shell/host'
import { t, type Key } from '#shell/i18n'
import { disassociateGroup, type Association } from './requests'

export const groups = useGroups(host)

/** Asks the host about the groups of each list. */
export function lookUp(...lists: ({ groupId: Id }[] | undefined)[]) {
  for (const list of lists) void groups.ask(listOf(list).map(({ groupId }) => groupId))
}

/** Rows show before their names come; one that the host doesn't know goes. */
export const shownOf = <Row extends { groupId: Id }>(rows: Row[] | undefined) =>
  listOf(rows).filter(({ groupId }) => !groups.lacks(groupId))

export const withCity = (groupId: Id): Association => ({ groupId, cityId: pageArg('cityId') })

/** Asks about one group, which it names. */
export const askAbout = (groupId: Id, message: Key, danger = false) =>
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
    guards: [({ order }) => askAbout(order.groupId, 'chat.jcgl', true)],
    send: disassociateGroup,
    done: () => toast(t('chat.jccg')),
    reload,
  })
