/**
 * Holds the English texts whose keys make up the `Messages` type. Adding or removing a key here
 * makes the other languages fail to compile until they follow. Without `as const`, the values
 * count as plain strings, so translations may differ.
 */
export default {
  LJSX: 'Release immediate refresh',
  JZZ: 'loading ',
  SXCG: 'Refresh successful',
  copy: 'Replicating Success',
  copyFailed: 'Replicating Failed',
}
