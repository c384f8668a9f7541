import { type AddressInfo, connect, createServer } from 'node:net';
import { Transform } from 'node:stream';

/** There and back, ms. */
const LATENCY = 600;
const BYTES_PER_MS = 60;
const PACKET = 1400;

const pause = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/** What goes in comes out half the latency later; each packet waits for its turn. */
const way = (turn: (bytes: number) => Promise<void>): Transform =>
  new Transform({
    async transform(part: Buffer, _encoding, done) {
      for (let at = 0; at < part.length; at += PACKET) {
        const packet = part.subarray(at, at + PACKET);
        await turn(packet.length);
        setTimeout(() => this.push(packet), LATENCY / 2);
      }
      done();
    },
    flush: done => void setTimeout(done, LATENCY / 2),
  });

/**
 * One bar of signal between the browser and the server. All connections share it, also those of the offline worker, which
 * the browser's own way to slow down a page leaves out.
 */
export async function slowLine(to: number): Promise<{ port: number; close(): void }> {
  let free = 0;
  const turn = async (bytes: number): Promise<void> => {
    free = Math.max(free, performance.now()) + bytes / BYTES_PER_MS;
    await pause(free - performance.now());
  };
  const line = createServer(browser => {
    const server = connect(to, '127.0.0.1');
    const end = (): void => {
      browser.destroy();
      server.destroy();
    };
    browser.on('error', end).on('close', end);
    server.on('error', end);
    browser.pipe(way(async () => {})).pipe(server);
    server.pipe(way(turn)).pipe(browser);
  });
  await new Promise<void>(ready => line.listen(0, '127.0.0.1', ready));
  return { port: (line.address() as AddressInfo).port, close: () => void line.close() };
}
