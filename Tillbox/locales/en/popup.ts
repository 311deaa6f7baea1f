/**
 * English texts for confirming a conversion, an activation or the release of a pledge, and for the
 * payment result. In LevelTip, a {userLevel} of 3 and a {subFeeRate} of 10 read "LV3" and "10%".
 * Iknow also labels the button of the activation notice that a deep link can show.
 */
export default {
  confirmConversion: 'Confirm Conversion',
  ConfirmActivation: 'Confirm Activation',
  InputQuantity: 'Input Quantity',
  ActivationAmount: 'Activation Amount',
  PaymentMethod: 'Payment Method:',
  MyVEMM: 'My VEMM',
  ACCOUNT: 'My Account',
  tip: 'Activated BRIX can be redeemed after the energy conversion activity ends.',
  confirm: 'Confirm',
  ConfirmReleasePledge: 'Confirm Release of Pledge',
  PledgedVEMMQuantity: 'Pledged VEMM Quantity:',
  ActualReturnedVEMMQuantity: 'Actual Returned VEMM Quantity:',
  PledgedBRIXQuantity: 'Pledged BRIX Quantity:',
  commission: 'Commission Fee:',
  ActualReturnedBRIXQuantity: 'Actual Returned BRIX Quantity:',
  LevelTip:
    'Current user level is LV{userLevel}, which enjoys a {subFeeRate}% commission fee reduction of {mitigateCommissionFee}BRIX.',
  PaymentResults: 'Payment Results',
  successfullyInvested: '{transVemmAmount}VEMM has been successfully invested in energy conversion.',
  SuccessfullyActivatedEnergyConversion: 'Energy conversion has been successfully activated.',
  ViewRecords: 'View Records',
  Iknow: 'Got It'
}
