/*
 * Mounts the pages as soon as this module is loaded, which `main.ts` starts without waiting for
 * the host. The texts are passed as functions or a `computed`, so that they follow the language in
 * use when they are read.
 */
import { computed } from 'vue'
import { createCopy } from '#common/clipboard/createCopy'
import { controlTexts } from '#common/i18n/controlTexts'
import { mountPageSet } from '#common/start/mountPageSet'
import App from './App.vue'
import { language, t } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'
import './theme.css'

mountPageSet({
  App,
  shell: {
    navigation,
    copy: createCopy({ copied: () => t('Copied'), failed: () => t('复制失败') }),
    main: useMainStore(),
    // The full screen width counts as 375, so a height of 75 becomes a fifth of the width.
    barInset: (height) => `calc(${height} * 100vw / 375)`,
    texts: computed(() => controlTexts(language(), { release: t('LJSX'), loading: t('JZZ'), refreshed: t('SXCG') })),
  },
  reports: { endpoint: import.meta.env.VITE_REPORTS_ENDPOINT_2, debugConsole: () => import('vconsole') },
})
