export default {
  chat: {
    hint: 'Hint',
    jcgl: 'Confirm to remove association with this group',
    qr: 'Confirm',
    jccg: 'Successfully removed',
    rzql: 'Join Group Chat',
    edit: 'Edit',
    editDone: 'Done',
    cjql: 'Super Group Chat',
    ptql: 'Regular Group Chat',
    add: 'Add Group Chat',
    qlrs: 'Members',
    chat: 'Chat',
    join: 'Join',
  },
  associate: {
    qrgl: 'Confirm to associate with this group chat',
    glcg: 'Association successful',
    glsx: 'Association limit reached, please upgrade',
    qsj: 'Upgrade now',
    wdql: 'My Group Chats',
    cjcj: 'Super Group Chats I Created',
    glcj: 'Super Group Chats I Manage',
    cjpt: 'Regular Group Chats I Created',
    glpt: 'Regular Group Chats I Manage',
    qxgl: 'Cancel',
    gl: 'Associate',
    gldq: 'Associated with the current City',
    // Shown before the City's name.
    glqt: 'Associated to City: ',
  },
  upgrade: {
    qllx: 'Group Chat Type',
    slsx: 'Current Quantity/Maximum',
    tssl: 'Increase Quantity',
    zjzf: 'Total consume',
    // The number is the price to pay in tenths: 9 means 10 % off.
    xszk: 'Pay {count}/10 of the price',
    zfdb: 'Deduction of tokens:',
    zhye: 'Account Balance:',
    ljsj: 'Upgrade Now',
    zfcg: 'Payment Successful',
    sjsl: 'Upgrade Quantity',

    // No page shows these
    tips: 'BRIX payment method currently only supports in-platform assets. Using in-platform BRIX payment is more cost-effective.',
  },
  cityFollow: {
    gzcity: 'Follow City',
    // The City's name follows in quotation marks, and then a question mark.
    qxqr: 'Confirm to unfollow',
    qxcg: 'Unfollow successful',
    mycj: 'Cities I Created',
    mygz: 'Cities I Followed',
    // Shown after the number of followers.
    gz: 'Follow',
    qxgz: 'Unfollow',
  },
  cityDetail: {
    detail: 'Details',
    follower: 'Followers',
    right: 'City Rights',
    zyzs: 'Resource Showcase',
    cityjj: 'City Introduction',
    zwjj: 'No introduction available',
  },
  cityModify: {
    xgxx: 'Modify Information',
    bc: 'Save',
  },
  watchList: {
    title: 'Followers',
    gz: 'Follow',
    qxgz: 'Unfollow',
    hg: 'Follow Back',
    hxgz: 'Mutual Follow',
    gzcg: 'Followed Successfully',
    ddz: 'Waiting...',
    // No page shows these
    qbgz: 'Follow All',
  },
}
