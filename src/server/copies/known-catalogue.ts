import { createStore } from 'idb-keyval';
import type { ServerItem } from '../../places/types';
import { withoutNulls } from '../requests/layers/in-form';

/** The server's listings as the phone saw them last, and the server's mark of that moment. */
export interface CatalogueCache {
  /** Empty: ask for everything. */
  at: string;
  items: ServerItem[];
  /** None is missing: the numbers of all are no longer asked for. */
  whole?: boolean;
}

/** Kept in pages of so many listings: to take in thousands at once would hold up a slow phone. */
const PAGE = 500;

/** The first page stands with the mark, and tells how many others there are. */
interface FirstPage extends CatalogueCache {
  more?: number;
}

const FIRST = 'catalogue';
const keyOf = (page: number): string => `${FIRST} ${page}`;
const allPages = (): IDBKeyRange => IDBKeyRange.bound(FIRST, `${FIRST} ~`);

let store: ReturnType<typeof createStore> | undefined;

/**
 * Works on all pages or, where something fails, on none; each is read and written in a moment of its own. `database` would
 * end the work after the first of them.
 */
function pages<T>(mode: IDBTransactionMode, work: (table: IDBObjectStore) => Promise<T>): Promise<T> {
  store ??= createStore('zovarezadadova', 'kv');
  return store(mode, work);
}

const done = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function readPages(table: IDBObjectStore): Promise<CatalogueCache | undefined> {
  const first = (await done(table.get(FIRST))) as FirstPage | undefined;
  if (!first || !Array.isArray(first.items)) return;
  const { more = 0, ...copy } = first;
  withoutNulls(copy.items);
  for (let page = 1; page <= more; page++)
    copy.items = copy.items.concat(withoutNulls(await done(table.get(keyOf(page)))));
  return copy;
}

async function writePages(table: IDBObjectStore, { items, ...copy }: CatalogueCache): Promise<void> {
  await done(table.delete(allPages()));
  const more = Math.ceil(items.length / PAGE) - 1;
  for (let page = 1; page <= more; page++)
    await done(table.put(items.slice(page * PAGE, (page + 1) * PAGE), keyOf(page)));
  await done(table.put({ ...copy, items: items.slice(0, PAGE), more }, FIRST));
  table.transaction.commit();
}

/** Read once: from then on the page knows what it has kept. */
let known: Promise<CatalogueCache | undefined> | undefined;

/** The listings that the phone saw last; none when there are none or they cannot be read. */
export function knownCatalogue(): Promise<CatalogueCache | undefined> {
  known ??= pages('readonly', readPages).catch(() => undefined);
  return known;
}

/** A phone that refuses goes on without them, and asks for them again at its next start. */
export async function keepCatalogue(copy: CatalogueCache): Promise<void> {
  known = Promise.resolve(copy);
  await pages('readwrite', table => writePages(table, copy)).catch(() => {});
}

export async function forgetCatalogue(): Promise<void> {
  known = undefined;
  await pages('readwrite', table => done(table.delete(allPages()))).catch(() => {});
}
