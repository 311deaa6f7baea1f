import { customRef } from 'vue'
import { getItem, setItem } from '#common'
import { userStore } from '#shell/userStore'

/** A tick that is kept per user: `mark` stands under the key while it is set. */
function storedTick(prefix: string, mark: string) {
  const user = userStore()
  const keyOf = () => prefix + user.userInfo.uid
  return customRef<boolean>((track, trigger) => ({
    get: () => (track(), getItem(keyOf()) === mark),
    set(isSet) {
      if (isSet) setItem(keyOf(), mark)
      else localStorage.removeItem(keyOf())
      trigger()
    },
  }))
}

export const useSkipsReminder = () => storedTick('luckyBoxShowMoreInfo:', 'false')

export const useAgreesByDefault = () => storedTick('luckyBoxAgreementDisc:', 'true')
