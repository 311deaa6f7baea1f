import { language } from '#shell/i18n'
import type { GameRuleOption } from '../requests'

/** A rule in the user's language, never in another. */
export function ruleText(option: GameRuleOption | undefined) {
  const texts: Record<string, string | undefined> = {
    zh: option?.ruleDesc,
    en: option?.ruleDescEn,
    es: option?.ruleDescEs,
    ms: option?.ruleDescMs,
  }
  return texts[language()] || '-'
}
