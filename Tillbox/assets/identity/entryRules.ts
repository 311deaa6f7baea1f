import { halfWidth } from '#common/money/useNumberField'
import type { Key } from '#shell/i18n'
import type { BankCardEntry, IdentityEntry } from './requests'

const SEPARATOR = ' , '

/** The two names of a passport as one text. The first one is the family name. */
export const joinNames = (firstName: string, lastName: string) => firstName + SEPARATOR + lastName

export function splitNames(documentName: string): [firstName: string, lastName: string] {
  const [firstName, ...rest] = documentName.split(',')
  return [firstName.trim(), rest.join(',').trim()]
}

type Names = { firstName: string; lastName: string }

/** What is missing in an identity, as the key of the text that says so. */
export function identityFault(entry: Pick<IdentityEntry, 'legalName' | 'documentId'>, names: Names): Key | undefined {
  if (!entry.legalName) return 'IdentityEntry.PleaseEnterLegalName'
  if (!names.firstName) return 'IdentityEntry.PleaseEnterFirstName'
  if (!names.lastName) return 'IdentityEntry.PleaseEnterLastName'
  if (!entry.documentId) return 'IdentityEntry.PleaseEnterIDNumber'
}

/** Cards show their number in groups of four, and it is often copied in that way. */
export const cardNumber = (text: string) => halfWidth(text).replace(/[\s-]/g, '')

/** What is missing or wrong in a bank card, as the key of the text that says so. */
export function cardFault({ bankName, bankCardId, transactBranch }: Omit<BankCardEntry, 'cardImage'>): Key | undefined {
  if (!bankName) return 'IdentityEntry.PleaseEnterBankName'
  if (!bankCardId) return 'IdentityEntry.PleaseEnterBankCardNumber'
  if (!transactBranch) return 'IdentityEntry.QSRKHH'
  if (bankCardId.length < 13 || bankCardId.length > 19) return 'IdentityEntry.QSRZQDYHKH'
}
