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
 * Returns the data that the form starts with, from the server's answer. Without an identity on record, this is only the
 * bank card, so that the store keeps what the user has typed into the other fields. The card in the store is always
 * replaced: the user may have removed that card, and sending the form would add it again.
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
