/**
 * Maps Chinese phrases, used directly as keys, to the English texts for Cities, their rights and
 * token applications. The object is flat, and its keys define `SentencesMessages`, so the Spanish
 * and Malay files must have exactly the same ones. A key has to match character for character,
 * including full-width punctuation: 'ID：' has a wide colon, although its text has a plain one and
 * a space. Keys with punctuation or spaces need quotes; the others are valid identifiers without
 * them. Even the entries that no page shows are part of the type, so removing one means removing
 * it in every language.
 */
export default {
  // The application for a City and its information
  Logo: 'Logo',
  'City Dapp URL': 'City Dapp URL',
  '仅支持jpg/png上传，推荐分辨率为 640*640，文件大小小于 100KB，保持视觉元素居中':
    'Supports jpg/png, recommended size 640x640, file size <100KB, center visuals.',
  上传失败: 'Upload failed',
  '上传文件过大！': 'Uploaded file is too large!',
  '保存中...': 'Saving...',
  '保存成功...': 'Saved successfully',
  编辑: 'Edit',

  // City center, square and followers
  'loading...': 'loading...',
  'ID：': 'ID: ',
  更多: 'More',
  City广场: 'City Square',
  'Banner 文案': 'Discover Cities',
  这是一条banner的副标题: 'Find a community and follow it',
  关注City: 'Followed Cities',
  查看全部: 'View All',
  All: 'All',
  // Shown after the number of followers.
  关注: 'Followers',
  city已下架: 'This City has been taken down',
  暂无内容: 'No content available',

  // Payments
  首次免费: 'Free',
  限时免费: 'Free',
  选择代币: 'Select Token',
  確認: 'Confirm',

  // Rights and linked tokens
  关联代币: 'Linked Token',
  City可关联的代币数量上限: 'Max Tokens per City',
  City首页可展示的社交媒体资源链接数量上限: 'Max number of social media resource links displayed on the City homepage',
  已关联: 'Linked',
  已展示: 'Displayed',
  剩余: 'Remaining',
  管理: 'Manage',
  已禁用: 'Disabled',
  申请代币: 'Apply for Token',
  关联中: 'Associating',

  // The guide to a token application
  申请说明: 'Application Instructions',
  代币申请说明: 'Token Application Info',
  '每一个已开通的 City 都可以免费申请一个代币。申请通过的代币将自动关联到您所选择的 City，并且支持以下功能：':
    'Each City can apply for one free token. Approved tokens are auto-linked to the city with these features:',
  '站内充值 和 站内提现': 'Internal Deposit & Withdrawal',
  City群聊中使用代币发送红包: 'Send Tokens in City Group Chats',
  '更多功能，敬请期待！': 'More features coming soon!',
  代币申请要求: 'Token Application Requirements',
  '代币必须具备 市场流通价值，并在相应的市场中有一定的流动性。': 'Token must have market value and liquidity.',
  '代币必须符合 站内链路要求，即必须能够在平台内完成有效的交易和功能操作。':
    'Token must meet internal platform requirements for transactions and functions.',
  '代币申请需要填写相关资料，请确保填写准确，申请成功后不可修改。':
    'Ensure accurate information for token application. No changes after submission.',
  '代币必须符合平台政策，且不能涉及任何非法、欺诈性或违反平台规定的行为。':
    'Token must comply with platform policies and not involve illegal or fraudulent activities.',
  重要提醒: 'Important Reminder',
  '代币审核通过后不可编辑，请在申请前确保所有信息无误。一旦审核通过的代币出现违规行为，平台有权禁用该代币，且该代币无法重新申请。':
    'Once approved, token info cannot be edited. Violating tokens will be banned and cannot be applied for again.',
  '我们鼓励大家遵守相关规定，确保平台和社区的健康发展。如果您有任何问题或疑虑，请随时联系官方客服。':
    'Please follow the guidelines for a healthy platform. Contact support for any issues.',
  '我已知晓，去申请': 'I Understand, Apply Now',

  // The steps of a token application
  代币入驻申请: 'Token Listing Application',
  选择申请City: 'Select City to Apply',
  合约校验: 'Contract Verification',
  其他信息: 'Other Info',
  完成: 'Complete',
  上一步: 'Previous',
  下一步: 'Next',
  提示: 'Tip',
  好的: 'Okay',
  '请确认是否退出编辑，退出后信息将不被保留': 'Confirm if you want to exit editing. Changes will not be saved.',
  直接退出: 'Exit Now',
  暂不退出: 'Exit Later',

  // Token application: choosing the City
  申请入驻代币的City: 'City for Token Listing',
  申请成功后将自动关联本City: 'Automatically linked to the city after approval.',
  选择City: 'Select City',
  更换: 'Change',
  暂时还没有创建City: 'City not created yet',
  // Used for a button, and as the label of the City in a token's details.
  申请City: 'Apply for City',
  当前有未提交的City申请: 'There is an unsubmitted City application',
  '当前City有正在审核中的代币申请，是否继续申请，如果您没有剩余关联数量将会导致提交失败':
    'There are pending token applications for this City. Proceeding without remaining links will cause submission failure.',
  继续申请: 'Continue',
  暂不申请: 'Do Not Apply',

  // Token application: checking the contract
  所属公链: 'Public Chain',
  请选择所属公链: 'Select Public Chain',
  合约地址: 'Contract Address',
  请输入合约地址: 'Enter Contract Address',
  粘贴: 'Paste',
  合约地址有误: 'Invalid Contract Address',
  '合约地址有误，请检查您输入的合约地址是否正确': 'Invalid address. Please check the contract address.',
  '该代币已经为平台热门代币，无需申请': 'This token is already popular, no need to apply.',

  // Linking a token that the platform already knows
  合约地址已存在: 'Contract Address Exists',
  '检测到本合约地址申请已通过，您可以直接关联本代币':
    'This contract address is approved. You can link the token directly.',
  '检测到本合约地址正在申请中，无法重复提交': 'This contract address is already under review. Cannot resubmit.',
  确认关联: 'Confirm Link',
  我的City: 'My City',
  确认是否要关联以下代币: 'Confirm link to the following token?',
  暂不关联: 'Do Not Link',
  立即关联: 'Link Now',
  关联成功: 'Linked Successfully',

  // Token application: the facts about the token
  代币名称: 'Token Name',
  代币精度: 'Token Precision',
  代币Logo: 'Token Logo',
  请上传代币Logo: 'Upload Token Logo',
  代币缩写: 'Token Symbol',
  代币缩写仅支持数字和字母: 'Token symbol only supports numbers and letters',
  发行总量: 'Total Supply',
  请输入发行总量: 'Enter Total Supply',
  发行总量有误: 'Total supply is invalid',
  流通总量: 'Circulating Supply',
  请输入流通总量: 'Enter Circulating Supply',
  流通总量有误: 'Invalid Circulating Supply',
  官方链接: 'Official Link',
  请输入官方链接: 'Enter Official Link',
  官方链接有误: 'Invalid Official Link',
  '是否已经在CEX/DEX上流通': 'Is it on CEX/DEX?',
  是: 'Yes',
  否: 'No',
  代币简介: 'Token Description',
  请输入代币简介: 'Enter Token Description',
  请确认提交的信息是否正确: 'Please confirm if the submitted information is correct',
  再检查一遍: 'Check Again',
  提交: 'Submit',
  提交成功: 'Submitted Successfully',
  '我们正在审核您的申请。通过审核之后，我们将通过官方助手给你发送信息通知您':
    'We are reviewing your application. Once approved, we will notify you via the official assistant.',
  查看申请: 'View',

  // The details of a token and of its application
  详情: 'Details',
  已通过: 'Approved',
  审核中: 'Under Review',
  未通过: 'Denied',
  基础信息: 'Basic Info',
  关于: 'About',
  提交申请时间: 'Application Submitted',
  审核处理时间: 'Review Time',
  反馈: 'Feedback',
  提现: 'Withdraw',
  充值: 'Deposit',
  重新申请: 'Reapply',

  // No page shows these
  请输入代币缩写: 'Enter Token Symbol',
  关联City: 'Link City',
  剩余关联数量: 'Remaining Links',
  '代币缩写（仅支持英文字母）': 'Token Symbol (letters only)',
}
