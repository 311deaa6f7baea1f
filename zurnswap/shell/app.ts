/*
 * Mounts the app with its shell: navigation, copying, the main store and the texts of the shared
 * controls, which are computed again when the language changes.
 */
import { computed } from 'vue'
import { createCopy } from '#common/clipboard/createCopy'
import { controlTexts } from '#common/i18n/controlTexts'
import { mountPageSet } from '#common/start/mountPageSet'
import './theme.css'
import App from './App.vue'
import { hasTexts, language, t } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'

mountPageSet({
  App,
  shell: {
    navigation,
    copy: createCopy({ copied: () => t('Copied'), failed: () => t('copyFailed') }),
    main: useMainStore(),
    // `height` must be a number without a unit: 88 gives 138 * 100vw / 750, which is 69px on a
    // screen 375px wide.
    barInset: (height) => `calc((${height} + 50) * 100vw / 750)`,
    texts: computed(() =>
      controlTexts(
        language(),
        hasTexts() && {
          release: t('LJSX'),
          loading: t('JZZ'),
          refreshed: t('SXCG'),
          offline: t('网络异常，请稍后重试'),
          reload: t('重新加载'),
        },
      ),
    ),
  },
  reports: { endpoint: import.meta.env.VITE_REPORTS_ENDPOINT, debugConsole: () => import('vconsole') },
})
