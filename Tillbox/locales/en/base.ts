/**
 * English texts for elapsed time; {data} is the count.
 */
export default {
  FZQ: '{data} minutes ago',
  XSQ: '{data} hours ago',
  TQ: '{data} days ago',
  GG: 'Just now',
}
