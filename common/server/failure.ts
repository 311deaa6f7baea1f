import type { ApiEnvelope } from './records'

/** The server's code for an expired session. */
export const SESSION_EXPIRED = 13

/**
 * A request that has failed. With a `reply`, the server has refused it. Without one, nobody knows whether the server has
 * carried it out.
 */
export class RequestFailure extends Error {
  constructor(
    message: string,
    readonly status?: number,
    readonly reply?: ApiEnvelope,
  ) {
    super(message)
  }
}

/** Whether a value has the form of a server reply. */
export const isEnvelope = (body: unknown): body is ApiEnvelope =>
  !(body instanceof Error) && typeof (body as Partial<ApiEnvelope> | null | undefined)?.code === 'number'
