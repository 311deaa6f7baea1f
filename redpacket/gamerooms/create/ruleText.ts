import { language } from '#shell/i18n'
import type { GameRuleOption } from '../requests'

/** The rule in the user's language, or "-" if the server has no such text. */
export function ruleText(option: GameRuleOption | undefined) {
  const texts: Record<string, string | undefined> = {
    zh: option?.ruleDesc,
    en: option?.ruleDescEn,
    es: option?.ruleDescEs,
    ms: option?.ruleDescMs,
  }
  return texts[language()] || '-'
}
