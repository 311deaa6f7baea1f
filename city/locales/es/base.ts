import common from '#common/locales/es'
import type { CommonMessages } from '#common/locales/messages'

/** The texts that City shares with the wallet. Some of them are replaced, because City words them differently. */
export default {
  ...common,
  JZZ: 'Cargando',
  exchange: {
    ...common.exchange,
    BRIXTip: 'Incluye solo los activos BRIX de tu cuenta, no los que tienes en la blockchain',
  },
  popup: {
    ...common.popup,
    PaymentMethod: 'Método de deducción:',
  },
  Recharge: {
    ...common.Recharge,
    Recharge: 'Depositar',
    BRIXBalance: 'Saldo de BRIX',
    LowAmount: 'Monto mínimo de recarga {num}BRIX',
  },
} satisfies CommonMessages
