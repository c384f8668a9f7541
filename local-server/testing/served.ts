import { moveClock, untilTownHour } from '../../test/town-hour.mjs';

/** Serves the towns of the tests that run here; `fetch` begins each path with their address, as a page does. */
async function serveTowns(): Promise<void> {
  moveClock(untilTownHour());
  const { serve } = await import('../serve');
  const server = await serve({ port: 0, dist: 'dist', testing: true });
  server.unref();
  const { fetch } = globalThis;
  globalThis.fetch = (asked, options) =>
    fetch(typeof asked === 'string' ? new URL(asked, `http://localhost:${server.port}`) : asked, options);
}

// Once for all files that run here.
const here = globalThis as { towns?: Promise<void> };
here.towns ??= serveTowns();
await here.towns;
