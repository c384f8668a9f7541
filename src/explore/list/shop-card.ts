/*
 * Turns one business into the card that stands among listings. xShopCard reads the record, has
 * picture choose what is seen on top, gathers everything in a CardSpec and leaves the markup to
 * xCard. Walking time is counted from K29.from, so it must be set before the cards are drawn.
 */
import { llXY } from '../../map/units';
import { xArt } from '../../places/card/art';
import { type CardSpec, TINT, xCard } from '../../places/card/cards';
import { stars } from '../../places/card/stars';
import { openingMark } from '../../places/catalogue/opening-shown';
import { isSimilar } from '../../places/catalogue/photos';
import type { Provider } from '../../places/types';
import { img } from '../../server/requests/api';
import { dotted, emblem, type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { smallPhoto } from '../../shell/storage/light-copies';
import { serverText } from '../../shell/text/words';
import { awayText } from '../../town/walking/on-foot';
import { K29 } from './state';

/**
 * Cover, first of the gallery, logo: the first that is there wins. Without one, xArt draws by
 * category and slug.
 */
function picture({ cover, gallery, logo, photo_credit: c, category = 'shop', slug }: Provider): Html {
  const photo = cover ?? gallery?.[0] ?? logo;
  return photo
    ? html`<img src="${smallPhoto(img(photo))}" alt="" loading="lazy" decoding="async" data-lost="remove">${
        isSimilar({ c, s: c ? 1 : 0 }) && html`<small class="x-similar">Similar photo</small>`
      }`
    : xArt(category, slug);
}

/** The card of a business, among those of listings. */
export function xShopCard(shop: Provider): Html {
  const { slug, name, lat, lng, special, tagline, verified, category = 'shop', videos, claimed } = shop;
  // Compared with null because 0 is a valid coordinate; with one of the two lacking there is no
  // point, and the card gets no walk.
  const at = lat != null && lng != null ? llXY(lat, lng) : undefined;
  // An empty offer text gives way to the tagline. Just claimed === false takes the booking away; a
  // record that does not say keeps it.
  const card: CardSpec = {
    img: picture(shop),
    name,
    tint: TINT[category],
    open: call('xPlace', 'shop', slug),
    badge: verified && html`✓ Verified`,
    quote: special?.text || tagline,
    line1: dotted(serverText(shop.kind), shop.area),
    rate: stars(shop.rating, shop.reviews),
    line2: dotted(openingMark(shop), emblem(awayText(shop, K29.from))),
    save: `shop:${slug}`,
    share: call('shareThing', 'shop', slug, name.replaceAll("'", '')),
    clip: videos?.[0] && img(videos[0].url),
    walk: at ? { at, name } : undefined,
    book: claimed === false ? undefined : call('openShop', slug),
  };
  return xCard(card);
}
