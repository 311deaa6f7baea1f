import { computed } from 'vue'
import { t } from './i18n'

/**
 * Texts for a `RefreshFrame`. Unlike the default texts, they include "Pull to refresh...", which is shown until the
 * user has pulled far enough.
 */
export const pullTexts = computed(() => ({
  pull: t('下拉即可刷新...'),
  release: t('釋放即可刷新...'),
  loading: t('載入中'),
  refreshed: t('刷新成功'),
}))
