import { v30Item } from '../../places/catalogue/find';
import { V341_N } from '../../places/categories/category-names';
import type { Section } from '../../places/categories/sections';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { v341Area } from '../category/entry-facts';
import type { LearnEvent, PopularKinds } from '../types';
import { type Opened, remember } from './taste';

/** The town learns which kinds of things are opened and bought: no names, no listings. */

const BATCH = 20;
/** They leave when nothing was opened for so long, ms. */
const PAUSE = 15_000;

const waiting: LearnEvent[] = [];
let sending: ReturnType<typeof setTimeout> | undefined;

/** Tells the town that something of this kind was opened or put into the cart. */
export function v341Tell(category: string, group = '', area = '', event: LearnEvent['ev'] = 'open'): void {
  if (!Object.hasOwn(V341_N, category)) return;
  waiting.push({ k: category, s: group, a: area, ev: event });
  clearTimeout(sending);
  sending = setTimeout(v341Flush, PAUSE);
}

/** Sends what waits; what doesn't get through is forgotten. */
export function v341Flush(): void {
  const e = waiting.splice(0, BATCH);
  if (e.length && SV.on) api('POST', 'learn', { e }).catch(() => {});
}

export function opened(entry: Opened, category: string): void {
  remember(entry, category);
  v341Tell(category, entry.sk, entry.t === 'item' ? v341Area(entry) : '');
}

const SECTION: Record<string, Section> = {
  stay: 'stay',
  shop: 'shop',
  service: 'svc',
  boat: 'boats',
  transport: 'boats',
};

/** A listing goes into the cart. */
export function cartLearned(id: string): void {
  const item = v30Item(id);
  if (item) v341Tell(SECTION[item.cat] ?? 'exp', '', v341Area({ t: 'item', id }), 'cart');
}

// ---- what the town has learned ----

/** Counts of this hour by category and sub-group ("exp/food"), and by area before them ("Shela|exp/food"). */
export const popular = { now: {} as Record<string, number>, area: {} as Record<string, number> };

/** Reads the counts once a run; without them nothing is called popular. */
async function v341Top(): Promise<void> {
  if (!SV.on) return;
  const { now = [], area = [] } = await api<PopularKinds>('GET', 'learn/top');
  popular.now = Object.fromEntries(now.map(([k, s, count]) => [`${k}/${s}`, count]));
  popular.area = Object.fromEntries(area.map(([where, k, s, count]) => [`${where}|${k}/${s}`, count]));
}

/** The town may still be answering its first questions, ms. */
const READ_AFTER = 5000;

export function startLearning(): void {
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) v341Flush();
  });
  setTimeout(() => v341Top().catch(() => {}), READ_AFTER);
}
