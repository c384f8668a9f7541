import { AsyncLocalStorage } from 'node:async_hooks';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { type Context, Hono } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { personWith, signIn } from '../accounts/accounts';
import { provedBy } from '../accounts/first-proof';
import { tellTime } from '../asking/tell-time';
import { entriesOf } from '../business/ledger/entries';
import { catchUp, type Happening } from '../store/happenings';
import type { OpenTown } from '../store/open-town';
import type { Listing, Town } from '../store/town';
import { openTown } from '../store/towns';
import { grow } from './grown-town';

/** What is to go wrong with the next requests to a path; without a path, with any. */
interface Fault {
  /** Without its query. */
  path?: string;
  method?: string;
  /** How often; once when left out. */
  times?: number;
  /** Only each second request, or each third: the first of them, and then after so many. */
  every?: number;
  /** Milliseconds to wait before anything happens. */
  delay?: number;
  /** Wait until the faults are mended: the answer comes as late as a test needs it. */
  held?: boolean;
  /** Refuse with this status, and this text. */
  status?: number;
  error?: string;
  /** The answer breaks off, before the work is done or after it. */
  drop?: 'before' | 'after';
  /** How many requests of each kind it was there for. */
  met?: Record<string, number>;
}

/** One request that reached the town. */
export interface Received {
  method: string;
  /** Behind `/api/` or `/v1/`, with its query. */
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

interface Watch {
  faults: Fault[];
  received: Received[];
  /** How far the town's clock is ahead, ms. */
  ahead: number;
  /** Lets the held requests go on. */
  held: (() => void)[];
}

/** Each town has a clock of its own, which holds while it answers. */
const ahead = new AsyncLocalStorage<number>();

function setClocks(): void {
  const { now } = Date;
  Date.now = () => now() + (ahead.getStore() ?? 0);
}

/** For tests: towns that fail on demand, restart, and tell what they received. */
export function testing(open: (c: Context) => OpenTown, happenings: readonly Happening[]) {
  setClocks();
  const watches = new WeakMap<OpenTown, Watch>();
  const watch = (c: Context): Watch => {
    const opened = open(c);
    const known = watches.get(opened);
    if (known) return known;
    // As it is for whoever asks it anything.
    catchUp(opened.town, happenings);
    const begun: Watch = { faults: [], received: [], ahead: 0, held: [] };
    watches.set(opened, begun);
    return begun;
  };
  const app = new Hono<{ Bindings: HttpBindings }>();
  app.use('*', (c, next) => ahead.run(watch(c).ahead, next));
  // What goes wrong is answered here.
  app.use('*', tellTime);

  app.post('/test/fault', async c => {
    watch(c).faults.push({ times: 1, ...(await c.req.json<Fault>()) });
    return c.json({});
  });
  /** The faults that no request has met. That nobody asks a town that is not there at all may be right. */
  app.get('/test/fault', c => c.json(watch(c).faults.filter(({ path, met }) => path && !met)));
  app.delete('/test/fault', c => {
    watch(c).faults = [];
    for (const goOn of watch(c).held.splice(0)) goOn();
    return c.json({});
  });
  app.get('/test/log', c => c.json(watch(c).received));
  /** Its records; of a whole town, few want more than some: `test/town?orders&people`. */
  app.get('/test/town', c => {
    const { town } = open(c);
    const some = Object.keys(c.req.query()) as (keyof Town)[];
    return c.json(some.length ? Object.fromEntries(some.map(name => [name, town[name]])) : town);
  });
  /** Signs somebody in who could prove their address: {email}. */
  app.post('/test/sign-in', async c => {
    const { email } = await c.req.json<{ email: string }>();
    const { town } = open(c);
    const answer = signIn(town, provedBy(town, email));
    await open(c).save();
    return c.json(answer);
  });
  app.get('/test/ledger', c => c.json(entriesOf(open(c).town)));
  /** Replaces records of the town: {health: …}, {orders: […]}. */
  app.post('/test/town', async c => {
    Object.assign(open(c).town, await c.req.json());
    await open(c).save();
    return c.json({});
  });
  /** Changes a listing, by its title: {title, price: …, more: {stock: 1}}. */
  app.post('/test/item', async c => {
    const change = await c.req.json<Listing>();
    const item = open(c).town.items.find(({ title }) => title === change.title)!;
    Object.assign(item, change, { changed: Date.now() });
    await open(c).save();
    return c.json({ id: item.id });
  });
  /** Lets milliseconds go by: {ms: 4000} answers a prompt. */
  app.post('/test/wait', async c => {
    const { ms } = await c.req.json<{ ms: number }>();
    watch(c).ahead += ms;
    return ahead.run(watch(c).ahead, async () => {
      catchUp(open(c).town, happenings);
      await open(c).save();
      return c.json({});
    });
  });
  /** Makes it a town of thousands of listings, bookings and people, in which nothing is overdue. */
  app.post('/test/grow', async c => {
    grow(open(c).town);
    catchUp(open(c).town, happenings);
    await open(c).save();
    return c.json({});
  });
  app.post('/test/restart', c => {
    Object.assign(open(c), openTown(open(c).store, c.req.param('town') ?? ''));
    return c.json({});
  });

  app.use('/:road{api|v1}/*', async (c, next) => {
    const { faults, received, held } = watch(c);
    const entry = await entryOf(c, open(c));
    received.push(entry);
    const fault = faults.find(one => one.times! > 0 && fits(one, entry) && isTurnOf(one, entry));
    if (fault) fault.times!--;
    if (fault?.delay) await new Promise(done => setTimeout(done, fault.delay).unref());
    if (fault?.held) await new Promise<void>(done => held.push(done));
    if (fault?.drop === 'before') return breakOff(c.env.outgoing);
    if (fault?.status) {
      entry.status = fault.status;
      return c.json({ error: fault.error ?? 'Out of order' }, fault.status as ContentfulStatusCode);
    }
    await next();
    if (fault?.drop === 'after') {
      c.res = breakOff(c.env.outgoing);
      return;
    }
    entry.status = c.res.status;
    entry.again = c.res.headers.has('Idempotent-Replayed');
  });
  return app;
}

/** Counted for each kind of request by itself: else two that take turns would lose the same one for ever. */
function isTurnOf(fault: Fault, { method, path }: Received): boolean {
  const { every = 1, met = {} } = fault;
  const kind = `${method} ${path.split('?')[0]}`;
  fault.met = { ...met, [kind]: (met[kind] ?? 0) + 1 };
  return (met[kind] ?? 0) % every === 0;
}

/** Browsers send a request again by themselves when its line breaks before any answer: so the first bytes get through. */
function breakOff(answer: HttpBindings['outgoing']): Response {
  answer.writeHead(200, { 'Content-Length': 100, 'Access-Control-Allow-Origin': '*' });
  answer.write('{', () => answer.destroy());
  return RESPONSE_ALREADY_SENT;
}

async function entryOf({ req }: Context, { town }: OpenTown): Promise<Received> {
  return {
    method: req.method,
    path: req.url.split(/\/(?:api|v1)\//)[1]!,
    key: req.header('Idempotency-Key'),
    user: personWith(town, req.header('X-QZ-Token') ?? '')?.id,
    body: req.header('Content-Type')?.startsWith('multipart') ? undefined : await req.text(),
    status: 0,
    again: false,
  };
}

const fits = (fault: Fault, { method, path }: Received): boolean =>
  (!fault.path || fault.path === path.split('?')[0]) && (!fault.method || fault.method === method);
