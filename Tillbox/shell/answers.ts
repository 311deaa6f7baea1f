/*
 * Sets up the shared askHost for this app's host.
 */
import { askHost } from '#common/start/askHost'
import { host } from './host'

export const answers = askHost(host, { argsWithUser: true })
