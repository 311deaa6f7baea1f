/*
 * Spanish texts of the invitation pages, under the same keys as the English table.
 */
import type { Messages } from './messages'

/**
 * `satisfies` rejects missing and unknown keys.
 */
export default {
  邀请: 'Invitar',
  受邀用户: 'Invitados',
  奖励: 'Recompensas',
  合伙人: 'Socios',
  copy: 'Copiado',
  copyFailed: 'No se pudo copiar',
  释放立即刷新: 'Suelta para actualizar',
  加载中: 'Cargando',
  刷新成功: 'Actualizado correctamente',
  '网络异常，请稍后重试': 'Error de red, inténtalo de nuevo más tarde',
  重新加载: 'Recargar',
} satisfies Messages
