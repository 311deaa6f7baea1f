import { askHost } from '../../common/start/askHost'
import { host } from './host'

/** To be called once it is known which rankings are open: links to them depend on it. */
export let boardsKnown: () => void
const boards = new Promise<void>((resolve) => (boardsKnown = resolve))

export const answers = askHost(host, { argsAfter: boards })
