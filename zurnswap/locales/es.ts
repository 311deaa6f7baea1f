/*
 * Spanish texts under the same keys as the English ones; a missing key fails to compile.
 */
import type { Messages } from './messages'

export default {
  LJSX: 'Soltar para refrescar',
  JZZ: 'Cargando',
  SXCG: 'Refresco exitoso',
  Copied: 'Copiado exitoso',
  DLGQ: 'Tu sesión ha caducado',
  taking: {
    HD: 'Volver al mercado',
  },
  '网络异常，请稍后重试': 'Error de red, inténtalo de nuevo más tarde',
  重新加载: 'Recargar',
} satisfies Messages
