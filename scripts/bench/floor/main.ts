/*
 * Mounts a Vue app with one route, whose page draws three fixed rows from a Pinia store. No data
 * is requested, so the first render already contains the rows.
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
import { createApp, defineComponent, h } from 'vue'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'

/** The least that a page of ours can be: the same libraries, showing one short list. */
const useRows = defineStore('rows', {
  // The index becomes the age in days: 12.50 is dated today and 140.00 two days ago.
  state: () => ({ rows: ['12.50', '8.25', '140.00'].map((amount, day) => ({ amount, day })) }),
})

const Home = defineComponent(() => {
  // Taking `rows` out of the store works because the array is never replaced.
  const { rows } = useRows()
  return () =>
    h(PullRefresh, { modelValue: false, onRefresh: () => showToast('') }, () =>
      rows.map(({ amount, day }) =>
        h(Cell, {
          title: 'Payment',
          label: dayjs().subtract(day, 'day').format('YYYY-MM-DD'),
          value: new BigNumber(amount).toFormat(),
        })))
})

const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: Home }] })

createApp(RouterView).use(createPinia()).use(router).mount('#app')
