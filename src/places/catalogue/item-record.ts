import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { dropFeed } from '../feed/feed-state';
import type { CatalogueItem, Told } from '../types';
import { DB } from './db';
import { itemBySrv } from './find';
import type { WayToGet } from './ways-to-get';

/** What the server tells of one listing beyond the list of all. */
export interface ItemRecord {
  /** Its fine kind, a section and a type: "pharm.medicine". */
  kind?: string;
  attrs?: Record<string, unknown>;
  amenities?: string[];
  halal?: boolean;
  ships?: boolean;
  ways?: WayToGet[];
  made_to_order?: boolean;
  stock?: number | null;
  /** When it starts. */
  times?: string[];
  /** Strangers share it: it takes place when so many come. */
  shared_from?: number;
  /** What its owner has answered beyond all that. */
  told?: Told[];
  /** What it can be had as; known where several records were read together. */
  variants?: { id: number; name: string; price_delta: number; stock?: number | null }[];
}

/** What is said of a listing that has been taken off. */
export const gone = (): Html => html`This is not offered any more.`;

const FRESH = 5 * 60_000;
const kept = new Map<number, { at: number; record: ItemRecord }>();

const freshRecord = (srvId: number): ItemRecord | undefined => {
  const last = kept.get(srvId);
  return last && now() - last.at < FRESH ? last.record : undefined;
};

function keep(srvId: number, record: ItemRecord): void {
  kept.set(srvId, { at: now(), record });
  learn(srvId, record);
}

/** None without the server. A listing that the server no longer has leaves the catalogue. */
export async function k31Det({ srvId }: Pick<CatalogueItem, 'srvId'>): Promise<ItemRecord | undefined> {
  if (!srvId || !SV.on) return undefined;
  const fresh = freshRecord(srvId);
  if (fresh) return fresh;
  try {
    const record = await api<ItemRecord>('GET', `items/${srvId}`);
    keep(srvId, record);
    return record;
  } catch (error) {
    if (error instanceof RequestFailure && error.status === 404) takeOff(srvId);
    return undefined;
  }
}

/** The same for several at once. */
export async function readRecords(items: readonly Pick<CatalogueItem, 'srvId'>[]): Promise<void> {
  const ids = [...new Set(items.flatMap(({ srvId }) => srvId ?? []))].filter(id => !freshRecord(id));
  const path = `item-records?items=${ids.join(',')}`;
  const together = SV.on && ids.length > 1;
  const records = together && (await api<Record<number, ItemRecord>>('GET', path).catch(() => undefined));
  // Without an answer for all, what was kept of each still helps.
  if (!records) return void (await Promise.all(ids.map(srvId => k31Det({ srvId }))));
  for (const id of ids) {
    const record = records[id];
    if (record) keep(id, record);
    else takeOff(id);
  }
}

/** What is known of a listing without asking. */
export const knownRecord = ({ srvId = 0 }: Pick<CatalogueItem, 'srvId'>): ItemRecord =>
  kept.get(srvId)?.record ?? {};

/** Whether that is all there is to know. A listing may have rules of its own: none is told before. */
export const isRead = ({ srvId }: Pick<CatalogueItem, 'srvId'>): boolean => !srvId || kept.has(srvId);

/** The only day of an event, whatever was searched for; empty for everything else. */
export const itsDay = (item: Pick<CatalogueItem, 'srvId'>): string =>
  String(knownRecord(item).attrs?.day ?? '');

/** What it was has changed: it is read anew. */
export const forgetRecord = (srvId: number): void => void kept.delete(srvId);

/** Something has changed that may stand in any of them. */
export const forgetRecords = (): void => kept.clear();

/** Only its record says that a thing is sold against a prescription; from then on no button sells it. */
function learn(srvId: number, { attrs }: ItemRecord): void {
  const item = itemBySrv(srvId);
  const rx = Boolean(attrs?.rx);
  if (!item || rx === Boolean(item.rx)) return;
  item.rx = rx;
  dropFeed();
}

function takeOff(srvId: number): void {
  DB.items = DB.items.filter(item => item.srvId !== srvId);
  dropFeed();
}
