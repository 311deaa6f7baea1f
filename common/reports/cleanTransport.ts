import { makeFetchTransport } from '@sentry/vue'
import { withoutUserData } from './withoutUserData'

type Transport = ReturnType<typeof makeFetchTransport>
type Envelope = Parameters<Transport['send']>[0]
type Item = Envelope[1][number]

/**
 * Removes the user's data from the recording of a session, and compresses its events if possible. A recording has a line with
 * its number, and then the events as JSON.
 */
async function cleanRecording(recording: string) {
  const start = recording.indexOf('\n') + 1
  const events = new Blob([JSON.stringify(withoutUserData(JSON.parse(recording.slice(start))))])
  const packed =
    'CompressionStream' in window
      ? await new Response(events.stream().pipeThrough(new CompressionStream('deflate'))).blob()
      : events
  return new Uint8Array(await new Response(new Blob([recording.slice(0, start), packed])).arrayBuffer())
}

async function cleanItem([header, content]: Item) {
  if (header.type !== 'replay_recording') return [header, withoutUserData(content)]
  const recording = await cleanRecording(content as string)
  return [{ ...header, length: recording.length }, recording]
}

/** The client's transport, but it removes the user's data from everything that it sends. */
export function makeCleanTransport(options: Parameters<typeof makeFetchTransport>[0]): Transport {
  const transport = makeFetchTransport(options)
  return {
    ...transport,
    async send([header, items]) {
      return transport.send([withoutUserData(header), await Promise.all(items.map(cleanItem))] as Envelope)
    },
  }
}
