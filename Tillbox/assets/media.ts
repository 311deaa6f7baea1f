import { postTo } from '../shell/server'

export const media_upload = postTo<{ url?: string }, FormData>('/media/upload/')

/** Uploads a picture and gives its address; nothing when the server refuses it, which the user has been told. */
export async function uploadPicture(file: File): Promise<string | undefined> {
  const form = new FormData()
  form.append('file', file)
  const { value: reply } = await media_upload(1, form)
  return (reply?.code === 0 && reply.result?.url) || undefined
}
