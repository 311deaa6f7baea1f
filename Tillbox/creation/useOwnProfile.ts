import { computed } from 'vue'
import { readStored, recordOf, usePeople, useRecord } from '#common'
import { host } from '#shell/host'
import { creationUserGiftLevel, mcnUserBelong } from './requests'

/** Who the user is as a creator: name and picture from the host, level and agency from the server. */
export function useOwnProfile() {
  const uid = readStored('meUid')
  const people = usePeople(host, 'getUserInfos')
  const level = useRecord(() => recordOf(creationUserGiftLevel()))
  const agency = useRecord(() => mcnUserBelong())
  void people.ask([uid])
  void level.reload()
  void agency.reload()
  return { me: computed(() => people.of(uid)), level, agency }
}
