/*
 * Spanish bill texts: the shared ones and the wallet's own.
 */
import common from '#common/locales/es/bill'
import type { Messages } from '../messages'

/**
 * The keys are English phrases and stay unchanged when a text does.
 */
export default {
  ...common,
  gameId: 'ID del juego',
  gameDetail: 'Detalle del juego',
  MyToken: 'Mis {token}',
  'Income and expenditure details': 'Movimientos',
  'Red envelope details': 'Detalle del sobre rojo',
  'View details': 'Ver detalles',
} satisfies Messages['bill']
