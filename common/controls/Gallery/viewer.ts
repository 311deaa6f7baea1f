/** Vant's full-screen viewer, in a file of its own because it loads only when the first picture is opened. */
import 'vant/es/image-preview/style'
import './viewer.css'

export { showImagePreview } from 'vant/es/image-preview'
