import { api } from '../server/api';
import { SV } from '../server/state';
import { now } from '../shell/clock';
import { hookPoint, provider } from '../shell/hooks';
import { html } from '../shell/markup';
import { S } from '../shell/state';
import { toast } from '../shell/toast';
import { rerender } from '../shell/views';
import { v30Item } from './find';
import { type SavedMark, savedMarks, V30 } from './v30';

/** Areas that the map keeps as saved. */
export const savedAreas = provider((): Record<string, boolean> => ({}));
export const saveArea = provider((_id: string, _on: boolean): void => {});

type Kind = SavedMark['t'];

export const v30IsSaved = (kind: Kind, id: string | number): boolean =>
  V30.saved.some(mark => mark.t === kind && mark.id === String(id)) ||
  (kind === 'place' && savedAreas()[id] === true);

/** The key under which place cards know a saved thing. */
const keyOf = (kind: Kind, id: string): string => (kind === 'vendor' ? `shop:${id}` : id);

/** Puts a mark in front or takes it away, on the phone and on the signed-in person's lists. */
function setMark(kind: Kind, id: string, on: boolean): void {
  V30.saved = V30.saved.filter(mark => mark.t !== kind || mark.id !== id);
  if (on) V30.saved.unshift({ t: kind, id, at: now() });
  savedMarks.set(V30.saved);
  S.saves[on ? 'add' : 'delete'](keyOf(kind, id));
  if (kind === 'place') saveArea(id, on);
  else void mirror(kind, id, on);
}

async function mirror(kind: Kind, id: string, on: boolean): Promise<void> {
  if (!SV.on || !SV.user) return;
  const item = kind === 'item' ? v30Item(id)?.srvId : undefined;
  if (kind === 'item' && !item) return;
  const [list, body] = item ? ['me/watch', { item_id: item }] : ['me/vendors', { slug: id }];
  const sent = on ? api('POST', list as string, body) : api('DELETE', `${list}/${item ?? id}`);
  // The mark on the phone stands.
  await sent.catch(() => {});
}

const SAVED: Record<Kind, string> = {
  item: 'Saved — we’ll remind you if it sells out, comes back or gets cheaper',
  place: 'Saved — we’ll remind you if it sells out, comes back or gets cheaper',
  vendor: 'Added to My vendors',
};

/** Saves a thing or takes it off again; answers whether it is saved now. */
export const v30Save = hookPoint(
  'v30Save',
  (kind: Kind, id: string): boolean => {
    const on = !v30IsSaved(kind, id);
    setMark(kind, id, on);
    toast(html`${on ? SAVED[kind] : 'Removed'}`);
    return on;
  },
  ['tick', 'keep pictures'],
);

/** The heart of a place card: the same by its save key, and the screen is drawn again. */
export function xSave(key: string): void {
  const on = !S.saves.has(key);
  if (key.startsWith('shop:')) setMark('vendor', key.slice(5), on);
  else if (v30Item(key)) setMark('item', key, on);
  else S.saves[on ? 'add' : 'delete'](key);
  toast(html`${on ? '♥ Saved — find it in Me → Bookings → Saved' : 'Removed from Saved'}`);
  rerender();
}

/** What was saved in earlier runs. */
export function startSaved(): void {
  for (const { t, id } of V30.saved) S.saves.add(keyOf(t, id));
}
