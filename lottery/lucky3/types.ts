import type { InjectionKey, Ref } from 'vue'
import type { Key } from '#shell/i18n'

export enum Lucky3BetType {
  EXACT_SUM = 1,
  RANGE = 2,
  SAME = 3,
}

/** Reads a bet type from a route or a record. Unknown values count as the first type. */
export const readBetType = (value: unknown): Lucky3BetType =>
  [Lucky3BetType.RANGE, Lucky3BetType.SAME].find((type) => type === Number(value)) ?? Lucky3BetType.EXACT_SUM

export interface Lucky3TypeTheme {
  title: Key
  /** The number of columns in the option grid. */
  optionRowNumber: number
  mappingBetValue: Partial<Record<string, Key>>
  /** CSS variables. Set them as the style of an element to give everything inside the colours of the bet type. */
  colors: Record<`--${string}`, string>
}

export const Lucky3TypeTheme: Record<Lucky3BetType, Lucky3TypeTheme> = {
  [Lucky3BetType.EXACT_SUM]: {
    title: '红蓝挑战',
    optionRowNumber: 2,
    mappingBetValue: { '0-13': '蓝', '14-27': '红' },
    colors: { '--hero-top': '#fd6', '--hero-foot': '#ffc94d' },
  },
  [Lucky3BetType.RANGE]: {
    title: '区间探险',
    optionRowNumber: 3,
    mappingBetValue: { '0-5': '淡蓝', '6-10': '深蓝', '11-15': '紫色', '16-20': '淡红', '21-27': '深红' },
    colors: {
      '--hero-top': '#c9e4ff',
      '--hero-foot': '#9cc8fb',
      '--page': '#f2f7fe',
      '--sunk': '#e8f0fb',
      '--line': '#dde8f6',
      '--skeleton': '#dde8f6',
      '--accent': '#172e63',
      '--on-accent': '#fff',
      '--accent-deep': '#173a80',
      '--accent-wash': '#e2eeff',
    },
  },
  [Lucky3BetType.SAME]: {
    title: '数字组合',
    optionRowNumber: 3,
    mappingBetValue: {},
    colors: {
      '--hero-top': '#e4d7ff',
      '--hero-foot': '#c9b2fb',
      '--page': '#f7f4fe',
      '--sunk': '#f0eafb',
      '--line': '#e7dff6',
      '--skeleton': '#e7dff6',
      '--accent': '#4c2299',
      '--on-accent': '#fff',
      '--accent-deep': '#4c2299',
      '--accent-wash': '#eee5ff',
    },
  },
}

/**
 * The colours of an option, as CSS variables: `--hue` for text and solid areas, `--hue-light` for highlights,
 * `--hue-wash` for backgrounds.
 */
const hue = (strong: string, light: string) => ({ '--hue': strong, '--hue-light': light, '--hue-wash': `${light}2e` })

const violet = hue('#6428cf', '#a780fa')
const plain = hue('#565f70', '#a3adbd')

export const Lucky3OptionTheme: Partial<Record<string, ReturnType<typeof hue>>> = {
  '0-13': hue('#1a4fcc', '#5c9dff'),
  '14-27': hue('#b81c1c', '#ff7566'),
  '0-5': hue('#03628f', '#4cc3f7'),
  '6-10': hue('#1e3a9e', '#5b7cf0'),
  '11-15': hue('#7a20c4', '#bd7cf8'),
  '16-20': hue('#b32454', '#ff93ad'),
  '21-27': hue('#96151b', '#ee5555'),
  全相同: violet,
  两个相同: violet,
  全不相同: violet,
}

export const optionColors = (betValue?: string | number | null) => Lucky3OptionTheme[betValue ?? ''] ?? plain

/** The text key of an option's name. */
export function betValueLabel(betType: Lucky3BetType, betValue: string): Key | undefined {
  return Number(betType) === Lucky3BetType.SAME
    ? (betValue as Key)
    : Lucky3TypeTheme[betType]?.mappingBetValue[betValue]
}

export interface Lucky3Config {
  type: Readonly<Ref<Lucky3BetType>>
  configs: Readonly<Ref<Lucky3TypeTheme>>
}

export const Lucky3ConfigInjectionKey: InjectionKey<Lucky3Config> = Symbol('Lucky3ConfigInjectionKey')
