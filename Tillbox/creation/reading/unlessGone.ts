import { RequestFailure, resultOf } from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'

/** Server errors and expired sessions don't count as refusals: they don't mean that the text is gone. */
const isRefusal = ({ reply, status = 0 }: RequestFailure) => reply && reply.code !== SESSION_EXPIRED && status < 500

/** Resolves to undefined if the server refuses a text, which means that it no longer exists. Rethrows other failures. */
export const unlessGone = <Answer>(call: Promise<Answer>) =>
  resultOf(call).catch((error: unknown) => {
    if (error instanceof RequestFailure && isRefusal(error)) return undefined
    throw error
  })
