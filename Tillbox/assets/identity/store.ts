import { defineStore } from 'pinia'
import { listOf } from '#common'
import type { BankCardEntry, IdentityEntry, RemittanceInfo } from './requests'

/** A card's fields, each missing one as an empty text. */
const cardEntry = (card: Partial<BankCardEntry> = {}): BankCardEntry => ({
  bankName: card.bankName ?? '',
  bankCardId: card.bankCardId ?? '',
  transactBranch: card.transactBranch ?? '',
  cardImage: card.cardImage ?? '',
})

/**
 * What a new entry starts from. An entry binds the card that it carries, so that is only ever one which the server
 * has just named. Without an identity on record, the names that the user has typed stay.
 */
export function entryOnRecord(info: RemittanceInfo | undefined): Partial<IdentityEntry> {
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

/** The identity that is being entered, across steps and pages. `$reset` empties it. */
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
