import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { moveClock, untilTownHour } from '../../test/town-hour.mjs';

/** The towns of the tests that run here, and `fetch` with their address before each path, as a page has it. */
async function serveTowns(): Promise<void> {
  moveClock(untilTownHour());
  const { localServer } = await import('../app');
  const server = createAdaptorServer({
    fetch: localServer({ testing: true }).fetch,
    overrideGlobalObjects: false,
  });
  await once(server.listen(0, '127.0.0.1').unref(), 'listening');
  const base = `http://localhost:${(server.address() as AddressInfo).port}`;
  const { fetch } = globalThis;
  globalThis.fetch = (asked, options) =>
    fetch(typeof asked === 'string' ? new URL(asked, base) : asked, options);
}

const here = globalThis as { towns?: Promise<void> };
here.towns ??= serveTowns();
await here.towns;
