import type { ApiEnvelope } from './records'

export const SESSION_EXPIRED = 13

/** Why a call failed. With a `reply` the server has refused; without one nobody knows what it did. */
export class RequestFailure extends Error {
  constructor(
    message: string,
    readonly status?: number,
    readonly reply?: ApiEnvelope,
  ) {
    super(message)
  }
}

export const isEnvelope = (body: unknown): body is ApiEnvelope =>
  !(body instanceof Error) && typeof (body as Partial<ApiEnvelope> | null | undefined)?.code === 'number'
