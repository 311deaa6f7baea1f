/*
 * Creates the bridge and the host on top of it once, for all importers to share.
 */
import { createBridge } from '#common/host/createBridge'
import { createHost } from '#common/host/createHost'

export const bridge = createBridge({
  codedHandlers: ['getUserInfosUpdate', 'getBalance', 'getRPC', 'getGroupInfos'],
})

export const host = createHost(bridge)
export const { openUrl } = host
