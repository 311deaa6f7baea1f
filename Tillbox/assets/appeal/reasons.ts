import type { Key } from '#shell/i18n'

/** Why a remittance is appealed: what the form offers, and how the appeal then reads. */
export const reasons: { code: number; offered: Key; filed: Key }[] = [
  { code: 1, offered: 'remit.MSD', filed: 'remit.JEWZ' },
  { code: 0, offered: 'remit.JEBS', filed: 'remit.JEBS' },
  { code: 2, offered: 'remit.QT', filed: 'remit.QT' },
]
