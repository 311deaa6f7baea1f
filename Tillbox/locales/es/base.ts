/*
 * Spanish texts for elapsed time, such as "Hace 5 min".
 */
import type { BaseMessages } from '../messages'

export default {
  FZQ: 'Hace {data} min',
  XSQ: 'Hace {data} h',
  TQ: 'Hace {data} d',
  GG: 'Ahora mismo',
} satisfies BaseMessages
