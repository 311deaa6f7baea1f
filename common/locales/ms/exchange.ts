/*
 * Malay texts about BRIX and VEMM holdings, the actions on them, and the daily energy conversion
 * with its rules.
 */
import type { CommonMessages } from '../messages'

/**
 * The rules depend on one another: points count in steps of 100, can be added until 24:00
 * Singapore time, and bring BRIX on the next day, when the VEMM is deducted too. If one of these
 * changes, check the other paragraphs as well. `{ exchangeRate }` occurs in two texts with
 * different units, BRIX per 100 VEMM and percent, and the same number fits both: 20 BRIX per 100
 * VEMM are 20%.
 */
export default {
  SHJL: 'Rekod perolehan',
  PledgeRedemptionProgress: 'Kemajuan penebusan cagaran',
  PledgeRatioQuantity: 'Jumlah cagaran padanan',
  YaroChargingStation: 'Stesen pengecas Yaro',
  MyBRIX: 'BRIX saya',
  BRIXTip: 'Hanya termasuk aset anda dalam apl, bukan aset anda di blockchain',
  Recharge: 'Deposit',
  Withdrawal: 'Keluarkan',
  transfer: 'Pindahan',
  stake: 'Cagaran',
  active: 'Pengaktifan',
  redemption: 'Penebusan',
  BRIXFC: 'Dividen',
  history: 'Sejarah',
  energyConversion: 'Penukaran tenaga',
  deadline: 'Baki masa hari ini',
  Ended: 'Sudah tamat hari ini',
  NotStarted: 'Belum bermula hari ini',
  Committed: 'Dimasukkan hari ini',
  PledgeRatioNum: 'Jumlah BRIX padanan',
  PledgeRequired: 'Setiap 100 VEMM memerlukan { exchangeRate } BRIX',
  PledgeRatio: 'Nisbah padanan: { exchangeRate }%',
  AvailableVEMM: 'Jumlah VEMM tersedia',
  AvailableBRIX: 'Jumlah BRIX tersedia',
  InputConversion: 'Masukkan untuk penukaran',
  ActivateEnergyPool: 'Aktifkan kolam tenaga',
  EnergyConversionRules: 'Peraturan penukaran tenaga',
  ParticipationMethods:
    'Cara penyertaan: Dalam tempoh aktiviti harian, pengguna boleh memasukkan sejumlah mata VEMM untuk menerima dividen BRIX yang setara. Selepas BRIX berjaya diagihkan, mata VEMM yang dimasukkan akan ditolak daripada baki VEMM anda, tanpa menjejaskan mata terkumpul anda.',
  ParticipationCriteria:
    'Syarat dan had penyertaan: Minimum bagi setiap penukaran ialah 100 mata VEMM. Pengguna boleh menambah mata sebelum pukul 24:00 waktu Singapura pada hari aktiviti. Mata ditukar dalam gandaan 100 tanpa had maksimum.',
  conversionAlgorithm:
    'Cara pengiraan: Dividen BRIX harian pengguna A = mata penukaran terkumpul pengguna A / jumlah mata penukaran terkumpul semua pengguna * jumlah agihan harian.',
  DistributionTime:
    'Masa dan cara agihan: BRIX yang berjaya ditukar akan dimasukkan ke baki BRIX pengguna dalam apl pada hari berikutnya.',
} satisfies CommonMessages['exchange']
