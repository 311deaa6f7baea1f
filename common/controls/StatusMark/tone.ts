/** The kinds of states: waits for somebody, runs as it should, came out well, came out badly, without weight. */
export type Tone = 'waiting' | 'running' | 'good' | 'bad' | 'quiet'
