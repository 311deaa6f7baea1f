/** The kinds of states: on its way, came out well, settled, came out badly, without weight. */
export type Tone = 'waiting' | 'good' | 'done' | 'bad' | 'quiet'
