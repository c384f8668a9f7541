import type { LiveAdvert } from '../../../src/explore/types';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { text } from '../../asking/fields';
import { onSale } from '../../places/on-sale';

declare module '../../store/town' {
  interface Town {
    adverts?: KeptAdvert[];
  }
}

/** A listing that its business pays to have shown, and what came of it. */
interface KeptAdvert {
  id: number;
  item: number;
  placement: 'top';
  /** How often the app was opened with it. */
  seen: number;
  clicks: number;
  /** Codes of the orders that followed a click. */
  booked: string[];
}

const advertWith = ({ town, params }: Ask): KeptAdvert =>
  town.adverts?.find(({ id }) => id === Number(params.id)) ?? refuse(404, 'This advert is over');

/** A repeated click comes with the key of the first, and never arrives here. */
export const advertRoutes: Routes = {
  'GET ads/live': ({ town, query }): LiveAdvert[] =>
    (town.adverts ?? [])
      .filter(
        ({ placement, item }) =>
          placement === query.placement && town.items.some(one => one.id === item && onSale(town, one)),
      )
      .map(({ id, item }) => ({ ad: id, item_id: item })),
  'POST ads/seen': ({ town, body }) => {
    const ids = Array.isArray(body.ids) ? body.ids.slice(0, 50) : refuse(400, '“ids” must be a list');
    for (const advert of town.adverts ?? []) if (ids.includes(advert.id)) advert.seen++;
  },
  'POST ads/:id/click': ask => {
    advertWith(ask).clicks++;
  },
  'POST ads/:id/booked': ask => {
    const { id: person } = signedIn(ask);
    const advert = advertWith(ask);
    const code = text(ask.body, 'code');
    const order = ask.town.orders.find(one => one.code === code && one.person === person);
    if (order?.item.id !== advert.item) refuse(404, 'No such order of this listing');
    if (!advert.booked.includes(code)) advert.booked.push(code);
  },
};
