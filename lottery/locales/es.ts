/*
 * Holds the Spanish texts; `satisfies` makes a missing or unknown key a compile error.
 */
import type { Messages } from './messages'

export default {
  LJSX: 'Soltar para refrescar',
  JZZ: 'Cargando',
  SXCG: 'Refresco exitoso',
  Copied: 'Copiado exitoso',
  '活动通知：': 'Aviso:',
  攻略: 'Guía',
  分享: 'Compartir',
  日榜: 'Diario',
  周榜: 'Semanal',
  月榜: 'Mensual',
  總榜: 'Total',
} satisfies Messages
