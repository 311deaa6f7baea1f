/*
 * Accepts an uploaded picture from the form field `file` and answers with the address that
 * keepFile returns for it.
 */
import { endpoint, feature, refuse } from '../endpoint'
import { keepFile } from '../files'

export default feature({
  endpoints: [
    endpoint<FormData, { url: string }>('POST', '/media/upload/:id', (_world, { body, base }) => {
      // A body that is not a form becomes null and is refused like a missing file.
      const file = body instanceof FormData ? body.get('file') : null
      if (!(file instanceof File) || !file.type.startsWith('image/')) refuse(100110, 'Please choose a picture')
      return { url: keepFile(file, base) }
    }),
  ],
})
