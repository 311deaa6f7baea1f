/*
 * Builds the display texts for an upgrade's term and for a group's level, both through the
 * translation function, so they follow the language in use. A numeric term code is turned into a
 * text key by its position in a list, while the permanent term skips that list.
 */
import { joined, t, type Key } from '#shell/i18n'
import { PERMANENT } from './packages'

/**
 * The position is the `mealType` code, from 0 for a day to 4 for a year, so reordering or
 * inserting entries would show wrong terms.
 */
const units: Key[] = [
  'groupUpgarde.TIAN',
  'groupUpgarde.ZHOU',
  'groupUpgarde.YUE',
  'groupUpgarde.JI',
  'groupUpgarde.NIAN',
]

/**
 * Puts the term's count and its translated unit together. With `mealType` 2 and `effectiveTime` 3,
 * `units[2]` is the key ending in YUE, and `joined` gets 3 and its translation.
 */
export function termName({ mealType, effectiveTime }: { mealType?: number; effectiveTime?: number }) {
  // This has to come first: 100 is no position in `units`, and a permanent term shows no count.
  if (Number(mealType) === PERMANENT) return t('groupUpgarde.YJ')
  // A missing type becomes position -1, which gives undefined just as an unknown code does.
  const unit = units[mealType ?? -1]
  // Without a unit, `t` isn't called, and `joined` gets undefined as its second value.
  return joined(effectiveTime, unit && t(unit))
}

/**
 * A missing level shows as a dash, while level 0 still shows as V0, because `??` only replaces
 * null and undefined. `isSuper` is tested for truthiness, so a numeric group type fits: 1 picks
 * CJQ and 0 picks PTQ.
 */
export const levelName = (level: number | undefined, isSuper: unknown) =>
  `V${level ?? '-'} ${t(isSuper ? 'groupUpgarde.CJQ' : 'groupUpgarde.PTQ')}`
