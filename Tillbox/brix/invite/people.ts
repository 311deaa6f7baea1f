/*
 * Creates one `people` value on import, which all importing modules share.
 */
import { usePeople } from '#common'
import { host } from '#shell/host'

export const people = usePeople(host, 'getUserInfosUpdate')
