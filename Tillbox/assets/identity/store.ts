import { defineStore } from 'pinia'
import { listOf } from '#common'
import type { BankCardEntry, IdentityEntry, RemittanceInfo } from './requests'

/** Fills in '' for missing fields. */
const cardEntry = (card: Partial<BankCardEntry> = {}): BankCardEntry => ({
  bankName: card.bankName ?? '',
  bankCardId: card.bankCardId ?? '',
  transactBranch: card.transactBranch ?? '',
  cardImage: card.cardImage ?? '',
})

/**
 * Returns the data that the form starts with. Sending the form also binds the bank card in it, so that must be a card that
 * the server has just returned. Without an identity on record, the names that the user has typed stay.
 */
export function initialEntry(info: RemittanceInfo | undefined): Partial<IdentityEntry> {
  const identity = info?.authenticationInfo
  if (!identity) return { bankCard: cardEntry() }
  return {
    country: identity.country ?? '',
    legalName: identity.legalName ?? '',
    documentName: identity.documentName ?? '',
    documentId: identity.documentId ?? '',
    documentImage: identity.documentImage ?? '',
    bankCard: cardEntry(listOf(info.remittanceUserBankCards)[0]),
  }
}

/** The identity that the user is entering, shared by all steps and pages. `$reset` clears it. */
export const useIdentityEntry = defineStore('IdentityEntry', {
  state: (): IdentityEntry => ({
    country: '',
    legalName: '',
    documentName: '',
    documentId: '',
    documentImage: '',
    bankCard: cardEntry(),
  }),
})
