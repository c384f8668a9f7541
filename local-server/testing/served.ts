import { moveClock, untilTownHour } from '../../test/town-hour.mjs';

/** Serves the towns of the tests that run here; `fetch` begins each path with their address, as a page does. */
async function serveTowns(): Promise<void> {
  moveClock(untilTownHour());
  const { serve } = await import('../serve');
  const server = await serve({ port: 0, dist: 'dist', testing: true });
  server.unref();
  const { fetch } = globalThis;
  globalThis.fetch = (asked, options) => {
    // The server closes a line after some refusals: the next request has its own.
    const headers = new Headers(options?.headers);
    headers.set('Connection', 'close');
    const address = typeof asked === 'string' ? new URL(asked, `http://127.0.0.1:${server.port}`) : asked;
    return fetch(address, { ...options, headers });
  };
}

// Once for all files that run here.
const here = globalThis as { towns?: Promise<void> };
here.towns ??= serveTowns();
await here.towns;
