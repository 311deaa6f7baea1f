import { createApp } from 'vue'
import '#common/theme/tokens.css'
import '#common/theme/base.css'
import './panel.css'
import PhonePage from './PhonePage.vue'
import { calls, install, openChosen } from './phone'
import { settings } from './settings'

declare global {
  interface Window {
    /** Page sets call `install` to get their host. Browser tests read the calls and change the settings. */
    yaroPhone?: { install: typeof install; calls: typeof calls; settings: typeof settings }
  }
}

window.yaroPhone = { install, calls, settings }

createApp(PhonePage).mount('#phone')
void openChosen()
