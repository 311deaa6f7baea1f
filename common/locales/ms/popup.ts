/*
 * Malay texts for confirming conversions, activations and redemptions, with the amounts and the
 * fee, and for their results.
 */
import type { CommonMessages } from '../messages'

/**
 * Word order is free, so a placeholder may stand elsewhere than in other languages:
 * `{transVemmAmount}` opens its sentence here but follows the verb in Spanish. Only the names in
 * braces have to match, and the compiler doesn't check them.
 */
export default {
  confirmConversion: 'Sahkan penukaran',
  ConfirmActivation: 'Sahkan pengaktifan',
  InputQuantity: 'Jumlah dimasukkan',
  ActivationAmount: 'Jumlah pengaktifan',
  PaymentMethod: 'Kaedah pembayaran:',
  MyVEMM: 'VEMM saya',
  ACCOUNT: 'Akaun saya',
  tip: 'BRIX pengaktifan boleh ditebus selepas aktiviti penukaran tenaga tamat.',
  confirm: 'Sahkan',
  ConfirmReleasePledge: 'Sahkan penebusan cagaran',
  PledgedVEMMQuantity: 'Jumlah VEMM dicagarkan:',
  ActualReturnedVEMMQuantity: 'Jumlah sebenar VEMM dikembalikan:',
  PledgedBRIXQuantity: 'Jumlah BRIX dicagarkan:',
  commission: 'Yuran:',
  ActualReturnedBRIXQuantity: 'Jumlah sebenar BRIX dikembalikan:',
  LevelTip:
    'Tahap pengguna semasa ialah LV{userLevel}, dengan pengurangan yuran {subFeeRate}% sebanyak {mitigateCommissionFee} BRIX.',
  PaymentResults: 'Keputusan pembayaran',
  successfullyInvested: '{transVemmAmount} VEMM berjaya dimasukkan untuk penukaran tenaga.',
  SuccessfullyActivatedEnergyConversion: 'Penukaran tenaga berjaya diaktifkan.',
  ViewRecords: 'Lihat rekod',
  Iknow: 'Faham',
} satisfies CommonMessages['popup']
