/*
 * Keeps the state of the remittance form and files the order in two steps. `apply` checks the
 * balance and opens the sheet with a copy of the amount; `submit` then sends that copy with the
 * payout account. The identity, the rule and the balances start loading at once, and `canApply`
 * stays false until there is an account and an amount that the rule allows.
 */
import { computed, reactive, ref, watch } from 'vue'
import { coveredBy, followPayments, listOf, toast, USDT, useAction, usePayment, useRecord, type Id } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { backedUp, confirmed } from '../guards'
import { remittance_info, remittance_rule } from '../identity/requests'
import { user_balance_list } from '../requests'
import { payoutWays, type PayoutWay } from './payoutWays'
import { remittance_apply } from './requests'
import { estimateOf, isSendable } from './terms'

/** The logic of the remittance page, from the empty form to the submitted order. */
export function useRemittance() {
  const main = useMainStore()

  const info = useRecord(remittance_info)
  const rule = useRecord(() => remittance_rule({}))
  const balances = useRecord(() => user_balance_list({ coinTypes: [USDT] }))
  const load = () => Promise.all([info.reload(), rule.reload(), balances.reload()])
  void load()
  followPayments(rule, balances)

  // Stays undefined until the list has loaded, so an unknown balance differs from 0. A loaded list
  // without the coin, such as [], gives 0.
  const balance = computed(() => balances.record.value && (listOf(balances.record.value)[0]?.balance ?? 0))
  // `ContactLink` needs this id to open the chat with customer service.
  watch(rule.record, (now) => now && main.setCustomerId(now.userId ?? ''))

  const amount = ref('')
  const chosenWay = ref<PayoutWay>()
  const payWay = computed<PayoutWay | undefined>(() => chosenWay.value ?? payoutWays(info.record.value)[0])
  const canApply = computed(() => Boolean(payWay.value) && isSendable(amount.value, rule.record.value))

  /**
   * The confirmation sheet. It has an amount of its own, which stays visible while the sheet closes and the form is cleared.
   */
  const sheet = reactive({ visible: false, amount: '' })
  const filed = ref<{ visible: boolean; id?: Id }>({ visible: false })

  const { busy: opening, run: apply } = useAction({
    take: () => ({ amount: amount.value }),
    guards: [
      coveredBy({
        balance: () => balance.value,
        reload: balances.reload,
        cost: (order) => order.amount,
        short: () => toast(t('withdraw.YEBZ')),
      }),
    ],
    done(_result, { order }) {
      Object.assign(sheet, { visible: true, amount: order.amount })
      // The terms in `submit` are estimated from this rule, so it is fetched again while the user
      // reads the sheet.
      void rule.reload()
    },
  })

  const { busy, run: submit } = usePayment({
    name: 'remittance',
    // Reads the amount from the sheet, not from the form, so what is sent is what the user saw
    // there. Without a payout account there is no order.
    take: () =>
      payWay.value && {
        application: {
          withdrawAmount: sheet.amount,
          collectionAccount: payWay.value.account,
          accountType: payWay.value.type,
        },
        terms: { gets: estimateOf(sheet.amount, rule.record.value) },
      },
    needs: [rule],
    guards: [backedUp],
    confirm: confirmed,
    send: ({ application }) => remittance_apply(application),
    empty: () => (amount.value = ''),
    done(id) {
      // The dialog opens for any answer, but an id is kept only if it is a string or a number.
      filed.value = { visible: true, id: typeof id === 'string' || typeof id === 'number' ? id : undefined }
    },
  })

  return {
    /** The user's identity and payout accounts. */
    info,
    rule,
    balances,
    balance,
    load,
    amount,
    chosenWay,
    payWay,
    canApply,
    opening,
    apply,
    sheet,
    busy,
    submit,
    filed,
  }
}
