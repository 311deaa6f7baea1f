/*
 * Mounts a Vue app with one route, whose page starts a request during setup and draws a cell for
 * each row once the reply has filled the Pinia store. The rows therefore can't be painted before
 * one reply from the API.
 */
import { BigNumber } from 'bignumber.js'
import dayjs from 'dayjs'
import { createPinia, defineStore } from 'pinia'
import { Cell } from 'vant/es/cell'
import 'vant/es/cell/style'
import { PullRefresh } from 'vant/es/pull-refresh'
import 'vant/es/pull-refresh/style'
import { showToast } from 'vant/es/toast'
import 'vant/es/toast/style'
import { createApp, defineComponent, h, ref } from 'vue'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'

/**
 * The baseline that screens are compared with. It is the smallest page with the libraries of the page sets: it loads a
 * short list from the server and shows it.
 */
const useRows = defineStore('rows', () => {
  const rows = ref<{ symbolName: string; coinType: number }[]>([])
  async function load() {
    const reply = await fetch('/api/user/coin/page', {
      method: 'POST',
      headers: { authtoken: 'session-10086421-baseline', 'Content-Type': 'application/json' },
      body: '{"pageNum":1,"pageSize":3}',
    })
    rows.value = ((await reply.json()) as { result: { list: typeof rows.value } }).result.list
  }
  return { rows, load }
})

const Home = defineComponent(() => {
  const store = useRows()
  // Not awaited, because an async setup would need a `Suspense` around the page.
  void store.load()
  // Rows are read through the store on each render, since `load` replaces the array. `coinType`
  // also serves as a number of days: 3 gives the date three days ago and the value "3".
  return () =>
    h(PullRefresh, { modelValue: false, onRefresh: () => showToast('') }, () =>
      store.rows.map(({ symbolName, coinType }) =>
        h(Cell, {
          title: symbolName,
          label: dayjs().subtract(coinType, 'day').format('YYYY-MM-DD'),
          value: new BigNumber(coinType).toFormat(),
        }),
      ),
    )
})

const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: Home }] })

createApp(RouterView).use(createPinia()).use(router).mount('#app')
