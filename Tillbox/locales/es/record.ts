/*
 * Spanish texts for the records of conversions, dividends and redemptions, with the notices shown
 * around them. The keys must match the English ones exactly, including the spelling "confrim".
 */
import type { Messages } from '../messages'

/**
 * In redemptionTips, the escaped no-break space keeps the number and the percent sign on one line,
 * so a rate of 5 never wraps before "%". The spaces inside the braces of inputAndPledge are not
 * part of the names: the language test reads them as "amount" and "pledgeBrixAmount".
 */
export default {
  ConvertRecords: 'Conversiones',
  OutputRecord: 'Dividendos',
  SHJL: 'Rescates',
  tip: 'Aviso',
  confrim: 'Confirmar',
  redemption: 'Rescatar ahora',
  redemptionTips:
    'Tiempo de espera restante de este staking: {days} d. Si lo rescatas antes, pagarás una comisión del {commissionFeeRate}\u00a0%.',
  cancel: 'Cancelar',
  isRedemptionTips: '¿Seguro que quieres anular el rescate?',
  HarvestBRIX: 'Total de BRIX obtenidos',
  RedemptionOfPledge: 'Rescatar',
  CancelRedemption: 'Anular rescate',
  PledgeQuantity: 'Cantidad en staking',
  InputVEMM: 'Total de VEMM aportados',
  // Follows the number of conversions: "Conversiones 3 en total", right for 1 too.
  order: 'en total',
  conversions: 'Conversiones',
  inputAndPledge: '{ amount } VEMM aportados, { pledgeBrixAmount } BRIX en staking',
  ConversionDetails: 'Detalle de la conversión',
  OutputDetails: 'Detalle del dividendo',
  switchViews: 'La conversión falló: tu parte de hoy es demasiado pequeña.',
  NotYetSettledToday: 'El día de hoy aún no se ha liquidado. Espera un poco.',
  ContinueConversion: 'Seguir convirtiendo',
  issued: 'Cantidad pagada',
  typesOf: 'Tipo',
  energyConversion: 'Conversión de energía',
  Status: 'Estado',
  SuccessfullyDistributed: 'Pagado',
  DistributionTime: 'Fecha de pago',
  orderid: 'ID de la orden',
  YQM: 'Código de invitación:',
  SCHB: 'Crear póster',
  JRNL: 'Total de brix obtenidos hoy'
} satisfies Messages['record']
