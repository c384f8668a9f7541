/*
 * Gives an owner the listings of their business and a month of what fills its calendar. Both
 * routes start from the signed-in person's own business, so neither takes a business id. The
 * calendar joins booked days, other things promised on a day and busy times from outside, and it
 * is worked out anew on each call.
 */
import type { OwnItem, ProviderMonth } from '../../src/business/types';
import { isOff, unpaid } from '../../src/places/orders/states';
import { daysOf as daysBooked } from '../../src/places/prices/price';
import { daysOf } from '../../src/shell/calendar/dates';
import { ownBusiness } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { inTurn } from '../asking/in-turn';
import { marked } from '../asking/mark';
import { pageOf } from '../asking/pages';
import { stockLeft } from '../market/booking/stock';
import type { Listing, Town } from '../store/town';
import { besidesBookings } from './owner/promised';

/**
 * Missing fields become empty values, and stock is null where stockLeft gives no number, which is
 * different from 0 left.
 */
export const wareOf = (town: Town, item: Listing): OwnItem => ({
  id: item.id,
  title: item.title,
  cat: item.cat,
  price: item.price,
  status: item.status,
  kind: item.kind ?? '',
  unit: item.unit ?? '',
  stock: stockLeft(town, item) ?? null,
  photos: item.photos ?? [],
});

/** What is changed in passing, and by several people of a business at once. */
export const quick = ({ title, price, stock, status }: OwnItem): object => ({ title, price, stock, status });

/** What a business has on sale, and what fills its months. */
export const ownListRoutes: Routes = {
  'GET provider/items': (ask): OwnItem[] =>
    pageOf(ask, ownItems(ask), ({ id }, before) => id === Number(before)).map(item => {
      const ware = wareOf(ask.town, item);
      // The mark covers only the four fields of quick, so a change to the photos alone does not
      // alter what is marked.
      return marked(ware, quick(ware));
    }),
  'GET provider/calendar': async (ask): Promise<ProviderMonth> => {
    const month =
      /^\d{4}-\d\d$/.exec(ask.query.month ?? '')?.[0] ?? refuse(400, 'Name a month, like 2027-01');
    const business = ownBusiness(ask);
    const { id } = business;
    const booked = ask.town.orders.filter(order => order.business === id && !isOff(order) && !unpaid(order));
    const besides: string[] = [];
    // Puts the day in once for each thing found, so a day with two of them appears twice.
    for await (const day of inTurn(daysOf(month)))
      besides.push(...besidesBookings(ask.town, business, day).map(() => day));
    // A booking that runs over the end of a month keeps only its days in this one. Busy times
    // count when they overlap the month, and their end is exclusive: for 2027-02, one from
    // 2027-01-28 to 2027-02-01 is left out. Comparing with day 31 as text also works for shorter
    // months.
    return {
      // Guests of a house are there every night.
      orders: [
        ...booked
          .flatMap(({ date_for: date, qty, cat = '' }) => (date ? daysBooked({ date, qty }, cat) : []))
          .filter(day => day.startsWith(month)),
        ...besides,
      ].map(date_for => ({ date_for })),
      blocks: ownItems(ask)
        .flatMap(({ more }) => more?.outside?.busy ?? [])
        .filter(([start, end]) => start <= `${month}-31` && end > `${month}-01`)
        .map(([start, end]) => ({ start, end })),
    };
  },
};

function ownItems(ask: Ask): Listing[] {
  const { id } = ownBusiness(ask);
  return ask.town.items.filter(item => item.business === id);
}
