import { halfWidth } from '#common/money/useNumberField'
import type { Key } from '#shell/i18n'
import type { BankCardEntry, IdentityEntry } from './requests'

const SEPARATOR = ' , '

/** Joins the two names in a passport. `firstName` is the family name, since passports list that name first. */
export const joinNames = (firstName: string, lastName: string) => firstName + SEPARATOR + lastName

export function splitNames(documentName: string): [firstName: string, lastName: string] {
  const [firstName, ...rest] = documentName.split(',')
  return [firstName.trim(), rest.join(',').trim()]
}

type Names = { firstName: string; lastName: string }

/** Checks an identity. Returns the text key of the message about the first missing field, if any. */
export function identityFault(entry: Pick<IdentityEntry, 'legalName' | 'documentId'>, names: Names): Key | undefined {
  if (!entry.legalName) return 'IdentityEntry.PleaseEnterLegalName'
  if (!names.firstName) return 'IdentityEntry.PleaseEnterFirstName'
  if (!names.lastName) return 'IdentityEntry.PleaseEnterLastName'
  if (!entry.documentId) return 'IdentityEntry.PleaseEnterIDNumber'
}

/** Removes spaces and hyphens: card numbers are often copied in groups of four. */
export const cardNumber = (text: string) => halfWidth(text).replace(/[\s-]/g, '')

/** Checks a bank card. Returns the text key of the message about the first missing or wrong field, if any. */
export function cardFault({ bankName, bankCardId, transactBranch }: Omit<BankCardEntry, 'cardImage'>): Key | undefined {
  if (!bankName) return 'IdentityEntry.PleaseEnterBankName'
  if (!bankCardId) return 'IdentityEntry.PleaseEnterBankCardNumber'
  if (!transactBranch) return 'IdentityEntry.QSRKHH'
  if (bankCardId.length < 13 || bankCardId.length > 19) return 'IdentityEntry.QSRZQDYHKH'
}
