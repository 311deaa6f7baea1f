import { t, type Key } from '#shell/i18n'
import { isLucky, isOneOf, RedPacketType, type Code } from './codes'

/** Returns a function that looks up the text for a code in `table`. Unknown codes have an empty text. */
export const labelsOf = (table: Partial<Record<number, Key>>) => (code: Code | undefined) => {
  const key = table[Number(code)]
  return key ? t(key).trim() : ''
}

export const conditionLabel = labelsOf({
  1: 'newRed.RHRKL',
  2: 'newRed.GUANZ',
  3: 'newRed.GZCITY',
  4: 'newRed.JRQLA',
  5: 'newRed.DIANZDQTZ',
  6: 'newRed.ZFDQTZ',
  7: 'newRed.PLDQTZ',
})

export function kindTag(type: Code | undefined) {
  if (isLucky(type)) return t('redEnvelope.PING')
  return isOneOf(type, RedPacketType.exclusive) ? t('redEnvelope.ZS') : ''
}
