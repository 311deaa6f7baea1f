export default {
  LJSX: 'Release immediate refresh',
  JZZ: 'loading ',
  SXCG: 'Refresh successful',
  copy: 'Success Copy',
  City专属: 'City exclusive',
  Picker: {
    QX: 'Cancel',
  },
  redEnvelope: {
    XZDB: 'Select Token',
  },
}
