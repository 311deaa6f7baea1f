import { copyText } from '#common/clipboard/copyText'
import { toast } from '#common/notices/toast'
import { t } from './i18n'

export function copy(text: string) {
  // An empty text counts as a failed copy.
  toast(t(text && copyText(text) ? 'copy' : 'copyFailed'))
}
