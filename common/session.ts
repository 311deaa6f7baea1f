import { shallowReactive } from 'vue'
import type { PageArgs, UserInfo } from './host/records'

/**
 * Who uses this web page and what it was opened for: from the host's answers on, for as long as the page lives. Local
 * storage holds it, too, but all page sets share that and rewrite it at each start, for another chat or account.
 */
export const session = shallowReactive<{ user?: UserInfo; args?: PageArgs }>({})

const textOf = (value: unknown) => String(value ?? '')

/** A field of the user's record as text; '' until the host has told it. What reads it follows. */
export const ofUser = (field: keyof UserInfo): string => textOf(session.user?.[field])

export const isMe = (userId: unknown): boolean => Boolean(userId) && textOf(userId) === ofUser('uid')

/**
 * A page argument as text, such as the chat, group or City that the page was opened for; '' until the host has told it,
 * and where there is none. What reads it follows.
 */
export const pageArg = (name: string): string => textOf(session.args?.[name])

/** Whether the host has said that its wallet has no backup. */
export const lacksBackup = (): boolean => pageArg('mpcBackupStatus') === '0'
