import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { dropFeed } from '../feed/feed-state';
import type { CatalogueItem } from '../types';
import { DB } from './db';

/** What the server tells of one listing beyond the list of all. */
export interface ItemRecord {
  /** Its fine kind, a section and a type: "pharm.medicine". */
  kind?: string;
  attrs?: Record<string, unknown>;
  made_to_order?: boolean;
}

export const GONE = 'This is not offered any more.';

const FRESH = 5 * 60_000;
const kept = new Map<number, { at: number; record: ItemRecord }>();

/** None without the server. A listing that the server no longer has leaves the catalogue. */
export async function k31Det({ srvId }: Pick<CatalogueItem, 'srvId'>): Promise<ItemRecord | undefined> {
  if (!srvId || !SV.on) return undefined;
  const last = kept.get(srvId);
  if (last && now() - last.at < FRESH) return last.record;
  try {
    const record = await api<ItemRecord>('GET', `items/${srvId}`);
    kept.set(srvId, { at: now(), record });
    return record;
  } catch (error) {
    if (error instanceof RequestFailure && error.status === 404) takeOff(srvId);
    return undefined;
  }
}

function takeOff(srvId: number): void {
  DB.items = DB.items.filter(item => item.srvId !== srvId);
  dropFeed();
}
