/*
 * Spanish texts about deposits, from entering the amount to the result of the payment.
 */
import type { CommonMessages } from '../messages'

/**
 * `{num}` and `{token}` are placeholders: they may move within the sentence, but their names must
 * stay the same as in the other languages.
 */
export default {
  Recharge: 'Depósito',
  RechargeWallet: 'Billetera',
  BRIXBalance: 'Saldo',
  Main: 'Red principal',
  RechargeAmount: 'Cantidad a depositar',
  LowAmount: 'El depósito mínimo es de {num} {token}',
  payResult: 'Resultado del pago',
  paySuccess: 'Solicitud de pago enviada.',
  wait: 'Esperando la confirmación del bloque.',
  tip: 'Puedes ver los detalles en la página de la orden.',
  seeOrder: 'Ver orden',
  know: 'Entendido',
  CZTI: 'Antes de depositar, comprueba que autorizaste un límite de gasto suficiente. Si no alcanza, el depósito fallará.',
} satisfies CommonMessages['Recharge']
