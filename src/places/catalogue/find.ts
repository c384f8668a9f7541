import { now } from '../../shell/clock';
import type { CatalogueItem } from '../types';
import { DB } from './db';

/** Listings by app id and by server id; an app id wins over an equal server id, the first listing over later ones. */
let index: { of: CatalogueItem[]; length: number; at: number; byId: Map<string, CatalogueItem> } | undefined;

/** A listing that was changed in place is found again after this long, ms. */
const OLD = 400;

function build(): Map<string, CatalogueItem> {
  const { items } = DB;
  const byId = new Map<string, CatalogueItem>();
  const backwards = items.toReversed();
  for (const item of backwards) if (item.srvId != null) byId.set(String(item.srvId), item);
  for (const item of backwards) byId.set(item.id, item);
  index = { of: items, length: items.length, at: now(), byId };
  return byId;
}

/** The listing with this app id or server id. */
export function v30Item(key: string | number): CatalogueItem | undefined {
  const current =
    index && index.of === DB.items && index.length === DB.items.length && now() - index.at < OLD;
  return (current ? index!.byId : build()).get(String(key));
}
