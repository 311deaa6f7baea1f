/*
 * Malay texts for the asset overview, the BRIX earnings and the kinds of entries in the history.
 * They extend the shared exchange texts and are checked against the English keys.
 */
import common from '#common/locales/ms/exchange'
import type { Messages } from '../messages'

/**
 * The texts for returned red envelopes share one beginning and give the reason in brackets, so a
 * new reason should follow that pattern. The key about likes is in double quotes because it
 * contains single ones. Own keys come after the spread and win over shared ones.
 */
export default {
  ...common,
  TotalMarketValue: 'Nilai rujukan aset anda dalam apl ($)',
  'Earn BRIX': 'Jana BRIX',
  'Participation Record': 'Rekod penyertaan',
  'Flexible Stability Profit': 'Fleksibel {split} Stabil {split} Untung',
  'APY up to': 'APY sehingga',
  'Join Now': 'Sertai sekarang',
  'Current Participation': 'Penyertaan semasa',
  'Accumulated Rewards': 'Ganjaran terkumpul',
  'Participation Details': 'Butiran penyertaan',
  'Frozen Info': 'Jumlah dibekukan termasuk perolehan daripada Jana BRIX dan angpau berantai',
  'Available balance': 'Baki tersedia',
  Frozen: 'Dibekukan',
  'Red envelope collection': 'Angpau diterima',
  'Red envelope sending': 'Angpau dihantar',
  'Red envelope expired refund': 'Angpau dikembalikan (tamat tempoh)',
  'Partial refund for expired red envelopes': 'Sebahagian angpau dikembalikan (tamat tempoh)',
  'Red envelope cancellation and refund after unfollowing': 'Angpau dikembalikan (berhenti mengikuti)',
  'Red envelope refund upon exiting group chat': 'Angpau dikembalikan (keluar kumpulan)',
  "Red envelope refund upon canceling 'like'": 'Angpau dikembalikan (suka dibatalkan)',
  'Red envelope refund upon canceling comments': 'Angpau dikembalikan (komen dibatalkan)',
  'Red envelope refund upon canceling forwarding': 'Angpau dikembalikan (perkongsian dibatalkan)',
  'Gift article': 'Hadiah artikel',
  'Get reward': 'Ganjaran diterima',
} satisfies Messages['exchange']
