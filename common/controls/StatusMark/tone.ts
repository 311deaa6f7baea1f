/**
 * The kind of a status, which sets its colour: `waiting` for somebody to act, `running` by itself, ended `good` or `bad`, or
 * `quiet` if it is of no importance.
 */
export type Tone = 'waiting' | 'running' | 'good' | 'bad' | 'quiet'
