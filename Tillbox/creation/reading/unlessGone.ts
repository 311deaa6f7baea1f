import { RequestFailure, resultOf } from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'

/** The server refuses a text that no longer exists: there is none then. Only a missing reply is worth another try. */
export const unlessGone = <Answer>(call: Promise<Answer>) =>
  resultOf(call).catch((error: unknown) => {
    if (error instanceof RequestFailure && error.reply && error.reply.code !== SESSION_EXPIRED) return undefined
    throw error
  })
