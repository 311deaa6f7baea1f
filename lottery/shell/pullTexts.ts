import { computed } from 'vue'
import { t } from './i18n'

/** For the `RefreshFrame` of the pages that say "Pull to refresh..." until letting go does refresh. */
export const pullTexts = computed(() => ({
  pull: t('下拉即可刷新...'),
  release: t('釋放即可刷新...'),
  loading: t('載入中'),
  refreshed: t('刷新成功'),
}))
