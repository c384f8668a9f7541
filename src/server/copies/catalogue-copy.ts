import { mergeServerItems } from '../../places/catalogue/merge';
import type { ServerItem } from '../../places/types';
import { now } from '../../shell/clock';
import { rerender } from '../../shell/views/views';
import { offline } from '../link/offline-banner';
import { api } from '../requests/api';
import { noNetwork, RequestFailure } from '../requests/failure';
import { SV } from '../state';
import type { CatalogueChanges } from '../types';
import { type CatalogueCache, v310Get, v310Put } from './catalogue-store';
import { keptCopy } from './kept-copies';

const ALL_ITEMS = 'items?limit=500';

/** The whole catalogue; a phone that knows it already asks only for what has changed. */
async function readCatalogue(): Promise<CatalogueCache> {
  const copy = await v310Get<CatalogueCache>('catalogue');
  const known = Array.isArray(copy?.items) && copy.at ? await broughtUpToDate(copy) : undefined;
  return known ?? readAll();
}

async function broughtUpToDate(copy: CatalogueCache): Promise<CatalogueCache | undefined> {
  try {
    const since = encodeURIComponent(copy.at);
    const changes = await api<CatalogueChanges>('GET', `catalogue/changes?since=${since}`);
    if (changes.more || !changes.at || !Array.isArray(changes.items)) return undefined;
    const items = withChanges(copy.items, changes);
    if (!changes.items.length && items.length === copy.items.length) return copy;
    return await kept({ at: changes.at, items });
  } catch (error) {
    return noNetwork(error) || !navigator.onLine ? copy : undefined;
  }
}

/** A changed listing keeps its place, a new one comes last. */
export function withChanges(
  items: readonly ServerItem[],
  { items: changed, gone, live_ids }: CatalogueChanges,
): ServerItem[] {
  const byId = new Map(items.map(item => [item.id, item]));
  for (const id of gone ?? []) byId.delete(id);
  const live = live_ids && new Set(live_ids);
  if (live) for (const id of byId.keys()) if (!live.has(id)) byId.delete(id);
  for (const item of changed) byId.set(item.id, item);
  return [...byId.values()];
}

/** Listings may change while the answer is on its way: the next question reaches a little further back. */
const MARGIN = 5000;

async function readAll(fresh = ''): Promise<CatalogueCache> {
  const at = new Date(now() - MARGIN).toISOString();
  const items = await api<ServerItem[]>('GET', ALL_ITEMS + fresh);
  if (!Array.isArray(items)) throw new RequestFailure('no network', 'No signal — try again in a moment');
  return kept({ at, items });
}

async function kept(copy: CatalogueCache): Promise<CatalogueCache> {
  await v310Put('catalogue', copy);
  return copy;
}

/** The late full read: `done` while it is under way or has succeeded, `full` once a complete list was merged. */
const V326L = { done: false, full: false };

const EARLIEST = 4000;

/** Reads the catalogue once more when the start missed it, and for a signed-in person, who may see more. */
export async function v326Late(): Promise<void> {
  if (!SV.on || V326L.done || (V326L.full && !SV.user) || performance.now() < EARLIEST) return;
  V326L.done = true;
  await readItems().catch(() => {
    V326L.done = false;
  });
}

/** The mark of the copy that was put in place last. */
let inPlace = '';

/** Reads the catalogue and puts it in place; `ifChanged` leaves everything as it is when there is nothing new. */
export async function readItems(ifChanged = false): Promise<void> {
  const { at, items } = await readCatalogue();
  if (ifChanged && at === inPlace) return;
  mergeServerItems(items);
  inPlace = at;
  V326L.full ||= items.length > 20 && items[0]!.ftags !== undefined;
}

/** Reads everything anew, past all that was kept on the way; fails without an answer. */
export async function k37Refresh(): Promise<void> {
  mergeServerItems((await readAll(`&fresh=${now()}`)).items);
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
  const copy = await v310Get<CatalogueCache>('catalogue');
  const items = copy?.items ?? keptCopy(ALL_ITEMS);
  if (SV.on || !Array.isArray(items) || !items.length) return false;
  mergeServerItems(items);
  rerender();
  return true;
}
