import { shallowReactive } from 'vue'
import type { PageArgs, UserInfo } from './host/records'

/**
 * The user of this web page and the arguments that it was opened with, both from the host. Don't read them from local
 * storage: all page sets share it, and each overwrites it when it starts, perhaps for another account or chat.
 */
export const session = shallowReactive<{ user?: UserInfo; args?: PageArgs }>({})

const textOf = (value: unknown) => String(value ?? '')

/** A field of the user's record as text. '' until the host has sent it. Reactive. */
export const ofUser = (field: keyof UserInfo): string => textOf(session.user?.[field])

export const isMe = (userId: unknown): boolean => Boolean(userId) && textOf(userId) === ofUser('uid')

/**
 * A page argument as text, such as the id of the chat, group or City that the page was opened for. '' if there is none, and
 * until the host has sent it. Reactive.
 */
export const pageArg = (name: string): string => textOf(session.args?.[name])

/** Whether the host has reported that its wallet has no backup. */
export const lacksBackup = (): boolean => pageArg('mpcBackupStatus') === '0'
