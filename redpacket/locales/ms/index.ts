import type { Messages } from '../messages'
import account from './account'
import base from './base'
import chain from './chain'
import envelopes from './envelopes'
import luckyBoxes from './luckyBoxes'

export default {
  ...account,
  ...base,
  ...chain,
  ...envelopes,
  ...luckyBoxes,
} satisfies Messages
