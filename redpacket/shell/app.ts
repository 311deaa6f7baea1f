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
    copy: createCopy({ copied: () => t('copy') }),
    main: useMainStore(),
    barInset: (height) => `calc(${height} * 100vw / 375)`,
    texts: computed(() =>
      controlTexts(language(), {
        release: t('LJSX'),
        loading: t('JZZ'),
        refreshed: t('SXCG'),
        empty: t('transaction.ZWSJ'),
      }),
    ),
  },
  reports: { endpoint: import.meta.env.VITE_REPORTS_ENDPOINT },
})
