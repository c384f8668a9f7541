import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { areaPictures, V9_P } from '../../places/pop/areas';
import type { SavedMark } from '../../places/state';
import { img } from '../../server/requests/api';

/** The pictures of saved things stay on the phone, for when there is no signal. */

const MOST = 8;
const GALLERY = 4;

const PICTURES: Record<SavedMark['t'], (id: string) => (string | undefined)[]> = {
  item: id => {
    const item = v30Item(id);
    return [item?.img, ...(item?.photos ?? [])];
  },
  vendor: id => {
    const { cover, logo, gallery = [] } = providerOf(id) ?? {};
    return [cover, logo, ...gallery.slice(0, GALLERY)].map(photo => photo && img(photo));
  },
  place: id => (V9_P[id] ? areaPictures(V9_P[id]) : []),
};

/** Copies pictures into the phone's own store; those that are there already stay. */
async function v37Keep(addresses: readonly (string | undefined)[]): Promise<void> {
  if (!('caches' in globalThis)) return;
  const store = await caches.open('qz-saved');
  for (const address of [...new Set(addresses)]
    .filter(one => one && !one.startsWith('data:'))
    .slice(0, MOST)) {
    const url = new URL(address!, document.baseURI);
    const mode = url.origin === location.origin ? 'same-origin' : 'no-cors';
    if (await store.match(url)) continue;
    // One picture that cannot be had is no reason to leave out the others.
    await fetch(url, { mode }).then(
      answer => (answer.ok || answer.type === 'opaque' ? store.put(url, answer) : undefined),
      () => {},
    );
  }
}

export const keepPictures = (kind: SavedMark['t'], id: string): void =>
  void v37Keep(PICTURES[kind](id)).catch(() => {});
