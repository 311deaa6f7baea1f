/** The kinds of states: on its way, running as it should, came out well, settled, came out badly, without weight. */
export type Tone = 'waiting' | 'running' | 'good' | 'done' | 'bad' | 'quiet'
