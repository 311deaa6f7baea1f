import flag from './china.svg'
import type { CountryItem } from './requests'

/** The preselected nationality if none is on record. */
export const china: CountryItem = {
  countryCode: 'cn',
  countryNameEn: 'China',
  countryNameZh: '中华人民共和国',
  id: '87',
  image: flag,
}
