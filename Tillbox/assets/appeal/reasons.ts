import type { Key } from '#shell/i18n'

/** The reasons for an appeal. `offered` is the text in the form, `filed` the text on the page of the appeal. */
export const reasons: { code: number; offered: Key; filed: Key }[] = [
  { code: 1, offered: 'remit.MSD', filed: 'remit.JEWZ' },
  { code: 0, offered: 'remit.JEBS', filed: 'remit.JEBS' },
  { code: 2, offered: 'remit.QT', filed: 'remit.QT' },
]
