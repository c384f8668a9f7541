import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { etag } from 'hono/etag';
import { accounts } from './accounts/routes';
import { adverts } from './adverts/routes';
import { isChange, type Routes, refuse } from './asking/ask';
import { type Folder, roads } from './asking/folder';
import { othersFirst } from './asking/in-turn';
import { failure, reply, send } from './asking/reply';
import { TIME, tellTime } from './asking/tell-time';
import { boats } from './boats/routes';
import { isPromised } from './business/owner/promised';
import { business } from './business/routes';
import { community } from './community/routes';
import { knowKinds } from './concerned/kind';
import { KINDS } from './concerned/kinds';
import { knowBusy } from './concerned/whose-time';
import { conditions } from './conditions/routes';
import { discover } from './discover/routes';
import { explore } from './explore/routes';
import { hire } from './hire/routes';
import { lang } from './lang/routes';
import { market } from './market/routes';
import { leaving } from './me/leaving';
import { me } from './me/routes';
import { media } from './media/routes';
import { sizeLimit } from './media/uploads';
import { places } from './places/routes';
import { plan } from './plan/routes';
import { server } from './server/routes';
import { staff } from './staff/routes';
import { startRoutes } from './start';
import { catchUp } from './store/happenings';
import type { OpenTown } from './store/open-town';
import { openTowns, type TownOptions } from './store/towns';
import { testing } from './testing/testing';
import { town } from './town/routes';
import { wizard } from './wizard/routes';

export interface ServerOptions extends TownOptions {
  /** Named towns can be told to fail, to restart and to say what they received. */
  testing?: boolean;
}

const FOLDERS: Folder[] = [
  accounts,
  adverts,
  boats,
  business,
  community,
  conditions,
  discover,
  explore,
  hire,
  lang,
  market,
  me,
  media,
  places,
  plan,
  server,
  staff,
  town,
  wizard,
];

knowKinds(KINDS);
knowBusy(isPromised);

/** An account has records in all folders. */
const END = leaving(FOLDERS.flatMap(({ personal = [] }) => personal));

/** All that the app can ask. */
export const API = [...FOLDERS, END].flatMap(({ routes = [] }) => routes);
const PAGES = roads([...FOLDERS, END].flatMap(({ pages = [] }) => pages));
const HAPPENINGS = FOLDERS.flatMap(({ happenings = [] }) => happenings);

const HEADERS = [
  'Content-Type',
  'Idempotency-Key',
  'X-Forwarded-Proto',
  'X-QZ-Token',
  'X-QZ-As',
  'X-QZ-Client',
];

/** The first words of the addresses that pages stand under. */
export const PAGE_WORDS = [...new Set(PAGES.map(([, path]) => path.split('/')[1]!))].filter(word =>
  /^\w/.test(word),
);

/**
 * The town's server: `/api/…` for the town kept in `dir`, `/t/<name>/api/…` for a town of that name,
 * made fresh when it is first asked for and gone with the server.
 */
export function localServer(options: ServerOptions = {}): Hono {
  const townOf = openTowns(options);
  const open = (c: Context): OpenTown => townOf(c.req.param('town'));
  /** As it is by now. While nobody changes anything, it is looked after once in a second. */
  const current = (c: Context, answer?: Routes[keyof Routes]): OpenTown => {
    const opened = open(c);
    const changes = answer ? isChange(c.req.method, answer) : c.req.method !== 'GET';
    if (changes || Date.now() >= opened.quiet)
      opened.quiet = Math.min(catchUp(opened.town, HAPPENINGS), Date.now() + 1000);
    return opened;
  };

  const town = new Hono();
  town.use(
    '/:road{api|uploads|img|v1}/*',
    cors({ origin: '*', allowHeaders: HEADERS, exposeHeaders: [TIME], maxAge: 600 }),
  );
  town.on(['POST', 'PUT', 'PATCH', 'DELETE'], '*', sizeLimit);
  if (options.testing) town.route('/', testing(open, HAPPENINGS));
  town.use('/api/*', tellTime);
  // Every open phone asks for it again and again.
  town.get('/api/places', etag());
  for (const [method, path, answer] of roads([...API, startRoutes(API)]))
    town.on(method, `/api/${path}`, async c => {
      const opened = current(c, answer);
      // To look after a big town takes as long as many an answer.
      if (!isChange(method, answer)) await othersFirst();
      return reply(c, opened, answer);
    });
  town.all('/api/*', () => refuse(404, 'The town’s server does not know this'));
  for (const [method, path, answer] of PAGES) town.on(method, path, c => answer(c, current(c)));

  const app = new Hono();
  app.route('/t/:town', town);
  app.route('/', town);
  app.onError((error, c) => send(c, failure(error)));
  return app;
}
