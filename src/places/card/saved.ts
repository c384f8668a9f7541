import { kept, newFirst } from '../../server/account/kept';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint, provider } from '../../shell/hooks';
import { IGI } from '../../shell/icons/igi';
import { type Html, html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { rerender } from '../../shell/views/views';
import { forSale } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { type SavedMark, savedMarks, V30 } from '../state';

/** Areas that the map keeps as saved. */
export const savedAreas = provider((): Record<string, boolean> => ({}));
export const saveArea = provider((_id: string, _on: boolean): void => {});

type Kind = SavedMark['t'];

const noRoom = (): Html => html`Could not save it — this phone has no room left`;

/** Whether somebody has saved this. */
export const v30IsSaved = (kind: Kind, id: string | number): boolean =>
  V30.saved.some(mark => mark.t === kind && mark.id === String(id)) ||
  (kind === 'place' && savedAreas()[id] === true);

/** The businesses that somebody has saved, and those that they follow, by their slugs. */
export const myVendors = (): string[] => [
  ...new Set([...V30.saved.filter(({ t }) => t === 'vendor').map(({ id }) => id), ...SV.following]),
];

/** The key under which place cards know a saved thing. */
const keyOf = (kind: Kind, id: string): string => (kind === 'vendor' ? `shop:${id}` : id);

/**
 * Puts a mark in front or takes it away, on the phone and on the signed-in person's lists; tells later whether the server
 * took it. False when the phone refused to keep it; the person is told.
 */
function setMark(kind: Kind, id: string, on: boolean): Promise<boolean> | false {
  const others = V30.saved.filter(mark => mark.t !== kind || mark.id !== id);
  const marks = on ? [{ t: kind, id, at: now() }, ...others] : others;
  if (!savedMarks.set(marks)) {
    savedMarks.set(V30.saved);
    toast(noRoom());
    return false;
  }
  V30.saved = marks;
  S.saves[on ? 'add' : 'delete'](keyOf(kind, id));
  paintMark(kind, id, on);
  if (kind !== 'place') return mirror(kind, id, on);
  saveArea(id, on);
  return Promise.resolve(false);
}

/** The mark of a saved thing in the corner of its photo; elsewhere that is a bookmark. */
export const K27_HEART = IGI.heart;

/** Every card of the thing shows it, wherever it was saved. */
function paintMark(kind: Kind, id: string, on: boolean): void {
  for (const button of document.querySelectorAll(`[data-sv="${CSS.escape(`${kind}:${id}`)}"]`)) {
    button.setAttribute('aria-pressed', String(on));
    draw(button, button.matches('.k27hrt') ? K27_HEART(on) : IGI.save(on));
  }
}

/** Saves a thing that may be saved already; answers whether it is. */
export const keep = (kind: Kind, id: string): boolean =>
  v30IsSaved(kind, id) || setMark(kind, id, true) !== false;

/** What the person's lists held when this phone last heard of them: listings by their server ids, businesses by their slugs. */
export const savedThere = kept<(number | string)[]>('qz-saved-there', []);

export async function mirror(kind: Kind, id: string, on: boolean): Promise<boolean> {
  if (!SV.on || !SV.user) return false;
  const item = kind === 'item' ? v30Item(id)?.srvId : undefined;
  if (kind === 'item' && !item) return false;
  const [list, body] = item ? ['me/watch', { item_id: item }] : ['me/vendors', { slug: id }];
  const sent = on ? api('POST', list as string, body) : api('DELETE', `${list}/${item ?? id}`);
  // The mark on the phone stands.
  return sent.then(
    () => {
      const others = savedThere.get().filter(one => one !== (item ?? id));
      savedThere.set(on ? [...others, item ?? id] : others);
      return true;
    },
    () => false,
  );
}

/** The server reminds people of what it keeps for them, when that has a price. */
function savedText(kind: Kind, id: string, reminds: boolean): Html {
  if (kind === 'vendor') return html`Added to My vendors`;
  const item = reminds && kind === 'item' && v30Item(id);
  return item && forSale(item)
    ? html`Saved — we’ll remind you if it sells out, comes back or gets cheaper`
    : html`Saved`;
}

/** Saves a thing or takes it off again; answers whether it is saved now. */
export const v30Save = hookPoint(
  'v30Save',
  (kind: Kind, id: string): boolean => {
    const on = !v30IsSaved(kind, id);
    const mirrored = setMark(kind, id, on);
    if (!mirrored) return !on;
    toast(on ? savedText(kind, id, false) : html`Removed`);
    void mirrored.then(reminds => {
      if (on && reminds && kind === 'item' && v30IsSaved(kind, id)) toast(savedText(kind, id, true));
    });
    return on;
  },
  ['tick', 'keep pictures'],
);

/** The heart of a place card: the same by its save key, and the screen is drawn again. */
export function xSave(key: string): void {
  const on = !S.saves.has(key);
  const shop = key.startsWith('shop:');
  if (!setMark(shop ? 'vendor' : 'item', shop ? key.slice(5) : key, on)) return;
  toast(on ? html`Saved. Find it under Me, Saved.` : html`Removed from Saved`);
  rerender();
}

const contacts = kept<typeof S.contacts>(
  'qz-contacts',
  [],
  newFirst(({ name }) => name),
  [{ name: '', phone: '', kind: '' }],
);

/** Keeps somebody's number at hand. */
export function addContact(name: string, phone: string, kind: string): void {
  if (S.contacts.some(one => one.name === name)) return toast(html`Already in your contacts`);
  const all = [...S.contacts, { name, phone, kind }];
  if (!contacts.set(all)) {
    contacts.set(S.contacts);
    return toast(noRoom());
  }
  S.contacts = all;
  toast(html`🤝 ${name} saved — next order is two taps away`);
}

/** What whoever is signed in has saved in earlier runs. */
export function startSaved(): void {
  S.contacts = contacts.get();
  S.saves.clear();
  for (const { t, id } of V30.saved) S.saves.add(keyOf(t, id));
}
