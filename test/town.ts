import { afterEach, expect, vi } from 'vitest';
import { forgetCatalogue } from '../src/server/copies/known-catalogue';
import { settleBase } from '../src/server/link/base';
import { SV } from '../src/server/state';
import type { SignIn } from '../src/server/types';
import { startClock } from '../src/shell/phone-clock';

interface Received {
  method: string;
  path: string;
  key?: string;
  user?: number;
  body?: string;
  status: number;
  again: boolean;
}

/** Towns that were told to fail, by their addresses. */
const failing = new Set<string>();

/** A fault that no request meets tests nothing: it is described wrongly. One may still be on its way. */
const allMet = (base: string): Promise<void> =>
  vi.waitFor(async () => {
    const unmet: unknown = await (await fetch(`${base}/test/fault`)).json();
    expect(unmet, 'Faults that no request has met').toEqual([]);
  });

afterEach(async () => {
  const towns = [...failing];
  failing.clear();
  for (const base of towns) await allMet(base);
});

/** A fresh town of the local server for one test, with the app's server client pointed at it. */
export function freshTown(kind = 'test') {
  const base = `${location.origin}/t/${kind}-${crypto.randomUUID()}`;
  localStorage.clear();
  void forgetCatalogue();
  localStorage.setItem('qz-server', base);
  settleBase();
  // Each town has a clock of its own.
  startClock();
  Object.assign(SV, { on: false, user: null, cfg: null, as: '' });

  const tell = (path: string, method = 'POST', body?: object): Promise<Response> =>
    fetch(`${base}/${path}`, { method, body: JSON.stringify(body) });
  const fail = (fault: object): Promise<Response> => {
    failing.add(base);
    return tell('test/fault', 'POST', { times: 99, ...fault });
  };
  const mend = async (): Promise<void> => {
    failing.delete(base);
    await allMet(base);
    await tell('test/fault', 'DELETE');
  };
  const log = async (): Promise<Received[]> => (await fetch(`${base}/test/log`)).json();
  return {
    /** From now on requests go wrong in this way, until `mend`. */
    fail,
    /** Done when requests have met them. */
    met: () => allMet(base),
    mend,
    /** What `begin` asks for there is answered only after `meanwhile`. Done when the page has had that answer. */
    late: async (path: string, begin: () => unknown, meanwhile: () => unknown): Promise<void> => {
      const before = (await log()).length;
      const held = async () => (await log()).slice(before).find(one => one.path.split('?')[0] === path);
      await fail({ path, times: 1, held: true });
      void begin();
      await vi.waitFor(async () => expect(await held(), path).toBeDefined());
      await meanwhile();
      await mend();
      await vi.waitFor(async () => expect((await held())!.status, path).toBeGreaterThan(0));
      // What the page makes of it.
      await new Promise(done => setTimeout(done, 150));
    },
    restart: () => tell('test/restart'),
    /** Replaces records of the town. */
    set: (records: object) => tell('test/town', 'POST', records),
    /** All that it keeps. */
    records: async (): Promise<unknown> => (await fetch(`${base}/test/town`)).json(),
    /** Changes a listing, by its title. */
    change: (listing: { title: string; [field: string]: unknown }) => tell('test/item', 'POST', listing),
    /** Lets so many milliseconds go by. */
    wait: (ms: number) => tell('test/wait', 'POST', { ms }),
    /** Whether a request for this has reached the town, answered or not. */
    hasHeard: async (sought: string): Promise<boolean> => (await log()).some(({ path }) => path === sought),
    /** What reached the town, whole. */
    received: async (): Promise<Received[]> => (await log()).filter(({ status }) => status > 0),
    /** Asks beside the app, as somebody else's phone does. */
    async as(
      email: string,
    ): Promise<SignIn & { ask(method: string, path: string, body?: object): Promise<unknown> }> {
      const session = (await (await tell('test/sign-in', 'POST', { email })).json()) as SignIn;
      const headers = { 'X-QZ-Token': session.token };
      const ask = async (method: string, path: string, body?: object): Promise<unknown> => {
        const sent = await fetch(`${base}/api/${path}`, { method, headers, body: JSON.stringify(body) });
        const said = await sent.json();
        // Whoever names no price pays what they read.
        const isNews = said?.reason === 'price' && !('shown' in (body ?? {}));
        return isNews ? ask(method, path, { ...body, shown: said.now }) : said;
      };
      return { ...session, ask };
    },
  };
}
