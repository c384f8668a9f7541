import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { type Context, Hono } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { personWith } from './accounts';
import { type OpenTown, openTown } from './towns';

/** What is to go wrong with the next requests to a path; without a path, with any. */
interface Fault {
  path?: string;
  method?: string;
  /** How often; once when left out. */
  times?: number;
  /** Milliseconds to wait before anything happens. */
  delay?: number;
  /** Refuse with this status, and this text. */
  status?: number;
  error?: string;
  /** Cut the line, before the work is done or after it. */
  drop?: 'before' | 'after';
}

/** One request that reached the town. */
export interface Received {
  method: string;
  /** Behind `/api/`, with its query. */
  path: string;
  key?: string;
  user?: number;
  /** The text of its body; forms have none. */
  body?: string;
  /** 0 when the line was cut. */
  status: number;
  /** It was answered with the first answer to the same key. */
  again: boolean;
}

/** For tests: towns that fail on demand, restart, and tell what they received. */
export function testing(open: (c: Context) => OpenTown) {
  const faults = new Map<OpenTown, Fault[]>();
  const received = new Map<OpenTown, Received[]>();
  /** When the line of a request was cut: browsers send it again at once by themselves, and that is cut too. */
  const cuts = new Map<string, number>();
  const app = new Hono<{ Bindings: HttpBindings }>();

  app.post('/test/fault', async c => {
    const town = open(c);
    faults.set(town, [...(faults.get(town) ?? []), { times: 1, ...(await c.req.json<Fault>()) }]);
    return c.json({});
  });
  app.delete('/test/fault', c => c.json({ ended: faults.delete(open(c)) }));
  app.get('/test/log', c => c.json(received.get(open(c)) ?? []));
  /** Replaces records of the town: {health: …}, {orders: […]}. */
  app.post('/test/town', async c => {
    const town = open(c);
    Object.assign(town.town, await c.req.json());
    town.save();
    return c.json({});
  });
  app.post('/test/restart', c => {
    const town = open(c);
    Object.assign(town, openTown(town.store, c.req.param('town') ?? ''));
    return c.json({});
  });

  app.use('/api/*', async (c, next) => {
    const town = open(c);
    const { method } = c.req;
    const path = c.req.url.split('/api/')[1]!;
    const key = c.req.header('Idempotency-Key');
    const request = [c.req.param('town'), method, path, key].join(' ');
    if (Date.now() - (cuts.get(request) ?? 0) < RESENT_AT_ONCE) return cut(c);
    const cutNow = () => {
      cuts.set(request, Date.now());
      return cut(c);
    };

    const entry: Received = { method, path, key, status: 0, again: false };
    entry.user = personWith(town.town, c.req.header('X-QZ-Token') ?? '')?.id;
    if (c.req.header('Content-Type')?.includes('json')) entry.body = await c.req.text();
    received.set(town, [...(received.get(town) ?? []), entry]);

    const fault = faults.get(town)?.find(one => one.times! > 0 && fits(one, method, path));
    if (fault) fault.times!--;
    if (fault?.delay) await new Promise(done => setTimeout(done, fault.delay));
    if (fault?.drop === 'before') return cutNow();
    if (fault?.status) {
      entry.status = fault.status;
      return c.json({ error: fault.error ?? 'Out of order' }, fault.status as ContentfulStatusCode);
    }
    await next();
    if (fault?.drop === 'after') return cutNow();
    entry.status = c.res.status;
    entry.again = c.res.headers.has('Idempotent-Replayed');
  });
  return app;
}

const RESENT_AT_ONCE = 250;

const fits = (fault: Fault, method: string, path: string): boolean =>
  (!fault.path || fault.path === path.split('?')[0]) && (!fault.method || fault.method === method);

function cut(c: Context<{ Bindings: HttpBindings }>): Response {
  c.env.outgoing.destroy();
  return RESPONSE_ALREADY_SENT;
}
