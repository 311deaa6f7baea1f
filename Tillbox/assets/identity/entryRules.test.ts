/*
 * Checks the pure rules for names, identities and bank cards, including which fault wins when
 * several fields are wrong.
 */
import { expect, it } from 'vitest'
import { cardFault, cardNumber, identityFault, joinNames, splitNames } from './entryRules'

it('joins the two names of a passport, and splits them again', () => {
  expect(joinNames('Li', 'Le')).toBe('Li , Le')
  expect(splitNames('Li , Le')).toEqual(['Li', 'Le'])
  // Without a comma, the whole text counts as the first name. Only the first comma separates, so
  // later ones stay in the second name.
  expect(splitNames('Li Le')).toEqual(['Li Le', ''])
  expect(splitNames('García Márquez,  Ana , María ')).toEqual(['García Márquez', 'Ana , María'])
})

it('names the first field that is missing', () => {
  const entry = { legalName: '黎樂', documentId: 'E12345678' }
  const names = { firstName: 'Li', lastName: 'Le' }
  expect(identityFault(entry, names)).toBeUndefined()
  // Two fields are empty here, and the one that is checked earlier decides the message.
  expect(identityFault({ ...entry, legalName: '' }, { ...names, lastName: '' })).toBe(
    'IdentityEntry.PleaseEnterLegalName',
  )
  expect(identityFault({ ...entry, documentId: '' }, { ...names, lastName: '' })).toBe(
    'IdentityEntry.PleaseEnterLastName',
  )
  expect(identityFault({ ...entry, documentId: '' }, names)).toBe('IdentityEntry.PleaseEnterIDNumber')
})

// The numbers have 12, 13, 19 and 20 digits, just outside and just inside both limits.
it.each([
  ['622202123456', 'IdentityEntry.QSRZQDYHKH'],
  ['6222021234567', undefined],
  ['6222021234567890123', undefined],
  ['62220212345678901234', 'IdentityEntry.QSRZQDYHKH'],
  ['', 'IdentityEntry.PleaseEnterBankCardNumber'],
])('checks the card number "%s"', (bankCardId, fault) => {
  expect(cardFault({ bankName: 'ICBC', bankCardId, transactBranch: 'Xiamen' })).toBe(fault)
  // If the branch is missing, the message is about the branch, even if the card number is wrong, too.
  expect(cardFault({ bankName: 'ICBC', bankCardId: bankCardId || '1', transactBranch: '' })).toBe(
    'IdentityEntry.QSRKHH',
  )
})

it('accepts a card number with spaces, hyphens and full-width digits', () => {
  // Full-width digits become ordinary ones, and the wide space goes like any other, which leaves
  // 15 digits.
  expect(cardNumber('6222 0212-３４５６　789')).toBe('622202123456789')
})
