import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { v31K } from '../../places/card/social';
import { v36Area } from '../../places/catalogue/area-names';
import { v30Item } from '../../places/catalogue/find';
import { isSimilar } from '../../places/catalogue/photos';
import { providerOf } from '../../places/catalogue/providers';
import { type AreaProfile, V9_P } from '../../places/pop/areas';
import type { BusinessClip, CatalogueItem, MediaSlide, Provider } from '../../places/types';
import { img } from '../../server/requests/api';
import type { ReelEntry } from '../types';

/** What a reel shows beside each other, and where its thing is. */

const MOST_FILMS = 4;
const MOST_PICTURES = 12;

/** An address without host and query: the same picture has one key wherever it lies. */
export const v336Path = (address: string): string =>
  address.replace(/^https?:\/\/[^/]+/, '').replace(/\?.*$/, '');

/** A short name for an address. */
export function v336Hash(text: string): string {
  let [a, b] = [5381, 52711];
  for (let i = 0; i < text.length; i++) {
    const code = text.charCodeAt(i);
    a = (Math.imul(a, 33) ^ code) >>> 0;
    b = (Math.imul(b, 31) + code) >>> 0;
  }
  return a.toString(36) + b.toString(36);
}

function filmsOf(entry: ReelEntry): MediaSlide[] {
  const own: BusinessClip[] = entry.vids?.length
    ? entry.vids
    : (entry.t === 'item' && v30Item(entry.id)?.clips?.slice(0, MOST_FILMS)) || [];
  const films = own
    .filter(({ url }) => url)
    .map(({ url, poster, caption }, at) => ({
      v: img(url),
      p: poster ? img(poster) : at === 0 ? entry.poster : undefined,
      d: caption,
    }));
  return films.length || !entry.clip ? films : [{ v: entry.clip, p: entry.poster }];
}

/** The films and pictures of a reel, each with a key for its own likes; the first speaks for the thing itself. */
export function v336Media(entry: ReelEntry): MediaSlide[] {
  if (entry.slides) return entry.slides;
  const slides = entry.media?.map(slide => ({ ...slide })) ?? [
    ...filmsOf(entry),
    ...entry.imgs.slice(0, MOST_PICTURES).map((u): MediaSlide => ({ u })),
  ];
  const picture = slides.find(({ u }) => u);
  if (entry.credit?.c && picture) Object.assign(picture, { c: entry.credit.c, sim: isSimilar(entry.credit) });
  for (const [at, slide] of slides.entries()) {
    slide.k = at ? `media:${v336Hash(v336Path(slide.u ?? slide.v ?? ''))}` : v31K(entry);
    // Until a film plays something stands there, be it the first picture of the thing.
    if (slide.v) slide.p ||= entry.imgs[0];
  }
  entry.slides = slides;
  return slides;
}

const WALKABLE = /^(zandrel town|zandrel|shela|langoni|mkomani|mararani)$/i;
const FAR = /manda|takwa|kitau|airport|mokowe|kipungani|matondoni|float|tanvari/i;

export interface WhereAbouts {
  xy: MapPoint | null;
  area: string;
  /** Within walking distance of the town. */
  walk: boolean;
  item?: CatalogueItem;
  shop?: Provider;
  place?: AreaProfile;
}

const pointOf = (thing?: {
  x?: number;
  y?: number;
  lat?: number | null;
  lng?: number | null;
}): MapPoint | null => {
  if (thing?.x !== undefined && thing.y !== undefined) return [thing.x, thing.y];
  return thing?.lat != null && thing.lng != null ? llXY(thing.lat, thing.lng) : null;
};

const placeArea = (id: string, { her, topic, area = '', n }: AreaProfile): string =>
  her || topic ? area : FAR.test(n + id) ? 'far' : 'Zandrel Town';

/** Where the thing of an entry is. */
export function v336Geo({ t, id }: Pick<ReelEntry, 't' | 'id'>): WhereAbouts {
  const item = t === 'item' ? v30Item(id) : undefined;
  const shop = t === 'vendor' ? providerOf(id) : undefined;
  const place = t === 'place' ? V9_P[id] : undefined;
  const xy = place ? (place.topic ? null : llXY(...place.at)) : pointOf(item ?? shop);
  const area = place ? placeArea(id, place) : ((item ?? shop)?.area ?? '');
  return { xy, area, walk: xy !== null && area !== '' && WALKABLE.test(v36Area(area)), item, shop, place };
}
