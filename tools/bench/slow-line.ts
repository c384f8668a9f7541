import { request } from 'node:http';
import { createSecureServer } from 'node:http2';
import { type AddressInfo, createServer } from 'node:net';
import { Duplex, Transform } from 'node:stream';
import { certificate } from './certificate';

/** There and back, ms. */
const LATENCY = 600;
const BYTES_PER_MS = 60;
const PACKET = 1400;

const pause = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/** What goes in comes out half the latency later; each packet of all connections waits for its turn. */
function way(): () => Transform {
  let free = 0;
  return () =>
    new Transform({
      async transform(part: Buffer, _encoding, done) {
        for (let at = 0; at < part.length; at += PACKET) {
          const packet = part.subarray(at, at + PACKET);
          free = Math.max(free, performance.now()) + packet.length / BYTES_PER_MS;
          await pause(free - performance.now());
          setTimeout(() => this.push(packet), LATENCY / 2);
        }
        done();
      },
      flush: done => void setTimeout(done, LATENCY / 2),
    });
}

/**
 * One bar of signal between the browser and the server, which speaks HTTP/2 as a town's own does. All connections share the
 * line, also those of the offline worker, which the browser's own way to slow down a page leaves out.
 */
export async function slowLine(to: number): Promise<{ port: number; close(): void }> {
  const [up, down] = [way(), way()];
  const town = createSecureServer(certificate, (asked, answer) => {
    const headers = Object.entries(asked.headers).filter(([name]) => !name.startsWith(':'));
    const { method, url: path } = asked;
    const passed = request({ port: to, method, path, headers: Object.fromEntries(headers) }, given => {
      const { connection, 'keep-alive': _, 'transfer-encoding': __, ...rest } = given.headers;
      answer.writeHead(given.statusCode!, rest);
      given.pipe(answer);
    });
    passed.on('error', () => answer.stream.close());
    answer.on('close', () => passed.destroy());
    asked.pipe(passed);
  });
  const line = createServer(browser => {
    const writable = down();
    writable.pipe(browser);
    browser.on('error', () => {});
    town.emit('connection', Duplex.from({ readable: browser.pipe(up()), writable }));
  });
  await new Promise<void>(ready => line.listen(0, '127.0.0.1', ready));
  return { port: (line.address() as AddressInfo).port, close: () => void line.close() };
}
