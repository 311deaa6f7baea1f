import { createBridge } from '#common/host/createBridge'
import { createHost } from '#common/host/createHost'

export const host = createHost(
  createBridge({
    codedHandlers: ['getUserInfosUpdate'],
    lastingReplies: ['userInfosCallBack'],
  }),
)
export const { openUrl } = host
