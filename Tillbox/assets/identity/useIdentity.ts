import { computed, watch } from 'vue'
import { askUser, followPayments, listOf, rowsOf, tellUser, useAction, useRecord } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { navTo } from '#shell/navigation'
import {
  remittance_delBankCard,
  remittance_info,
  remittance_record,
  remittance_rule,
  remittance_unbindAlipay,
  verifyStatus,
  type PayoutBankCard,
} from './requests'
import { initialEntry, useIdentityEntry } from './store'

export const enterIdentity = () => navTo('/IdentityEntry/Input', { type: 0 })

/** Loads the user's identity and payout accounts, and lets the user change the identity and remove accounts. */
export function useIdentity() {
  const main = useMainStore()
  const entry = useIdentityEntry()

  const info = useRecord(remittance_info)
  const rule = useRecord(() => remittance_rule({}))
  const orders = useRecord(() => rowsOf(remittance_record({ pageNum: 1, pageSize: 1 })))
  followPayments(orders)
  const load = () => Promise.all([info.reload(), rule.reload(), orders.reload()])
  void load()

  watch(rule.record, (now) => now && main.setCustomerId(now.userId ?? ''))
  watch(info.record, (now) => entry.$patch(initialEntry(now)))

  const identity = computed(() => info.record.value?.authenticationInfo)
  const cards = computed(() => listOf(info.record.value?.remittanceUserBankCards))
  const isRejected = computed(() => identity.value?.verifyStatus === verifyStatus.rejected)

  const tellUneditable = () =>
    void tellUser({
      title: t('record.tip'),
      message: t('IdentityEntry.CurrentInformationUneditable'),
      button: t('WZDL'),
    })

  /** Opens the form. After the first remittance, only a rejected identity can be changed. */
  const { run: edit } = useAction({
    guards: [
      () => isRejected.value || Boolean(orders.record.value) || orders.reload(),
      () => isRejected.value || !orders.record.value?.length || tellUneditable(),
    ],
    done: enterIdentity,
  })

  /** Removes a bank card, or the Alipay account if no card is given. */
  const { busy: isRemoving, run: remove } = useAction({
    take: (card?: PayoutBankCard) => ({ card }),
    send: ({ card }) => (card ? remittance_delBankCard({ id: card.id }) : remittance_unbindAlipay({})),
    done(_result, { order: { card } }) {
      const left = card
        ? { remittanceUserBankCards: cards.value.filter(({ id }) => id !== card.id) }
        : { alipayAccount: '' }
      info.record.value = { ...info.record.value, ...left }
    },
    // Load the accounts again: the user may already have removed this account on another phone.
    refused: () => void info.reload(),
    unknown: info.restart,
  })

  async function askToRemove(card?: PayoutBankCard) {
    const sure = await askUser({
      title: t('IdentityEntry.QRSC'),
      message: t('IdentityEntry.ConfirmDeletingTheCurrentWithdrawalMethod'),
      no: t('record.cancel'),
      yes: t('record.confrim'),
      danger: true,
    })
    if (sure) await remove(card)
  }

  return {
    info: { ...info, reload: async () => (await load())[0] },
    rule: rule.record,
    identity,
    cards,
    isRejected,
    edit,
    isRemoving,
    askToRemove,
  }
}
