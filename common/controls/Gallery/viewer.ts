/** The full-screen viewer, which loads when the first picture is opened. */
import 'vant/es/image-preview/style'
import './viewer.css'

export { showImagePreview } from 'vant/es/image-preview'
