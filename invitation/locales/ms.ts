/*
 * Malay texts of the invitation pages, imported only when `tables` calls their loader.
 */
import type { Messages } from './messages'

/**
 * Translate only the values; the keys must match the English table.
 */
export default {
  邀请: 'Jemput',
  受邀用户: 'Dijemput',
  奖励: 'Ganjaran',
  合伙人: 'Rakan kongsi',
  copy: 'Berjaya disalin',
  copyFailed: 'Gagal menyalin',
  释放立即刷新: 'Lepaskan untuk memuat semula',
  加载中: 'Memuatkan',
  刷新成功: 'Berjaya dimuat semula',
  '网络异常，请稍后重试': 'Ralat rangkaian, sila cuba sebentar lagi',
  重新加载: 'Muat semula',
} satisfies Messages
