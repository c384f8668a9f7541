import { townDay } from '../../../src/shell/calendar/dates';
import { reference } from '../../asking/codes';
import type { KeptOrder } from '../../market/orders/kept-order';
import type { Town } from '../../store/town';

/** Bookings that came by telephone: the listing, in how many days, and how many people each of them brings. */
const BOOKED: [title: string, ahead: number, ...parties: number[]][] = [
  // Going ahead.
  ['Sunset dhow sail from Shela', 1, 2, 2, 3],
  ['Lantern dinner on deck', 5, 4, 2, 2],
  // Two more are needed.
  ['Manda sandbank sail', 2, 4],
  ['Snorkelling at Manda Toto', 4, 2],
  // Full.
  ['Snorkel the coral garden', 2, 5, 3],
];

/** Who called: their business passes on to them what they have to know. */
const CALLERS = ['Mzee Omar', 'Bi Rehema', 'Yusuf'];

/** Fills some of the coming days of a town, so that there is company to join. */
export function bookDepartures(town: Town): void {
  for (const [title, ahead, ...parties] of BOOKED) {
    const item = town.items.find(one => one.title === title);
    if (item) town.orders.push(...parties.map(qty => byPhone(town, item, townDay(ahead), qty)));
  }
}

export function byPhone(
  town: Town,
  item: Town['items'][number],
  day: string,
  qty: number,
  more?: Pick<KeptOrder, 'seats' | 'time'>,
): KeptOrder {
  const { slug, name } = town.businesses.find(({ id }) => id === item.business)!;
  return {
    code: reference('QZ', 7),
    status: 'confirmed',
    item: { id: item.id, title: item.title, photo: item.photos?.[0] },
    qty,
    amount: item.price * qty,
    date_for: day,
    time: item.more?.times?.[0],
    provider: { slug, name },
    cat: item.cat,
    person: 0,
    business: item.business,
    made: Date.now(),
    held: 0,
    phone: '',
    note: '',
    guest: CALLERS[qty % CALLERS.length],
    ...more,
  };
}
