import { fitting, type Offers } from '../../../src/explore/yavo/offers';
import type { Understood } from '../../../src/explore/yavo/types';
import { soldOut, v322Sample } from '../../../src/places/catalogue/buying';
import { lessOffer } from '../../../src/places/prices/price';
import { nightsOf } from '../../../src/places/search/when';
import { live } from '../../places/on-sale';
import { itemIn, providerIn } from '../../places/places';
import type { Town } from '../../store/town';

/** What the town offers, as the app's own search for a wish reads it. */
export const offersOf = (town: Town): Offers => ({
  items: live(town)
    .map(itemIn(town))
    .filter(item => !v322Sample({ ...item, shop: item.provider }) && !soldOut(item)),
  shops: town.businesses
    .filter(shop => shop.status === 'live' && !v322Sample({ shop }))
    .map(providerIn(town)),
});

const MOST = 12;

/** What the sheet "Ask in your own words" shows. */
export function understood(town: Town, text: string): Understood {
  const { query, best } = fitting(text, { ...offersOf(town), shops: [] });
  const { area, people, max, words } = query;
  const { arrive, leave } = nightsOf(query);
  const isStay = best[0]?.cat === 'stay';
  return {
    filters: {
      area,
      people,
      max_price: max || undefined,
      date: isStay ? arrive : query.day,
      until: isStay ? leave : undefined,
      words,
    },
    items: best
      .slice(0, MOST)
      .map(({ card: { id, title, shop = '', area = '', price = 0, offer_pct, unit } }) => ({
        id: Number(id),
        title,
        area,
        price: Math.round(lessOffer(price, offer_pct)),
        unit,
        provider: { name: shop },
      })),
  };
}
