/*
 * Traditional Chinese texts for elapsed time, such as "5分鐘前".
 */
import type { BaseMessages } from '../messages'

export default {
  FZQ: '{data}分鐘前',
  XSQ: '{data}小時前',
  TQ: '{data}天前',
  GG: '剛剛',
} satisfies BaseMessages
