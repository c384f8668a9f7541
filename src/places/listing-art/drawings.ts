import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { after } from '../../shell/hooks';
import { pictureInstead } from '../../shell/lost-pictures';
import { type Html, ownMarkup } from '../../shell/markup';
import { redraw } from '../../shell/page';
import { storedJson } from '../../shell/storage/stored';
import { v30Item } from '../catalogue/find';
import { dropFeed } from '../feed/feed-state';
import type { ItemArt } from '../types';
import { type Listing, listingPicture } from './listing-art';
import { k28Svg, k28Uri } from './motifs/picture';

/** Listings as drawings, and what the town wishes drawn. */

const keptArt = storedJson<ItemArt['art']>('qz28-art', {});
const keptTiles = storedJson<ItemArt['tiles']>('qz28-tiles', {});

/** Until the town answers, its wishes of the last time hold. */
const wishes: ItemArt = { art: keptArt.get(), tiles: keptTiles.get() };

async function k28ArtLoad(): Promise<void> {
  const answer = SV.on && (await api<Partial<ItemArt>>('GET', 'item-art').catch(() => undefined));
  if (!answer) return;
  const { art = {}, tiles = {} } = answer;
  if (JSON.stringify({ art, tiles }) === JSON.stringify(wishes)) return;
  Object.assign(wishes, { art, tiles });
  keptArt.set(art);
  keptTiles.set(tiles);
  dropFeed();
}

/** Photos that are lost from now on make way for the drawing of their listing. */
export function startArt(): void {
  pictureInstead.give(of => {
    const item = v30Item(of);
    return item ? k28Uri(...about(item)) : k28Uri(of);
  });
  after('svInit', 'listing art', () => void k28ArtLoad());
  void k28ArtLoad();
  drawPlain();
}

/** Listings that were shown before the pictures came get theirs in the same place. */
function drawPlain(): void {
  for (const plain of document.querySelectorAll<HTMLElement>('.x-art[data-of]')) {
    const item = v30Item(plain.dataset.of!);
    if (item) redraw(plain, listingPicture(item));
  }
}

const about = ({ id, srvId, name, cat }: Listing) =>
  [name, wishes.art[srvId ?? ''], cat, srvId ?? id] as const;

export const drawing = (item: Listing): Html => ownMarkup(k28Svg(...about(item)));

/** None of a listing that the town wants drawn; photos that stand for a drawing give way to it. */
export const shownPhotos = ({ srvId }: Listing, photos: readonly string[]): string[] =>
  wishes.art[srvId ?? ''] === undefined ? photos.map(orDrawing) : [];

const decoded = (name: string): string => {
  try {
    return decodeURIComponent(name);
  } catch {
    return '';
  }
};

/** The town tells by the name of the file what a photo stands for; a small copy stands for the same. */
function orDrawing(photo: string): string {
  if (!photo.includes('/img/demo/')) return photo;
  const file = photo.split('?')[0]!.split('/').at(-1)!;
  const name = decoded(file);
  const tile = wishes.tiles[name] ?? wishes.tiles[name.replace(/_t(?=\.\w+$)/, '')];
  return Array.isArray(tile) ? k28Uri(tile[0], tile[1], tile[2], file) : photo;
}
