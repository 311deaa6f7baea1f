/*
 * Tells whether an address is the user's own, ignoring case.
 */
import { userStore } from '#shell/userStore'
import { isSameAddress } from './figures'

export const isMine = (address: string | undefined) => isSameAddress(address, userStore().userInfo.address)
