/** What shared controls say. A page set gives the texts that its own tables hold. */
export interface ControlTexts {
  back: string
  close: string
  copy: string
  clear: string
  help: string
  picture: string
  showAmounts: string
  /** While the page is pulled down to be loaded again. */
  release: string
  loading: string
  refreshed: string
  offline: string
  reload: string
  empty: string
  /** For a refused action of which the server says no more. */
  refused: string
  expired: string
}

const words: Record<string, ControlTexts> = {
  zh: {
    back: '返回',
    close: '關閉',
    copy: '複製',
    clear: '清除',
    help: '幫助',
    picture: '圖片',
    showAmounts: '顯示金額',
    release: '釋放立即刷新',
    loading: '加載中',
    refreshed: '刷新成功',
    offline: '網絡異常，請稍後重試',
    reload: '重新加載',
    empty: '暫無數據',
    refused: '操作失敗，請稍後重試',
    expired: '登錄已過期，請重新登錄',
  },
  en: {
    back: 'Back',
    close: 'Close',
    copy: 'Copy',
    clear: 'Clear',
    help: 'Help',
    picture: 'Picture',
    showAmounts: 'Show amounts',
    release: 'Release to refresh',
    loading: 'Loading',
    refreshed: 'Refresh successful',
    offline: 'Network error, please try again later',
    reload: 'Reload',
    empty: 'No data available',
    refused: 'That didn’t work, please try again later',
    expired: 'Your session has expired, please sign in again',
  },
  es: {
    back: 'Atrás',
    close: 'Cerrar',
    copy: 'Copiar',
    clear: 'Borrar',
    help: 'Ayuda',
    picture: 'Imagen',
    showAmounts: 'Mostrar importes',
    release: 'Suelta para actualizar',
    loading: 'Cargando',
    refreshed: 'Actualizado correctamente',
    offline: 'Error de red, inténtalo de nuevo más tarde',
    reload: 'Recargar',
    empty: 'No hay datos',
    refused: 'No se pudo completar, inténtalo más tarde',
    expired: 'Tu sesión ha caducado, vuelve a iniciar sesión',
  },
  ms: {
    back: 'Kembali',
    close: 'Tutup',
    copy: 'Salin',
    clear: 'Kosongkan',
    help: 'Bantuan',
    picture: 'Gambar',
    showAmounts: 'Tunjukkan jumlah',
    release: 'Lepaskan untuk muat semula',
    loading: 'Memuatkan',
    refreshed: 'Berjaya dimuat semula',
    offline: 'Ralat rangkaian, sila cuba sebentar lagi',
    reload: 'Muat semula',
    empty: 'Tiada data',
    refused: 'Tidak berjaya, sila cuba sebentar lagi',
    expired: 'Sesi anda telah tamat, sila log masuk semula',
  },
}

export function controlTexts(language: string, own: Partial<ControlTexts> = {}): ControlTexts {
  return { ...(words[language] ?? words.en), ...own }
}
