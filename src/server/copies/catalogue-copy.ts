import { DB } from '../../places/catalogue/db';
import { lacked } from '../../places/catalogue/find';
import { mergeServerItems } from '../../places/catalogue/merge';
import { dropFeed } from '../../places/feed/feed-state';
import type { ServerItem } from '../../places/types';
import { isZoned } from '../../shell/calendar/dates';
import { now, pauseAfter, wait } from '../../shell/clock';
import { breath } from '../../shell/slices';
import { rerender } from '../../shell/views/views';
import { v9Team } from '../account/rights';
import { offline, signalOr } from '../link/offline-banner';
import { townSays } from '../link/standstill';
import { api } from '../requests/api';
import { noNetwork, RequestFailure } from '../requests/failure';
import { SV } from '../state';
import type { CatalogueChanges } from '../types';
import { keptCopy } from './kept-copies';
import { type CatalogueCache, keepCatalogue, knownCatalogue } from './known-catalogue';

/** The first listings of a phone that knows none; a larger town has more than these. */
const FIRST_ITEMS = 'items?limit=500';
const FIRST = 500;

/** So many of the others come with one answer. */
const PAGE = 250;

/** After so many of them what has come is kept: on a bad line a short visit gets that much further. */
const KEPT_AFTER = 1000;

const numbers = (items: readonly ServerItem[]): number[] => items.map(({ id }) => id);

/** `whole` when the phone knows all listings of that moment; else the numbers of all that there are come too. */
async function changesSince(mark: string, whole = false): Promise<CatalogueChanges> {
  const since = `catalogue/changes?since=${encodeURIComponent(mark)}${whole ? '' : '&live=1'}`;
  const news = await api<CatalogueChanges>('GET', since);
  townSays(news.standstill);
  return news;
}

/** What the town has changed since a copy was made; none when that cannot be told and everything has to be read. */
async function newsSince({ at, whole }: CatalogueCache): Promise<CatalogueChanges | undefined> {
  try {
    const news = await changesSince(at, whole);
    return news.at && Array.isArray(news.items) && (!news.more || news.later) ? news : undefined;
  } catch (error) {
    return noNetwork(error) || !navigator.onLine ? { at, items: [], gone: [] } : undefined;
  }
}

/** For a part of the catalogue: the others are still there. */
const stays = (): boolean => false;

/** Whether a listing is no longer there. */
function goneBy({ gone, live_ids }: Pick<CatalogueChanges, 'gone' | 'live_ids'>): (id: number) => boolean {
  const [ended, live] = [new Set(gone), live_ids && new Set(live_ids)];
  return id => ended.has(id) || live?.has(id) === false;
}

/** A changed listing keeps its place, a new one comes last. */
export function withChanges(items: readonly ServerItem[], changes: CatalogueChanges): ServerItem[] {
  const isGone = goneBy(changes);
  const byId = new Map(items.filter(({ id }) => !isGone(id)).map(item => [item.id, item]));
  for (const item of changes.items) byId.set(item.id, item);
  return [...byId.values()];
}

async function readFirst(fresh = ''): Promise<ServerItem[]> {
  const items = await api<ServerItem[]>('GET', FIRST_ITEMS + fresh);
  if (!Array.isArray(items)) throw new RequestFailure('no network', 'No signal — try again in a moment');
  // To read so long an answer has taken a slow phone a moment already.
  await breath();
  DB.told = true;
  mergeServerItems(items);
  return items;
}

/**
 * Since when changes are to be asked for, by the server's clock: less the time that its answer took, that lies before
 * anything else that was asked for in the meantime.
 */
async function markOfNow(): Promise<Pick<CatalogueChanges, 'at' | 'live_ids'>> {
  const asked = performance.now();
  const { at, live_ids } = await changesSince(new Date(now()).toISOString());
  // A mark of another kind tells no moment: then it is the time that the phone has learnt from the server.
  const then = (isZoned(at) && Date.parse(at)) || now();
  return { at: new Date(then - (performance.now() - asked)).toISOString(), live_ids };
}

async function readAnew(): Promise<void> {
  const mark = markOfNow().catch(() => ({ at: '', live_ids: undefined }));
  const items = await readFirst();
  const { at, live_ids } = await mark;
  const lacking = lackingIn(items, live_ids);
  await keepMore({ at, items, whole: (live_ids && !lacking.length) || items.length < FIRST });
  void readOn({ at, items }, lacking);
}

async function keep(copy: CatalogueCache): Promise<void> {
  stands(copy);
  await keepCatalogue(copy);
}

/** Keeps a copy that grows, unless the phone knows more already: without signal that is better than a part of it. */
async function keepMore(copy: CatalogueCache): Promise<void> {
  const known = await knownCatalogue();
  if (copy.whole || copy.items.length >= (known?.items.length ?? 0)) await keep(copy);
}

function lackingIn(items: readonly ServerItem[], live: readonly number[] = []): number[] {
  const known = new Set(numbers(items));
  return live.filter(id => !known.has(id));
}

/** What is known of listings that are still to come may be old. */
function without(ids: readonly number[], { at, items }: CatalogueCache): CatalogueCache {
  const old = new Set(ids);
  return { at, items: items.filter(({ id }) => !old.has(id)) };
}

/** Asks for listings until they come: again as soon as there is signal, else after pauses that grow. */
async function listings(ids: readonly number[]): Promise<ServerItem[]> {
  for (let tries = 0; ; tries++) {
    try {
      return await api<ServerItem[]>('GET', `items?ids=${ids}`);
    } catch (error) {
      // What has come so far is found meanwhile.
      if (!tries) dropFeed();
      await (noNetwork(error) ? signalOr : wait)(pauseAfter(tries));
    }
  }
}

let readingOn = false;

/** Reads the listings that a copy lacks, one page after another, and keeps them. */
async function readOn({ at, items }: CatalogueCache, lacking: readonly number[]): Promise<void> {
  if (readingOn || !lacking.length) return;
  readingOn = true;
  let come = 0;
  try {
    while (lacking.length) {
      // Those that a cart, a plan or a list has named come first.
      const named = lacking.filter(id => lacked.has(id));
      const page = [...new Set([...named, ...lacking])].slice(0, PAGE);
      const sent = await listings(page);
      const more = sent.filter(({ id }) => page.includes(id));
      // A server that gives others than those has only the first ones: it is not asked again.
      if (more.length < sent.length) return;
      mergeServerItems(more, stays, true);
      items = withChanges(items, { items: more, gone: [], at });
      lacking = lacking.filter(id => !page.includes(id));
      come += page.length;
      if (lacking.length && come % KEPT_AFTER === 0) await keepMore(without(lacking, { at, items }));
    }
    await keep({ at, items, whole: true });
  } catch {
    // The next question for changes finds them lacking again.
  }
  dropFeed();
  readingOn = false;
}

/** Brings many listings into the catalogue, the first at once; a slow phone answers touches in between. */
async function place(items: readonly ServerItem[]): Promise<void> {
  for (let from = 0; from < items.length; from += FIRST) {
    mergeServerItems(items.slice(from, from + FIRST), stays, from > 0);
    await breath();
  }
  if (items.length > FIRST) dropFeed();
}

/** The late full read: `done` while it is under way or has succeeded, `full` once a complete list was merged. */
const V326L = { done: false, full: false };

const EARLIEST = 4000;

/** Reads the catalogue once more when the start missed it, and for a signed-in person, who may see more. */
export async function v326Late(): Promise<void> {
  const known = V326L.full && inPlace !== '';
  if (!SV.on || V326L.done || (known && !SV.user) || performance.now() < EARLIEST) return;
  V326L.done = true;
  V326L.done = await readItems(!v9Team()).then(
    () => inPlace !== '',
    () => false,
  );
}

/** The mark of the copy that was put in place last; without one nobody knows what else there is. */
let inPlace = '';

function stands({ at, items }: CatalogueCache): void {
  inPlace = at;
  V326L.full ||= items.length > 20 && items[0]!.ftags !== undefined;
}

/** Reads the catalogue and puts it in place; `ifChanged` leaves everything as it is when there is nothing new. */
export async function readItems(ifChanged = false): Promise<void> {
  await shown;
  const copy = await knownCatalogue();
  const news = copy?.at ? await newsSince(copy) : undefined;
  if (!copy || !news) return readAnew();
  if (!ifChanged || inPlace !== copy.at) await place(copy.items);
  stands(copy);
  const items = withChanges(copy.items, news);
  const later = news.later ?? [];
  const lacking = [...later, ...lackingIn(items, news.live_ids)];
  const whole = copy.whole || (news.live_ids && !lacking.length);
  const isNew = news.items.length > 0 || items.length < copy.items.length;
  if (isNew) mergeServerItems(news.items, goneBy(news));
  // What has changed and is yet to come is asked for again when this page is closed before.
  if (isNew || (whole && !copy.whole)) await keep({ at: later.length ? copy.at : news.at, items, whole });
  void readOn({ at: news.at, items }, lacking);
}

/** Reads everything anew, past all that was kept on the way; fails without an answer. */
export async function k37Refresh(): Promise<void> {
  await readFirst(`&fresh=${now()}`);
  await readItems(true);
  rerender();
  if (offline()) throw new RequestFailure('no network', 'No signal — try again in a moment');
}

let shown: Promise<boolean> | undefined;

/** Merges the kept listings, once; false when there are none or the server was faster. */
export function showLastSeen(): Promise<boolean> {
  shown ??= mergeLastSeen();
  return shown;
}

async function mergeLastSeen(): Promise<boolean> {
  const copy = await knownCatalogue();
  const items = copy?.items ?? keptCopy(FIRST_ITEMS);
  if (SV.on || !Array.isArray(items) || !items.length) return false;
  mergeServerItems(items.slice(0, FIRST), stays);
  rerender();
  await place(items.slice(FIRST));
  if (copy) stands(copy);
  return true;
}
