import { computed, watch } from 'vue'
import { ofUser, recordOf, usePeople, useRecord } from '#common'
import { host } from '#shell/host'
import { creationUserGiftLevel, mcnUserBelong } from './requests'

/** The user's profile as a creator: name and picture from the host, level and agency from the server. */
export function useOwnProfile() {
  const people = usePeople(host, 'getUserInfos')
  const level = useRecord(() => recordOf(creationUserGiftLevel()))
  const agency = useRecord(() => mcnUserBelong())
  watch(
    () => ofUser('uid'),
    (uid) => uid && people.ask([uid]),
    { immediate: true },
  )
  void level.reload()
  void agency.reload()
  return { me: computed(() => people.of(ofUser('uid'))), level, agency }
}
