/*
 * Turns a business record into the fields that xCard draws. The words in its kind choose one row
 * of LOOKS, and that row gives both the tint of the card and the drawn picture used when the
 * business has no image. Position, film and quote are optional, and the card is built without
 * them.
 */
import { llXY } from '../../map/units';
import { img } from '../../server/requests/api';
import { emblem, type Html, html } from '../../shell/markup';
import { allBuilt, call } from '../../shell/operations-table';
import { serverText } from '../../shell/text/words';
import { awayText } from '../../town/streets/distance';
import { openingMark, openingOf } from '../catalogue/opening';
import { dotted } from '../page/place-data';
import type { Provider } from '../types';
import { xArt } from './art';
import { TINT, xCard } from './cards';
import { stars } from './stars';

/** What a business looks like by the words that say what it is: the first row that fits. */
const LOOKS: [words: RegExp, cat: string, emoji: string][] = [
  [/food|kitchen|caf[eé]|restaurant|chef|chakula/i, 'food', '🍲'],
  [/captain|dhow|boat|sail/i, 'experience', '⛵'],
  [/./, 'shop', '🧺'],
];
/**
 * The order of the rows decides: "Dhow restaurant" fits the first two and becomes food. An empty
 * or absent kind is tested as "shop", which the last pattern matches.
 */
const lookOf = ({ kind }: Provider) => LOOKS.find(([words]) => words.test(kind || 'shop'))!;

/** The picture of a business: its cover, a photo, its logo, else a generated one. */
export function xShopImg(shop: Provider): Html {
  const photo = shop.cover || shop.gallery?.[0] || shop.logo;
  const [, cat, emoji] = lookOf(shop);
  if (!photo) return xArt(cat, shop.slug, emoji);
  // The small copy has _t before its ending: a.jpg becomes a_t.jpg. A name without .jpg stays as
  // it is and loads in full.
  return html`<img src="${img(photo.replace('.jpg', '_t.jpg'))}" alt="" loading="lazy" data-lost="remove">${
    shop.photo_credit?.startsWith('Similar photo') && html`<small class="x-similar">Similar photo</small>`
  }`;
}

export function xShopCard(shop: Provider): Html {
  // Compared with null, not by truth, so that a coordinate of 0 still counts as a position.
  const at = shop.lat != null && shop.lng != null ? llXY(shop.lat, shop.lng) : undefined;
  const [x, y] = at ?? [];
  const film = shop.videos?.[0];
  return xCard({
    img: xShopImg(shop),
    name: shop.name,
    tint: TINT[lookOf(shop)[1]],
    open: call('xPlace', 'shop', shop.slug),
    quote: shop.special?.text || shop.tagline,
    badge: shop.verified && html`✓ Verified`,
    line1: dotted(serverText(shop.kind), shop.area),
    rate: stars(shop.rating, shop.reviews),
    line2: dotted(openingMark(openingOf(shop)), emblem(awayText({ x, y }))),
    save: `shop:${shop.slug}`,
    share: call('shareThing', 'shop', shop.slug, shop.name.replaceAll("'", '')),
    clip: film && img(film.url),
    walk: at && allBuilt(['xRoute']) ? { at, name: shop.name } : undefined,
    book: call('openShop', shop.slug),
  });
}
