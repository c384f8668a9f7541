import { type Context, Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';
import { HTTPException } from 'hono/http-exception';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { personWith } from './accounts';
import { type Ask, type Routes, refuse } from './ask';
import { communityRoutes } from './community';
import type { Fields } from './fields';
import { marketRoutes } from './market';
import { type Answer, once } from './once';
import { placesRoutes } from './places';
import { serverRoutes } from './server';
import { staffRoutes } from './staff';
import { testing } from './testing';
import { type OpenTown, openTowns, type TownOptions } from './towns';

export interface ServerOptions extends TownOptions {
  /** Named towns can be told to fail, to restart and to say what they received. */
  testing?: boolean;
}

/** The routes of each folder of the app. */
const FOLDERS: Routes[] = [serverRoutes, placesRoutes, marketRoutes, communityRoutes, staffRoutes];

const HEADERS = ['Content-Type', 'Idempotency-Key', 'X-QZ-Token', 'X-QZ-As', 'X-QZ-Client'];
const LARGEST = 12 * 1024 * 1024;

/**
 * The town's server: `/api/…` for the town kept in `dir`, `/t/<name>/api/…` for a town of that name,
 * made fresh when it is first asked for and gone with the server.
 */
export function localServer(options: ServerOptions = {}): Hono {
  const townOf = openTowns(options);
  const open = (c: Context): OpenTown => townOf(c.req.param('town'));

  const town = new Hono();
  town.use('/:road{api|media}/*', cors({ origin: '*', allowHeaders: HEADERS, maxAge: 600 }));
  town.use('/api/*', bodyLimit({ maxSize: LARGEST, onError: () => refuse(413, 'This is too big to send') }));
  if (options.testing) town.route('/', testing(open));
  for (const [name, answer] of FOLDERS.flatMap(routes => Object.entries(routes))) {
    const [method = '', path = ''] = name.split(' ');
    town.on(method, `/api/${path}`, c => reply(c, open(c), answer));
  }
  town.all('/api/*', () => refuse(404, 'The town’s server does not know this'));
  town.get('/media/:file', c => {
    const file = c.req.param('file');
    const bytes = /^[\w-]+\.\w+$/.test(file) && open(c).store.media.read(file.replace('_t.', '.'));
    if (!bytes) return c.notFound();
    const kind = file.split('.').pop()!.replace('jpg', 'jpeg');
    return c.body(bytes, 200, {
      'Content-Type': `image/${kind}`,
      'Cache-Control': 'max-age=31536000, immutable',
    });
  });

  const app = new Hono();
  app.route('/t/:town', town);
  app.route('/', town);
  app.onError((error, c) => {
    const { status, body } = failure(error);
    return c.json(body as object, status as ContentfulStatusCode);
  });
  return app;
}

/** Answers one request; whatever a write changed is saved before its answer leaves. */
async function reply(c: Context, open: OpenTown, answer: Routes[keyof Routes]): Promise<Response> {
  const { town, running, store } = open;
  const token = c.req.header('X-QZ-Token') ?? '';
  const person = personWith(town, token);
  const [body, asked] = await readBody(c);
  const as = c.req.header('X-QZ-As') ?? '';
  const ask: Ask = {
    town,
    person,
    token,
    as,
    params: c.req.param(),
    query: c.req.query(),
    body,
    media: store.media,
  };
  const run = async (): Promise<Answer> => {
    try {
      return { status: 200, body: (await answer(ask)) ?? {} };
    } catch (error) {
      return failure(error, town.refusalEnd);
    }
  };
  const { method, path } = c.req;
  const key = method !== 'GET' && c.req.header('Idempotency-Key');
  const given = key
    ? await once(town, running, `${person?.id ?? ''}|${key}`, `${method} ${path} ${asked}`, run)
    : await run();
  if (method !== 'GET') open.save();
  if (given.again) c.header('Idempotent-Replayed', 'true');
  return c.json(given.body as object, given.status as ContentfulStatusCode);
}

/** The fields that were sent, and their text as it came; forms have none. */
async function readBody(c: Context): Promise<[Fields, string]> {
  if (c.req.method === 'GET') return [{}, ''];
  try {
    if (c.req.header('Content-Type')?.startsWith('multipart/form-data')) return [await c.req.parseBody(), ''];
    const sent = await c.req.text();
    const fields: unknown = sent ? JSON.parse(sent) : {};
    if (typeof fields === 'object' && fields && !Array.isArray(fields)) return [fields as Fields, sent];
  } catch (error) {
    if (error instanceof HTTPException) throw error;
  }
  return refuse(400, 'The request could not be read');
}

function failure(error: unknown, end = ''): Answer {
  if (error instanceof HTTPException) return { status: error.status, body: { error: error.message + end } };
  console.error(error);
  return { status: 500, body: { error: `Something went wrong on the town’s server${end}` } };
}
