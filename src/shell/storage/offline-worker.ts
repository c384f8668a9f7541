/** Keeps the app's own files, so that it opens without signal. Runs beside the page, in a worker of its own. */

/** Scripts and styles that the page itself names: with them it opens. */
declare const __START__: string[];
declare const __FILES__: string[];
/** Files that hold many small scripts, and which. */
declare const __PACKS__: Record<string, string[]>;
/** What is in each file whose name doesn't tell it, pictures of places too. */
declare const __MARKS__: Record<string, string>;
/** The files of each language. */
declare const __WORDS__: Record<string, string[]>;
declare const __BUILD__: string;

interface Moment extends Event {
  waitUntil(work: Promise<unknown>): void;
}
interface FetchMoment extends Moment {
  readonly request: Request;
  respondWith(answer: Promise<Response>): void;
}
interface NoteMoment extends Moment {
  readonly notification: Notification;
}
interface Page {
  readonly url: string;
  focus(): Promise<unknown>;
  postMessage(link: string): void;
}
interface Worker {
  skipWaiting(): Promise<void>;
  clients: {
    claim(): Promise<void>;
    matchAll(which: { type: 'window'; includeUncontrolled: true }): Promise<readonly Page[]>;
    openWindow(address: string): Promise<unknown>;
  };
  addEventListener(type: 'install' | 'activate', work: (event: Moment) => void): void;
  addEventListener(type: 'message', work: (event: Moment & MessageEvent<readonly string[]>) => void): void;
  addEventListener(type: 'notificationclick', work: (event: NoteMoment) => void): void;
  addEventListener(type: 'fetch', work: (event: FetchMoment) => void): void;
}
const worker = self as unknown as Worker;

const KEPT = `qz-app-${__BUILD__}`;
const SEEN = 'qz-seen';
/** The page names its language behind the worker's address; one that names none may speak any. */
const LANGUAGE = location.search.slice(1);
const ALL_WORDS = __WORDS__;
const WORDS = LANGUAGE ? (ALL_WORDS[LANGUAGE] ?? []) : Object.values(ALL_WORDS).flat();

const FILES = __FILES__;
const PACKS = __PACKS__;
const PAGE = './';
const MARKS = __MARKS__;

/** The name under which a file is kept: another one as soon as something else is in it. */
const marked = (path: string): string => (MARKS[path] ? `${path}?${MARKS[path]}` : path);

async function keep(cache: Cache, path: string): Promise<void> {
  const file = marked(path);
  // Begun before and broken off: it goes on from there.
  if (await cache.match(file)) return;
  // The build before, or the page, may have the very same already.
  const before = path !== PAGE && (await caches.match(file));
  if (before) await cache.put(file, before);
  else await cache.add(new Request(file, { cache: path === PAGE ? 'no-cache' : 'default', priority: 'low' }));
}

/** So few scripts come one by one: an update brings only what has changed. */
const FEW = 10;

/** Where many of its scripts are missing, the whole pack comes. */
async function keepPack(cache: Cache, pack: string, scripts: readonly string[]): Promise<void> {
  const known = await Promise.all(scripts.map(path => caches.match(path)));
  if (known.filter(script => !script).length > FEW) {
    const answer = await fetch(new Request(pack, { priority: 'low' }));
    const headers = { 'Content-Type': 'text/javascript' };
    for (const [path, code] of Object.entries<string>(await answer.json()))
      await cache.put(path, new Response(code, { headers }));
  }
  await Promise.all(scripts.map(path => keep(cache, path)));
}

/** Stands among the files once none is missing. */
const WHOLE = 'whole';

/** So many come at once: what somebody taps shares the line with them. */
const AT_ONCE = 3;

const isScript = new Set(Object.values(PACKS).flat());
const isOurs = new Set([...FILES, ...isScript, ...Object.values(ALL_WORDS).flat()]);

/**
 * Keeps some more files, and says how many steps that left. What the page has `loaded` by itself comes first: the browser has
 * it at hand.
 */
async function keepMore(loaded: readonly string[] = []): Promise<number> {
  const cache = await caches.open(KEPT);
  if (await cache.match(WHOLE)) return 0;
  const kept = new Set((await cache.keys()).map(({ url }) => url));
  const isMissing = (path: string): boolean => !kept.has(new URL(marked(path), location.href).href);
  const atHand = loaded.filter(path => isOurs.has(path) && isMissing(path));
  for (const path of atHand) await keep(cache, path);
  const steps = [...FILES, ...WORDS].filter(isMissing).map(path => () => keep(cache, path));
  for (const [pack, scripts] of Object.entries(PACKS))
    if (scripts.some(isMissing)) steps.push(() => keepPack(cache, pack, scripts));
  if (!atHand.length) await Promise.all(steps.splice(0, AT_ONCE).map(step => step()));
  if (!steps.length) await cache.put(WHOLE, new Response());
  return steps.length;
}

/** With a first build the page opens as soon as its start is here. Who has another one stays with it until all of this one is. */
async function install(): Promise<void> {
  const cache = await caches.open(KEPT);
  await cache.delete(WHOLE);
  await Promise.all([PAGE, ...__START__].map(path => keep(cache, path)));
  const isFirst = !(await caches.keys()).some(name => name.startsWith('qz-app-') && name !== KEPT);
  while (!isFirst && (await keepMore()));
  await worker.skipWaiting();
}

let keeping: Promise<unknown> = Promise.resolve();

/** Answers the page, which asks again until nothing is left: no browser lets a worker go on for long by itself. */
async function answer({ data, ports }: MessageEvent<readonly string[]>): Promise<void> {
  const left = keeping.then(() => keepMore(data));
  keeping = left.catch(() => {});
  // Without signal, or without room for more.
  ports[0]!.postMessage(await left.catch(error => (error instanceof TypeError ? 'later' : 'never')));
}

/** The build before this one stays: a page that is still open loads its later screens from it. */
async function dropOldBuilds(): Promise<void> {
  const builds = (await caches.keys()).filter(name => name.startsWith('qz-app-') && name !== KEPT);
  await Promise.all(builds.slice(0, -1).map(name => caches.delete(name)));
  await worker.clients.claim();
}

/** The kept page opens at once, whatever the signal; a newer build is fetched meanwhile and opens the next time. */
async function page(request: Request): Promise<Response> {
  const kept = await (await caches.open(KEPT)).match(PAGE);
  return kept ?? fetch(request);
}

const OWN = new URL('./', location.href).pathname;

async function file(request: Request): Promise<Response> {
  // Who asks what there is by now doesn't want to hear what there was.
  if (request.cache === 'no-store') return fetch(request);
  const path = new URL(request.url).pathname.slice(OWN.length);
  const now = MARKS[path] ? marked(path) : request;
  const kept = await caches.match(now);
  if (kept) return kept;
  const before = { ignoreSearch: true };
  try {
    const answer = await fetch(request);
    // What was opened once opens again without signal, such as the words of a language that was tried.
    if (answer.ok && isOurs.has(path)) {
      const copy = answer.clone();
      const store = async (): Promise<void> => (await caches.open(KEPT)).put(now, copy);
      store().catch(() => {});
    }
    if (answer.ok && path.startsWith('img/')) {
      const seen = await caches.open(SEEN);
      await seen.delete(request, before);
      await seen.put(now, answer.clone());
    }
    return answer;
  } catch (error) {
    // Without signal an older picture is better than none.
    const older = await caches.match(request, before);
    if (older) return older;
    throw error;
  }
}

/** The app's page and its files; the server's other pages, also the written one at "?site", and its data are none of ours. */
const isOwn = ({ pathname, search }: URL, page: boolean): boolean =>
  page
    ? pathname === OWN && search !== '?site'
    : pathname.startsWith(OWN) && !/\/(api|uploads|t)\//.test(pathname);

/** A tap on a notification shows the app at what it is about; where the app is open, there. */
async function openNote({ data: link }: Notification): Promise<unknown> {
  const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true });
  const open = pages.find(({ url }) => new URL(url).pathname === OWN);
  if (!open) return worker.clients.openWindow(`${OWN}${link}`);
  open.postMessage(link);
  return open.focus();
}

worker.addEventListener('notificationclick', event => {
  event.notification.close();
  event.waitUntil(openNote(event.notification));
});
worker.addEventListener('install', event => event.waitUntil(install()));
worker.addEventListener('message', event => event.waitUntil(answer(event)));
worker.addEventListener('activate', event => event.waitUntil(dropOldBuilds()));
worker.addEventListener('fetch', event => {
  const { request } = event;
  const url = new URL(request.url);
  const opens = request.mode === 'navigate';
  if (request.method !== 'GET' || url.origin !== location.origin || !isOwn(url, opens)) return;
  event.respondWith(opens ? page(request) : file(request));
});
