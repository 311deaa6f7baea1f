/** The full-screen viewer, which loads when the first picture is opened. */
import 'vant/es/image-preview/style'

export { showImagePreview } from 'vant/es/image-preview'
