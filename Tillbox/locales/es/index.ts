/*
 * Gathers the Spanish texts into the table that is loaded for the language "es".
 */
import common from '#common/locales/es'
import type { Messages } from '../messages'
import assets from './assets'
import base from './base'
import bill from './bill'
import engage from './engage'
import exchange from './exchange'
import exchangeBrix from './exchangeBrix'
import exchangeRecord from './exchangeRecord'
import IdentityEntry from './IdentityEntry'
import inviteRecord from './inviteRecord'
import pledgeRecords from './pledgeRecords'
import remit from './remit'
import sentences from './sentences'
import withdraw from './withdraw'

/**
 * Spread texts have keys without a prefix, and a later spread wins over an earlier one. The others
 * stand under their namespace, as in "bill.gameId".
 */
export default {
  ...common,
  ...base,
  ...sentences,
  exchange,
  bill,
  assets,
  inviteRecord,
  exchangeBrix,
  exchangeRecord,
  withdraw,
  pledgeRecords,
  engage,
  IdentityEntry,
  remit,
} satisfies Messages
