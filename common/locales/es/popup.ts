/*
 * Spanish texts for confirming a conversion, an activation or a redemption, and for the payment
 * result that follows.
 */
import type { CommonMessages } from '../messages'

/**
 * `LevelTip` already contains "LV", the percent sign and "BRIX", so its three placeholders take
 * bare values: 3, 10 and 2 read as level LV3, a 10% discount and 2 BRIX saved. Where a label ends
 * in a colon, that is part of the text too.
 */
export default {
  confirmConversion: 'Confirmar conversión',
  ConfirmActivation: 'Confirmar activación',
  InputQuantity: 'Cantidad a aportar',
  ActivationAmount: 'Cuota de activación',
  PaymentMethod: 'Método de pago:',
  MyVEMM: 'Mis VEMM',
  ACCOUNT: 'Mi cuenta',
  tip: 'Podrás rescatar los BRIX de la activación cuando termine la conversión de energía.',
  confirm: 'Confirmar',
  ConfirmReleasePledge: 'Confirmar rescate',
  PledgedVEMMQuantity: 'VEMM en staking:',
  ActualReturnedVEMMQuantity: 'VEMM que recibirás:',
  PledgedBRIXQuantity: 'BRIX en staking:',
  commission: 'Comisión:',
  ActualReturnedBRIXQuantity: 'BRIX que recibirás:',
  LevelTip:
    'Tu nivel es LV{userLevel}: tienes un {subFeeRate}% de descuento en la comisión y ahorras {mitigateCommissionFee} BRIX.',
  PaymentResults: 'Resultado del pago',
  successfullyInvested: 'Aportaste {transVemmAmount} VEMM a la conversión de energía.',
  SuccessfullyActivatedEnergyConversion: 'Conversión de energía activada.',
  ViewRecords: 'Ver detalles',
  Iknow: 'Entendido',
} satisfies CommonMessages['popup']
