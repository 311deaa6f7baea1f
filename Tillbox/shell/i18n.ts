/*
 * Builds the text functions from the locale tables, starting in the stored language or else in
 * English.
 */
import { createMessages, type MessageKey } from '#common/i18n/createMessages'
import { readStored } from '#common/storage'
import type { Messages } from '../locales/messages'
import { tables } from '../locales/tables'

export type Key = MessageKey<Messages>

export const { i18n, t, blank, joined, language, hasTexts, setLanguage, ready } = createMessages<Messages>({
  tables,
  startLanguage: readStored('i18n') || 'en',
})
