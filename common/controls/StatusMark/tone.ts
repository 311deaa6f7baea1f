/**
 * The kind of a status, which sets its icon and colour:
 *
 * - `waiting`: somebody has to act.
 * - `running`: it goes on by itself.
 * - `good` and `bad`: it has ended well or badly.
 * - `quiet`: it is of no importance.
 */
export type Tone = 'waiting' | 'running' | 'good' | 'bad' | 'quiet'
