/*
 * Joins the Malay tables: the `base` texts lie at the top level, the others under their group's
 * name.
 */
import type { CommonMessages } from '../messages'
import base from './base'
import bill from './bill'
import exchange from './exchange'
import popup from './popup'
import Recharge from './Recharge'
import record from './record'

/**
 * A key in `base` must not be named like a group, since the group comes later and would replace
 * it.
 */
export default {
  ...base,
  exchange,
  record,
  bill,
  popup,
  Recharge,
} satisfies CommonMessages
