/*
 * Gives the Malay texts for the Chinese phrases that serve as keys, from the City's own
 * information to the details of a token application. `ms/index.ts` spreads this object last, at
 * the top level, so a phrase here would win over an equal key from another part. The keys come
 * from the English file: a new phrase starts there, and this file then fails to compile until it
 * has the phrase too.
 */
import type { SentencesMessages } from '../messages'

/**
 * A mistyped key is caught twice, as one that is unknown and one that is missing; an ordinary
 * comma in place of the full-width one in '更多功能，敬请期待！' is enough. City stays untranslated and has
 * the same form for one or many, as in 'City ini' and 'City diikuti'. 关注 is in lower case because
 * it follows the number of followers, as in "12 pengikut". 申请City serves as both a button and a
 * label, so its text is a noun phrase that fits either place. Several keys share a text, such as
 * 'Nanti' for three ways to decline, but each belongs to a different question and can change
 * alone.
 */
export default {
  // The application for a City and its information
  Logo: 'Logo',
  'City Dapp URL': 'URL dapp City',
  '仅支持jpg/png上传，推荐分辨率为 640*640，文件大小小于 100KB，保持视觉元素居中':
    'Format jpg/png. Disyorkan 640 × 640, kurang daripada 100\u00a0KB dan imej di tengah.',
  上传失败: 'Gagal memuat naik',
  '上传文件过大！': 'Fail terlalu besar',
  '保存中...': 'Menyimpan...',
  '保存成功...': 'Berjaya disimpan',
  编辑: 'Edit',

  // City center, square and followers
  'loading...': 'Memuatkan...',
  'ID：': 'ID: ',
  更多: 'Lagi',
  City广场: 'Dataran City',
  'Banner 文案': 'Terokai City',
  这是一条banner的副标题: 'Cari komuniti dan ikutinya',
  关注City: 'City diikuti',
  查看全部: 'Lihat semua',
  All: 'Semua',
  关注: 'pengikut',
  city已下架: 'City ini telah dialih keluar',
  暂无内容: 'Tiada kandungan',

  // Payments
  首次免费: 'Percuma',
  限时免费: 'Percuma',
  选择代币: 'Pilih token',
  確認: 'Sahkan',

  // Rights and linked tokens
  关联代币: 'Token dipautkan',
  City可关联的代币数量上限: 'Bilangan maksimum token yang boleh dipautkan ke City',
  City首页可展示的社交媒体资源链接数量上限: 'Bilangan maksimum pautan media sosial di laman utama City',
  已关联: 'Dipautkan',
  已展示: 'Dipaparkan',
  剩余: 'Baki',
  管理: 'Urus',
  已禁用: 'Dinyahdayakan',
  申请代币: 'Mohon token',
  关联中: 'Dipautkan',

  // The guide to a token application
  申请说明: 'Panduan permohonan',
  代币申请说明: 'Tentang permohonan token',
  '每一个已开通的 City 都可以免费申请一个代币。申请通过的代币将自动关联到您所选择的 City，并且支持以下功能：':
    'Setiap City yang telah diaktifkan boleh memohon satu token secara percuma. Token yang diluluskan dipautkan secara automatik ke City pilihan anda dan menyokong fungsi berikut:',
  '站内充值 和 站内提现': 'Deposit dan pengeluaran dalam apl',
  City群聊中使用代币发送红包: 'Hantar angpau dengan token dalam kumpulan City',
  '更多功能，敬请期待！': 'Nantikan lebih banyak fungsi!',
  代币申请要求: 'Syarat permohonan token',
  '代币必须具备 市场流通价值，并在相应的市场中有一定的流动性。': 'Token mesti mempunyai nilai pasaran dan kecairan.',
  '代币必须符合 站内链路要求，即必须能够在平台内完成有效的交易和功能操作。':
    'Token mesti memenuhi keperluan teknikal platform supaya boleh digunakan untuk transaksi dan fungsinya.',
  '代币申请需要填写相关资料，请确保填写准确，申请成功后不可修改。':
    'Pastikan maklumat permohonan tepat. Maklumat tidak boleh diubah selepas permohonan diluluskan.',
  '代币必须符合平台政策，且不能涉及任何非法、欺诈性或违反平台规定的行为。':
    'Token mesti mematuhi dasar platform dan tidak terlibat dalam aktiviti haram, penipuan atau pelanggaran peraturan platform.',
  重要提醒: 'Peringatan penting',
  '代币审核通过后不可编辑，请在申请前确保所有信息无误。一旦审核通过的代币出现违规行为，平台有权禁用该代币，且该代币无法重新申请。':
    'Token yang diluluskan tidak boleh diedit, jadi semak semua maklumat sebelum memohon. Jika token melanggar peraturan, platform berhak menyahdayakannya dan token itu tidak boleh dimohon semula.',
  '我们鼓励大家遵守相关规定，确保平台和社区的健康发展。如果您有任何问题或疑虑，请随时联系官方客服。':
    'Sila patuhi peraturan demi platform dan komuniti yang sihat. Jika ada pertanyaan, hubungi khidmat pelanggan rasmi.',
  '我已知晓，去申请': 'Saya faham, mohon sekarang',

  // The steps of a token application
  代币入驻申请: 'Permohonan token',
  选择申请City: 'Pilih City',
  合约校验: 'Semak kontrak',
  其他信息: 'Maklumat lain',
  完成: 'Selesai',
  上一步: 'Kembali',
  下一步: 'Seterusnya',
  提示: 'Makluman',
  好的: 'OK',
  '请确认是否退出编辑，退出后信息将不被保留': 'Adakah anda mahu keluar? Maklumat tidak akan disimpan.',
  直接退出: 'Keluar',
  暂不退出: 'Nanti',

  // Token application: choosing the City
  申请入驻代币的City: 'City yang memohon token',
  申请成功后将自动关联本City: 'Dipautkan ke City ini secara automatik selepas diluluskan.',
  选择City: 'Pilih City',
  更换: 'Tukar',
  暂时还没有创建City: 'Anda belum mencipta City',
  申请City: 'Permohonan City',
  当前有未提交的City申请: 'Ada permohonan City yang belum dihantar',
  '当前City有正在审核中的代币申请，是否继续申请，如果您没有剩余关联数量将会导致提交失败':
    'City ini mempunyai permohonan token yang sedang disemak. Jika tiada baki slot pautan, penghantaran akan gagal. Teruskan?',
  继续申请: 'Teruskan',
  暂不申请: 'Nanti',

  // Token application: checking the contract
  所属公链: 'Rangkaian',
  请选择所属公链: 'Sila pilih rangkaian',
  合约地址: 'Alamat kontrak',
  请输入合约地址: 'Masukkan alamat kontrak',
  粘贴: 'Tampal',
  合约地址有误: 'Alamat kontrak tidak sah',
  '合约地址有误，请检查您输入的合约地址是否正确': 'Alamat kontrak tidak sah. Sila semak alamat yang anda masukkan.',
  '该代币已经为平台热门代币，无需申请': 'Token ini sudah popular di platform dan tidak perlu dimohon.',

  // Linking a token that the platform already knows
  合约地址已存在: 'Alamat kontrak sudah wujud',
  '检测到本合约地址申请已通过，您可以直接关联本代币':
    'Alamat kontrak ini sudah diluluskan. Anda boleh terus memautkan token ini.',
  '检测到本合约地址正在申请中，无法重复提交': 'Alamat kontrak ini sedang disemak dan tidak boleh dihantar semula.',
  确认关联: 'Sahkan pautan',
  我的City: 'City saya',
  确认是否要关联以下代币: 'Pautkan token berikut?',
  暂不关联: 'Nanti',
  立即关联: 'Pautkan',
  关联成功: 'Berjaya dipautkan',

  // Token application: the facts about the token
  代币名称: 'Nama token',
  代币精度: 'Perpuluhan token',
  代币Logo: 'Logo token',
  请上传代币Logo: 'Sila muat naik logo token',
  代币缩写: 'Simbol token',
  代币缩写仅支持数字和字母: 'Simbol token hanya boleh mengandungi nombor dan huruf',
  发行总量: 'Jumlah bekalan',
  请输入发行总量: 'Masukkan jumlah bekalan',
  发行总量有误: 'Jumlah bekalan tidak sah',
  流通总量: 'Bekalan dalam edaran',
  请输入流通总量: 'Masukkan bekalan dalam edaran',
  流通总量有误: 'Bekalan dalam edaran tidak sah',
  官方链接: 'Pautan rasmi',
  请输入官方链接: 'Masukkan pautan rasmi',
  官方链接有误: 'Pautan rasmi tidak sah',
  '是否已经在CEX/DEX上流通': 'Didagangkan di CEX/DEX?',
  是: 'Ya',
  否: 'Tidak',
  代币简介: 'Pengenalan token',
  请输入代币简介: 'Masukkan pengenalan token',
  请确认提交的信息是否正确: 'Sila pastikan maklumat yang dihantar betul',
  再检查一遍: 'Semak semula',
  提交: 'Hantar',
  提交成功: 'Berjaya dihantar',
  '我们正在审核您的申请。通过审核之后，我们将通过官方助手给你发送信息通知您':
    'Kami sedang menyemak permohonan anda. Selepas diluluskan, kami akan memaklumkan anda melalui pembantu rasmi.',
  查看申请: 'Lihat',

  // The details of a token and of its application
  详情: 'Butiran',
  已通过: 'Diluluskan',
  审核中: 'Dalam semakan',
  未通过: 'Ditolak',
  基础信息: 'Maklumat asas',
  关于: 'Perihal',
  提交申请时间: 'Masa dihantar',
  审核处理时间: 'Masa semakan',
  反馈: 'Maklum balas',
  提现: 'Keluarkan',
  充值: 'Deposit',
  重新申请: 'Mohon semula',

  // No page shows these
  请输入代币缩写: 'Masukkan simbol token',
  关联City: 'Pautkan City',
  剩余关联数量: 'Baki slot pautan',
  '代币缩写（仅支持英文字母）': 'Simbol token (huruf sahaja)',
} satisfies SentencesMessages
