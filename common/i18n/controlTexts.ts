/** The texts of shared controls. A page set can replace them with texts of its own. */
export interface ControlTexts {
  back: string
  close: string
  copy: string
  cancel: string
  confirm: string
  reset: string
  date: string
  time: string
  year: string
  month: string
  day: string
  hour: string
  minute: string
  upload: string
  uploading: string
  uploadFailed: string
  decrease: string
  increase: string
  clear: string
  /** The error below a number field that holds something other than a number. */
  notNumber: string
  help: string
  picture: string
  showAmounts: string
  /** Shown while the user pulls the page down to refresh it. */
  release: string
  loading: string
  refreshed: string
  offline: string
  /** Loading has failed, because of either the network or the server. */
  failed: string
  reload: string
  /** Something can't be opened until the whole page has been reloaded. */
  outdated: string
  empty: string
  /** The server has refused an action without saying why. */
  refused: string
  expired: string
  /** The user's entries or a price have changed between the tap and the request. */
  changed: string
  /** A price was loaded only after the tap, so the user hasn't seen it. */
  onlyNow: string
  /** A payment got no reply. */
  noReply: string
  /** Explains that a payment without a reply may have gone through. */
  mayBePaid: string
  /** A payment has succeeded after the user had moved on. */
  earlierPaid: string
  understood: string
}

const words: Record<string, ControlTexts> = {
  zh: {
    back: '返回',
    close: '關閉',
    copy: '複製',
    cancel: '取消',
    confirm: '確認',
    reset: '重置',
    date: '日期',
    time: '時間',
    year: '年份',
    month: '月份',
    day: '日',
    hour: '時',
    minute: '分',
    upload: '上傳',
    uploading: '上傳中',
    uploadFailed: '上傳失敗',
    decrease: '減少',
    increase: '增加',
    clear: '清除',
    notNumber: '只能輸入數字和一個小數點',
    help: '幫助',
    picture: '圖片',
    showAmounts: '顯示金額',
    release: '釋放立即刷新',
    loading: '加載中',
    refreshed: '刷新成功',
    offline: '網絡異常，請稍後重試',
    failed: '加載失敗，請稍後重試',
    reload: '重新加載',
    outdated: '需要重新加載頁面才能打開，尚未提交的內容將會丟失',
    empty: '暫無數據',
    refused: '操作失敗，請稍後重試',
    expired: '登錄已過期，請重新登錄',
    changed: '內容已更新，請確認後再操作',
    onlyNow: '數據剛剛載入，請確認後再操作',
    noReply: '網絡異常',
    mayBePaid: '這筆付款可能已經成功：請先查看餘額或記錄，再決定是否重試。',
    earlierPaid: '您先前的操作已成功。',
    understood: '知道了',
  },
  en: {
    back: 'Back',
    close: 'Close',
    copy: 'Copy',
    cancel: 'Cancel',
    confirm: 'Confirm',
    reset: 'Reset',
    date: 'Date',
    time: 'Time',
    year: 'Year',
    month: 'Month',
    day: 'Day',
    hour: 'Hour',
    minute: 'Minute',
    upload: 'Upload',
    uploading: 'Uploading',
    uploadFailed: 'Upload failed',
    decrease: 'Decrease',
    increase: 'Increase',
    clear: 'Clear',
    notNumber: 'Use only digits and one decimal point',
    help: 'Help',
    picture: 'Picture',
    showAmounts: 'Show amounts',
    release: 'Release to reload',
    loading: 'Loading',
    refreshed: 'Refresh successful',
    offline: 'Network error, please try again later',
    failed: 'Couldn’t load, please try again later',
    reload: 'Reload',
    outdated: 'To open this, the page has to load again. What you haven’t sent yet will be lost.',
    empty: 'No data available',
    refused: 'That didn’t work, please try again later',
    expired: 'Your session has expired, please sign in again',
    changed: 'Something here has changed, please check it first',
    onlyNow: 'The details have only just loaded, please check them first',
    noReply: 'Network error',
    mayBePaid: 'The payment may have gone through: look at your balance or your records before you try again.',
    earlierPaid: 'Your earlier transaction has gone through.',
    understood: 'Got it',
  },
  es: {
    back: 'Atrás',
    close: 'Cerrar',
    copy: 'Copiar',
    cancel: 'Cancelar',
    confirm: 'Confirmar',
    reset: 'Restablecer',
    date: 'Fecha',
    time: 'Hora',
    year: 'Año',
    month: 'Mes',
    day: 'Día',
    hour: 'Hora',
    minute: 'Minuto',
    upload: 'Subir',
    uploading: 'Subiendo',
    uploadFailed: 'Error al subir',
    decrease: 'Reducir',
    increase: 'Aumentar',
    clear: 'Borrar',
    notNumber: 'Usa solo cifras y un punto decimal',
    help: 'Ayuda',
    picture: 'Imagen',
    showAmounts: 'Mostrar montos',
    release: 'Suelta para actualizar',
    loading: 'Cargando',
    refreshed: 'Actualizado correctamente',
    offline: 'Error de red, inténtalo de nuevo más tarde',
    failed: 'No se pudo cargar, inténtalo más tarde',
    reload: 'Recargar',
    outdated: 'Para abrir esto, hay que recargar la página. Se perderá lo que aún no hayas enviado.',
    empty: 'No hay datos',
    refused: 'No se pudo completar, inténtalo más tarde',
    expired: 'Tu sesión ha caducado, vuelve a iniciar sesión',
    changed: 'Algo ha cambiado, compruébalo primero',
    onlyNow: 'Los datos acaban de cargarse, compruébalos primero',
    noReply: 'Error de red',
    mayBePaid: 'Es posible que el pago se haya realizado: mira tu saldo o tus registros antes de volver a intentarlo.',
    earlierPaid: 'Tu operación anterior se ha realizado.',
    understood: 'Entendido',
  },
  ms: {
    back: 'Kembali',
    close: 'Tutup',
    copy: 'Salin',
    cancel: 'Batal',
    confirm: 'Sahkan',
    reset: 'Set semula',
    date: 'Tarikh',
    time: 'Masa',
    year: 'Tahun',
    month: 'Bulan',
    day: 'Hari',
    hour: 'Jam',
    minute: 'Minit',
    upload: 'Muat naik',
    uploading: 'Memuat naik',
    uploadFailed: 'Muat naik gagal',
    decrease: 'Kurangkan',
    increase: 'Tambah',
    clear: 'Kosongkan',
    notNumber: 'Gunakan angka dan satu titik perpuluhan sahaja',
    help: 'Bantuan',
    picture: 'Gambar',
    showAmounts: 'Tunjukkan jumlah',
    release: 'Lepaskan untuk memuat semula',
    loading: 'Memuatkan',
    refreshed: 'Berjaya dimuat semula',
    offline: 'Ralat rangkaian, sila cuba lagi nanti',
    failed: 'Gagal dimuatkan, sila cuba lagi nanti',
    reload: 'Muat semula',
    outdated: 'Untuk membukanya, halaman ini perlu dimuat semula. Apa yang belum dihantar akan hilang.',
    empty: 'Tiada data',
    refused: 'Tidak berjaya, sila cuba lagi nanti',
    expired: 'Sesi anda telah tamat, sila log masuk semula',
    changed: 'Ada yang berubah di sini, sila semak dahulu',
    onlyNow: 'Butiran baru sahaja dimuatkan, sila semak dahulu',
    noReply: 'Ralat rangkaian',
    mayBePaid: 'Bayaran ini mungkin telah berjaya: semak baki atau rekod anda sebelum mencuba lagi.',
    earlierPaid: 'Transaksi anda yang terdahulu telah berjaya.',
    understood: 'Faham',
  },
}

/** Returns the texts in a language. Those in `own` replace the defaults; pass false until the page set's texts are loaded. */
export function controlTexts(language: string, own: Partial<ControlTexts> | false = {}): ControlTexts {
  return { ...(words[language] ?? words.en), ...own }
}
