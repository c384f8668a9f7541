import { add, momentOf, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import { reference } from '../../asking/codes';
import { accountsOf, payOut } from '../../business/ledger/ledger';
import type { KeptOrder } from '../../market/orders/kept-order';
import type { Town } from '../../store/town';

/** Four months in which the sample captain had a lot to do, so that his week is worth reading. */

const DAYS = 120;
/** Trips on each weekday, Monday first. */
const BUSY = [1, 0, 1, 1, 2, 3, 2];
const GUESTS = ['Njeri Kamau', 'Tom Becker', 'Priya Shah', 'Ali Hassan', 'Lucía Romero', 'Wambui Njoroge'];

export function fillWeeks(town: Town): void {
  const business = town.businesses[0]!;
  const { id, slug, name } = business;
  const trips = town.items.filter(one => one.business === id && one.cat === 'experience' && one.price);
  const before: KeptOrder[] = [];
  for (let ago = DAYS; ago > 0; ago--) {
    const day = townDay(-ago);
    for (let trip = 0; trip < BUSY[weekdayOf(day)]!; trip++) {
      const at = before.length;
      // The first trip is the one that everybody wants.
      const item = trips[at % 3 ? 0 : at % trips.length]!;
      const qty = 1 + ((at * 7) % 5);
      before.push({
        code: reference('QZ', 7),
        status: 'completed',
        item: { id: item.id, title: item.title, photo: item.photos?.[0] },
        qty,
        amount: qty * item.price,
        date_for: day,
        provider: { slug, name },
        cat: item.cat,
        person: 0,
        business: id,
        made: momentOf(`${add(day, -2)} 09:30`),
        held: 0,
        note: '',
        guest: GUESTS[at % GUESTS.length],
        phone: `2547000004${String(at % 100).padStart(2, '0')}`,
      });
    }
  }
  town.orders.unshift(...before);
  // All but the last week has been paid out.
  const lately = momentOf(`${townDay(-7)} 00:00`);
  const account = accountsOf(town).get(`business ${id}`);
  if (account) payOut(town, account, lately, ({ at }) => at < lately);
}
