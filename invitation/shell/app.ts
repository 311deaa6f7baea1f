/*
 * Mounts the app as a side effect of being imported, handing the shared start code this app's
 * navigation, store and texts. The control texts are computed, so they follow the language and its
 * loading.
 */
import { computed } from 'vue'
import { createCopy } from '#common/clipboard/createCopy'
import { controlTexts } from '#common/i18n/controlTexts'
import { mountPageSet } from '#common/start/mountPageSet'
import App from './App.vue'
import { hasTexts, language, t } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'

mountPageSet({
  App,
  shell: {
    navigation,
    copy: createCopy({ copied: () => t('copy'), failed: () => t('copyFailed') }),
    main: useMainStore(),
    // Takes a height without a unit, measured on a screen 375 wide: 44 becomes 44px there and 88px
    // at 750.
    barInset: (height) => `calc(${height} * 100vw / 375)`,
    texts: computed(() =>
      controlTexts(
        language(),
        hasTexts() && {
          release: t('释放立即刷新'),
          loading: t('加载中'),
          refreshed: t('刷新成功'),
          offline: t('网络异常，请稍后重试'),
          reload: t('重新加载'),
        },
      ),
    ),
  },
  reports: { endpoint: import.meta.env.VITE_REPORTS_ENDPOINT, personalData: true },
})
