import { customRef } from 'vue'
import { getItem, setItem } from '#common'
import { userStore } from '#shell/userStore'

/** A check box whose state is stored for each user. Local storage contains `mark` while the box is checked. */
function storedCheckBox(prefix: string, mark: string) {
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

export const useSkipsReminder = () => storedCheckBox('luckyBoxShowMoreInfo:', 'false')

export const useAgreesByDefault = () => storedCheckBox('luckyBoxAgreementDisc:', 'true')
