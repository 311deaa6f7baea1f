/*
 * Spanish texts for the asset overview, the BRIX investments and the kinds of entries in the
 * history. They extend the shared exchange texts and are checked against the English keys.
 */
import common from '#common/locales/es/exchange'
import type { Messages } from '../messages'

/**
 * Each reason for returning a red envelope has its own key: expiry, partial expiry, unfollowing,
 * leaving the group, or removing a like, comment or forward. {split} stands twice in one text; the
 * language test compares the names of placeholders, not how often they occur.
 */
export default {
  ...common,
  TotalMarketValue: 'Valor de referencia de los activos de tu cuenta ($)',
  'Earn BRIX': 'Gana BRIX',
  'Participation Record': 'Historial de inversiones',
  'Flexible Stability Profit': 'Flexible {split} Estable {split} Rentable',
  'APY up to': 'APY de hasta',
  'Join Now': 'Empezar',
  'Current Participation': 'Inversión actual',
  'Accumulated Rewards': 'Recompensa total',
  'Participation Details': 'Detalle de la inversión',
  'Frozen Info': 'Incluye las ganancias de tus inversiones en BRIX y de la cadena de sobres rojos',
  'Available balance': 'Disponible',
  Frozen: 'Congelado',
  'Red envelope collection': 'Sobre rojo recibido',
  'Red envelope sending': 'Sobre rojo enviado',
  'Red envelope expired refund': 'Sobre rojo vencido devuelto',
  'Partial refund for expired red envelopes': 'Sobre rojo vencido devuelto en parte',
  'Red envelope cancellation and refund after unfollowing': 'Sobre rojo devuelto por dejar de seguir',
  'Red envelope refund upon exiting group chat': 'Sobre rojo devuelto por salir del grupo',
  "Red envelope refund upon canceling 'like'": 'Sobre rojo devuelto por quitar el “Me gusta”',
  'Red envelope refund upon canceling comments': 'Sobre rojo devuelto por borrar el comentario',
  'Red envelope refund upon canceling forwarding': 'Sobre rojo devuelto por borrar el reenvío',
  'Gift article': 'Regalo por un artículo',
  'Get reward': 'Recompensa recibida',
} satisfies Messages['exchange']
