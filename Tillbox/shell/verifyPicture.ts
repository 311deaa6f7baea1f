import { toast } from '#common/notices/toast'
import { t } from './i18n'

const TYPES = ['jpg', 'jpeg', 'png', 'image/jpg', 'image/jpeg', 'image/png']
const MAX_BYTES = 10 * 1024 * 1024
const MIN_SIDE_PX = 500

/** Whether a file is a picture of at least 500 by 500 pixels. */
export async function validateImageResolution(file: File): Promise<boolean> {
  const address = URL.createObjectURL(file)
  try {
    const picture = new Image()
    // Old web views have no `decode()`.
    await new Promise((resolve, reject) => {
      picture.onload = resolve
      picture.onerror = reject
      picture.src = address
    })
    return picture.naturalWidth >= MIN_SIDE_PX && picture.naturalHeight >= MIN_SIDE_PX
  } catch {
    return false
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** Whether a chosen picture may be uploaded. If not, a toast tells the user why. */
export async function VerificationImg(file: File): Promise<boolean> {
  const refusal = !TYPES.includes(file.type)
    ? 'IdentityEntry.OnlyFormatsAreSupported'
    : file.size > MAX_BYTES
      ? 'IdentityEntry.ThePictureMustNotBeLargerThan10m'
      : !(await validateImageResolution(file)) && 'IdentityEntry.TheResolutionShouldBeGreaterThan500mm500'
  if (refusal) toast(t(refusal))
  return !refusal
}
