/** The kit's dialogs, which load when the first one is shown. */
import 'vant/es/dialog/style'

export { Dialog, showConfirmDialog, showDialog } from 'vant/es/dialog'
