import { RequestFailure, resultOf } from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'

/** A server that stumbles, or a session that has ended, says nothing about the text. */
const isRefusal = ({ reply, status = 0 }: RequestFailure) => reply && reply.code !== SESSION_EXPIRED && status < 500

/** The server refuses a text that no longer exists: there is none then. All other failures are worth another try. */
export const unlessGone = <Answer>(call: Promise<Answer>) =>
  resultOf(call).catch((error: unknown) => {
    if (error instanceof RequestFailure && isRefusal(error)) return undefined
    throw error
  })
