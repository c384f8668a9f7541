import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { townDay } from '../shell/calendar/dates';
import { storedJson } from '../shell/storage/stored';

/** Views and taps of promotions: each phone counts once a day. */

interface Counted {
  /** The town's day, and the promotions that were seen and tapped on it. */
  d: string;
  i: number[];
  taps?: number[];
}
const counted = storedJson<Counted>('qz345-seen', { d: '', i: [] });

/** Notes a promotion in one of today's lists; false when it stands there already. */
function first(list: 'i' | 'taps', id: number): boolean {
  const d = townDay();
  const before = counted.get();
  const today: Counted = before.d === d ? before : { d, i: [] };
  const ids = today[list] ?? [];
  if (ids.includes(id)) return false;
  counted.set({ ...today, [list]: [...ids, id] });
  return true;
}

/** Several adverts that are seen one after the other are told together, ms. */
const TOGETHER = 8000;
const waiting = new Set<number>();
let telling: ReturnType<typeof setTimeout> | undefined;

export function countView(id: number): void {
  if (!first('i', id)) return;
  waiting.add(id);
  clearTimeout(telling);
  telling = setTimeout(tellViews, TOGETHER);
}

function tellViews(): void {
  const ids = [...waiting];
  waiting.clear();
  if (SV.on) api('POST', 'promos/seen', { ids }).catch(() => {});
}

export function countTap(id: number): void {
  if (SV.on && first('taps', id)) api('POST', `promos/${id}/click`).catch(() => {});
}
