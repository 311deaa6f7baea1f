/*
 * Malay texts for elapsed time, such as "5 minit lalu".
 */
import type { BaseMessages } from '../messages'

export default {
  FZQ: '{data} minit lalu',
  XSQ: '{data} jam lalu',
  TQ: '{data} hari lalu',
  GG: 'Baru sahaja',
} satisfies BaseMessages
