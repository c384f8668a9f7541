import type { CatalogueItem } from '../types';
import { DB } from './db';

/** The listings by their ids, as long as the catalogue stays as it is. */
interface Index {
  of: CatalogueItem[];
  length: number;
  byId: Map<string, CatalogueItem>;
  byServer: Map<number, CatalogueItem>;
}

let index: Index | undefined;

/** The first listing of an id holds. */
function build(): Index {
  const { items } = DB;
  const byId = new Map<string, CatalogueItem>();
  const byServer = new Map<number, CatalogueItem>();
  for (const item of items.toReversed()) {
    byId.set(item.id, item);
    if (item.srvId != null) byServer.set(item.srvId, item);
  }
  return { of: items, length: items.length, byId, byServer };
}

function current(): Index {
  if (index?.of !== DB.items || index.length !== DB.items.length) index = build();
  return index;
}

/** Listings have been given other ids in place. */
export function idsChanged(): void {
  index = undefined;
}

/** Whether the phone knows the listings of the town, and not only the few that the app brings. */
export const isTownKnown = (): boolean => DB.told === true || current().byServer.size > 0;

/** Listings that a cart, a plan or a list has named and the phone lacks, by their server ids: they are read first. */
export const lacked = new Set<number>();

/** The listing that stands for one of the server's. */
export function itemBySrv(id: number | string): CatalogueItem | undefined {
  const item = current().byServer.get(Number(id));
  if (!item) lacked.add(Number(id));
  return item;
}

/** The listing with this app id or server id; an app id wins over an equal server id. */
export const v30Item = (key: string | number): CatalogueItem | undefined =>
  current().byId.get(String(key)) ?? itemBySrv(String(key).replace(/^srv-/, ''));
