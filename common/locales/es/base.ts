/*
 * Spanish texts for general use, such as refreshing, copying and the outcome of an operation.
 */
import type { BaseMessages } from '../messages'

/**
 * `satisfies` makes a missing or misspelt key a compile error. It doesn't compare the texts, so a
 * changed `{giveBrixAmount}` would go unnoticed.
 */
export default {
  QXJHCDZ: 'Activa primero la estación de carga',
  SHHJKSC: 'Cuando tengas ganancias, crea un póster y compártelo',
  QWJY: 'Ir a operar',
  ZDSW: 'Máximo cuatro decimales',
  XLSX: 'Desliza para actualizar',
  LJSX: 'Suelta para actualizar',
  JZZ: 'Loading',
  SXCG: 'Actualizado correctamente',
  noData: 'No hay datos',
  JQQD: 'Próximamente',
  copy: 'Copiado',
  copyFailed: 'No se pudo copiar',
  InsufficientBalance: 'Saldo insuficiente',
  maximum: 'Máx.',
  SB: 'No se pudo completar',
  SRYBBS: 'Escribe un múltiplo de 100',
  CZCG: 'Operación completada',
  WZDL: 'Entendido',
  GX: '¡Felicidades!',
  GXHD: 'Hoy recibiste {giveBrixAmount} BRIX',
} satisfies BaseMessages
