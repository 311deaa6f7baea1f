/*
 * Spanish texts for the bridge history and its orders. KGF speaks of a network fee where the
 * English text has a miner fee.
 */
import type { Messages } from '../messages'

export default {
  DH: 'Puente',
  DHLS: 'Historial del puente',
  DDZT: 'Estado',
  JXZ: 'En curso',
  YWC: 'Completado',
  SB: 'Fallido',
  MC: 'De',
  MR: 'A',
  JYSJ: 'Fecha',
  DDLX: 'Tipo de orden',
  CJSJ: 'Fecha de creación',
  FKDZ: 'Dirección de origen',
  JYHX: 'Hash de la transacción',
  COPY: 'Copiar',
  WL: 'Red',
  KGF: 'Comisión de red',
} satisfies Messages['exchangeRecord']
