import { defineStore } from 'pinia'
import type { BankCardEntry, IdentityEntry } from './requests'

/** A card's fields, each missing one as an empty text. */
export const cardEntry = (card: Partial<BankCardEntry> = {}): BankCardEntry => ({
  bankName: card.bankName ?? '',
  bankCardId: card.bankCardId ?? '',
  transactBranch: card.transactBranch ?? '',
  cardImage: card.cardImage ?? '',
})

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
