/*
 * Spanish texts for an exchange. With {data} as 10, ZXDH reads "La cantidad mínima es 10"; ZXDHL
 * is the label without a value.
 */
import type { Messages } from '../messages'

export default {
  ZXDH: 'La cantidad mínima es {data}',
  YEBZ: 'Saldo insuficiente',
  DH: 'Confirmar',
  MC: 'De',
  YE: 'Saldo:',
  MAX: 'Máx.',
  BUY: 'A',
  CKJZ: 'Valor de referencia',
  DHBL: 'Tipo de cambio',
  ZXDHL: 'Cantidad mínima',
  JYJG: 'Resultado',
  DDYTJ: 'Creando la orden',
  ZZDD: 'Esperando la confirmación del bloque.',
  NKY: 'Puedes ver los detalles en la página de la orden.',
  QHQB: 'Cambiar de billetera',
} satisfies Messages['exchangeBrix']
