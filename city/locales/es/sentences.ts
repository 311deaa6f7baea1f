/*
 * Gives the Spanish texts for the Chinese phrases that serve as keys, covering Cities, payments,
 * rights and token applications. The entries follow the order and the section comments of the
 * English file, which makes the two easy to compare side by side. Only the keys are tied to
 * English: the compiler checks that each one is there, but not what its text says. A changed
 * English text therefore has to be carried over by hand.
 */
import type { SentencesMessages } from '../messages'

export default {
  // The application for a City and its information
  Logo: 'Logo',
  'City Dapp URL': 'URL de la dapp de la City',
  '仅支持jpg/png上传，推荐分辨率为 640*640，文件大小小于 100KB，保持视觉元素居中':
    'Formato jpg o png. Se recomienda 640\u00a0×\u00a0640, menos de 100\u00a0KB y la imagen centrada.',
  上传失败: 'No se pudo subir',
  '上传文件过大！': 'El archivo es demasiado grande',
  '保存中...': 'Guardando…',
  '保存成功...': 'Guardado',
  编辑: 'Editar',

  // City center, square and followers
  'loading...': 'Cargando…',
  'ID：': 'ID: ',
  更多: 'Más',
  City广场: 'Plaza City',
  'Banner 文案': 'Descubre Cities',
  这是一条banner的副标题: 'Encuentra una comunidad y síguela',
  关注City: 'Cities que sigo',
  查看全部: 'Ver todas',
  All: 'Todas',
  关注: 'seguidores',
  city已下架: 'Esta City se dio de baja',
  暂无内容: 'No hay contenido',

  // Payments
  首次免费: 'Gratis',
  限时免费: 'Gratis',
  选择代币: 'Elige un token',
  確認: 'Confirmar',

  // Rights and linked tokens
  关联代币: 'Tokens vinculados',
  City可关联的代币数量上限: 'Máximo de tokens que puedes vincular a la City',
  City首页可展示的社交媒体资源链接数量上限: 'Máximo de enlaces a redes sociales en la portada de la City',
  已关联: 'Vinculados',
  已展示: 'Visibles',
  剩余: 'Disponibles',
  管理: 'Gestionar',
  已禁用: 'Desactivado',
  申请代币: 'Solicitar token',
  关联中: 'Vinculado',

  // The guide to a token application
  申请说明: 'Cómo solicitarlo',
  代币申请说明: 'Sobre la solicitud de un token',
  '每一个已开通的 City 都可以免费申请一个代币。申请通过的代币将自动关联到您所选择的 City，并且支持以下功能：':
    'Cada City activada puede solicitar un token gratis. Una vez aprobado, se vincula automáticamente a la City que elijas y ofrece estas funciones:',
  '站内充值 和 站内提现': 'Depósitos y retiros en la app',
  City群聊中使用代币发送红包: 'Sobres rojos con el token en los grupos de la City',
  '更多功能，敬请期待！': '¡Pronto habrá más funciones!',
  代币申请要求: 'Requisitos del token',
  '代币必须具备 市场流通价值，并在相应的市场中有一定的流动性。':
    'El token debe tener valor de mercado y cierta liquidez.',
  '代币必须符合 站内链路要求，即必须能够在平台内完成有效的交易和功能操作。':
    'El token debe cumplir los requisitos técnicos de la plataforma para poder usarse en sus transacciones y funciones.',
  '代币申请需要填写相关资料，请确保填写准确，申请成功后不可修改。':
    'Comprueba que los datos de la solicitud sean correctos: una vez aprobada, no podrás cambiarlos.',
  '代币必须符合平台政策，且不能涉及任何非法、欺诈性或违反平台规定的行为。':
    'El token debe cumplir las políticas de la plataforma y no estar relacionado con actividades ilegales, fraudulentas o contrarias a sus normas.',
  重要提醒: 'Importante',
  '代币审核通过后不可编辑，请在申请前确保所有信息无误。一旦审核通过的代币出现违规行为，平台有权禁用该代币，且该代币无法重新申请。':
    'Un token aprobado no se puede editar, así que revisa todos los datos antes de solicitarlo. Si incumple las normas, la plataforma puede desactivarlo y no se podrá volver a solicitar.',
  '我们鼓励大家遵守相关规定，确保平台和社区的健康发展。如果您有任何问题或疑虑，请随时联系官方客服。':
    'Respeta las normas para cuidar la plataforma y su comunidad. Si tienes dudas, contacta con el soporte oficial.',
  '我已知晓，去申请': 'Entendido, solicitar',

  // The steps of a token application
  代币入驻申请: 'Solicitud de token',
  选择申请City: 'Elegir City',
  合约校验: 'Verificar contrato',
  其他信息: 'Otros datos',
  完成: 'Listo',
  上一步: 'Anterior',
  下一步: 'Siguiente',
  提示: 'Aviso',
  好的: 'Entendido',
  '请确认是否退出编辑，退出后信息将不被保留': '¿Quieres salir? Los datos no se guardarán.',
  直接退出: 'Salir',
  暂不退出: 'Ahora no',

  // Token application: choosing the City
  申请入驻代币的City: 'City que solicita el token',
  申请成功后将自动关联本City: 'Una vez aprobado, se vinculará a esta City.',
  选择City: 'Elige una City',
  更换: 'Cambiar',
  暂时还没有创建City: 'Aún no has creado ninguna City',
  申请City: 'Solicitud de City',
  当前有未提交的City申请: 'Tienes una solicitud de City sin enviar',
  '当前City有正在审核中的代币申请，是否继续申请，如果您没有剩余关联数量将会导致提交失败':
    'Esta City ya tiene una solicitud de token en revisión. Si no te quedan cupos para vincular tokens, el envío fallará. ¿Quieres continuar?',
  继续申请: 'Continuar',
  暂不申请: 'Ahora no',

  // Token application: checking the contract
  所属公链: 'Red',
  请选择所属公链: 'Elige una red',
  合约地址: 'Dirección del contrato',
  请输入合约地址: 'Escribe la dirección del contrato',
  粘贴: 'Pegar',
  合约地址有误: 'Dirección de contrato no válida',
  '合约地址有误，请检查您输入的合约地址是否正确':
    'La dirección del contrato no es válida. Comprueba que esté bien escrita.',
  '该代币已经为平台热门代币，无需申请': 'Este token ya es popular en la plataforma. No hace falta solicitarlo.',

  // Linking a token that the platform already knows
  合约地址已存在: 'Este contrato ya existe',
  '检测到本合约地址申请已通过，您可以直接关联本代币':
    'Este contrato ya está aprobado. Puedes vincular el token directamente.',
  '检测到本合约地址正在申请中，无法重复提交': 'Este contrato ya está en revisión y no se puede volver a enviar.',
  确认关联: 'Confirmar vinculación',
  我的City: 'Mi City',
  确认是否要关联以下代币: '¿Quieres vincular este token?',
  暂不关联: 'Ahora no',
  立即关联: 'Vincular',
  关联成功: 'Token vinculado',

  // Token application: the facts about the token
  代币名称: 'Nombre del token',
  代币精度: 'Decimales',
  代币Logo: 'Logo del token',
  请上传代币Logo: 'Sube el logo del token',
  代币缩写: 'Símbolo del token',
  代币缩写仅支持数字和字母: 'El símbolo solo admite números y letras',
  发行总量: 'Suministro total',
  请输入发行总量: 'Escribe el suministro total',
  发行总量有误: 'Suministro total no válido',
  流通总量: 'Suministro circulante',
  请输入流通总量: 'Escribe el suministro circulante',
  流通总量有误: 'Suministro circulante no válido',
  官方链接: 'Enlace oficial',
  请输入官方链接: 'Escribe el enlace oficial',
  官方链接有误: 'Enlace oficial no válido',
  '是否已经在CEX/DEX上流通': '¿Cotiza en CEX/DEX?',
  是: 'Sí',
  否: 'No',
  代币简介: 'Descripción del token',
  请输入代币简介: 'Describe el token',
  请确认提交的信息是否正确: 'Confirma que los datos son correctos',
  再检查一遍: 'Revisar',
  提交: 'Enviar',
  提交成功: 'Solicitud enviada',
  '我们正在审核您的申请。通过审核之后，我们将通过官方助手给你发送信息通知您':
    'Estamos revisando tu solicitud. Cuando se apruebe, te avisaremos a través del asistente oficial.',
  查看申请: 'Ver solicitud',

  // The details of a token and of its application
  详情: 'Detalles',
  已通过: 'Aprobado',
  审核中: 'En revisión',
  未通过: 'Rechazado',
  基础信息: 'Datos básicos',
  关于: 'Acerca del token',
  提交申请时间: 'Fecha de envío',
  审核处理时间: 'Fecha de revisión',
  反馈: 'Comentarios',
  提现: 'Retirar',
  充值: 'Depositar',
  重新申请: 'Volver a solicitar',

  // No page shows these
  请输入代币缩写: 'Escribe el símbolo del token',
  关联City: 'Vincular City',
  剩余关联数量: 'Cupos disponibles',
  '代币缩写（仅支持英文字母）': 'Símbolo del token (solo letras)',
} satisfies SentencesMessages
