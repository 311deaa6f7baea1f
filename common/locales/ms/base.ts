/*
 * Malay texts for general use: hints for input, messages about success or failure, and
 * pull-to-refresh.
 */
import type { BaseMessages } from '../messages'

/**
 * A key that is added to the English table breaks the type check here until it has a Malay text,
 * so add it to all languages together.
 */
export default {
  QXJHCDZ: 'Sila aktifkan stesen pengecas dahulu',
  SHHJKSC: 'Selepas mengumpul ganjaran, hasilkan poster dan kongsikan',
  QWJY: 'Mula berdagang',
  ZDSW: 'Maksimum empat tempat perpuluhan',
  XLSX: 'Tarik untuk memuat semula',
  LJSX: 'Lepaskan untuk memuat semula',
  JZZ: 'Memuatkan ',
  SXCG: 'Berjaya dimuat semula',
  noData: 'Tiada data',
  JQQD: 'Nantikan',
  copy: 'Berjaya disalin',
  copyFailed: 'Gagal menyalin',
  InsufficientBalance: 'Baki tidak mencukupi',
  maximum: 'Maks',
  SB: 'Gagal',
  SRYBBS: 'Sila masukkan gandaan 100',
  CZCG: 'Berjaya',
  WZDL: 'Faham',
  GX: 'Tahniah!',
  GXHD: 'Anda menerima {giveBrixAmount} BRIX hari ini',
} satisfies BaseMessages
