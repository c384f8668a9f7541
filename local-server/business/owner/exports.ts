import { isToPay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { own } from '../../../src/shell/own';
import { joined } from '../../../src/shell/text/text';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse, TextFile } from '../../asking/ask';
import { day } from '../../asking/fields';
import { stockLeft } from '../../market/booking/stock';
import { worthOf } from '../../market/orders/money-back';
import type { Business } from '../../store/town';
import { dayOf, entriesOf } from '../day-book/day-book';
import { earned, entriesOf as earnings, shareOf } from '../ledger/entries';
import { cashWith } from '../ledger/months';
import { csvOf } from './csv';

/** What a business can take along as a table. */

interface Period {
  business: Business;
  /** Whether something happened in the days that were asked for. */
  within(at: number): boolean;
}

const TABLES: Record<string, (ask: Ask, period: Period) => string> = {
  bookings: ({ town }, { business, within }) => {
    const nameOf = (id: number): string => town.people.find(one => one.id === id)?.name ?? '';
    const orders = town.orders
      .filter(order => order.business === business.id && within(order.made))
      .map(order => {
        const { code, made, date_for, item, qty, guest, person, status } = order;
        // What was called off may have left it a part.
        const money = isToPay(order) ? [0, 0] : [worthOf(order), shareOf(order)];
        const about = [code, dayOf(made), date_for ?? '', item.title, qty, guest ?? nameOf(person), status];
        return { at: made, row: [...about, ...money, 0, ''] };
      });
    const others = earnings(town)
      .filter(({ to, what, at }) => to === `business ${business.id}` && what !== 'booking' && within(at))
      .map(entry => {
        const { ref, at, what, by, held, paid, back, cash } = entry;
        const boat = town.boats.find(({ id }) => id === entry.boat)?.name;
        const status = held ? 'confirmed' : 'completed';
        const about = [ref, dayOf(at), dayOf(at), joined(what, boat), 1, nameOf(by), status];
        const got = paid - back;
        return { at, row: [...about, got, earned(entry), cash ? got : 0, cashWith(town, entry)] };
      });
    return csvOf(
      [
        ...['Code', 'Booked on', 'For', 'What', 'How many', 'Guest', 'Status', 'Paid (KES)', 'You get (KES)'],
        ...['Of it in cash (KES)', 'Who has the cash'],
      ],
      [...orders, ...others].sort((one, other) => one.at - other.at).map(({ row }) => row),
    );
  },
  sales: ({ town }, { business, within }) =>
    csvOf(
      ['Receipt', 'Day', 'What', 'How many', 'KES', 'Note'],
      entriesOf(town, business)
        .filter(({ kind, at }) => kind === 'sale' && within(at))
        .map(({ receipt_no = '', at, item, qty, amount, note }) => [
          receipt_no,
          dayOf(at),
          item,
          qty,
          amount,
          note,
        ]),
    ),
  products: ({ town }, { business }) =>
    csvOf(
      ['Name', 'Kind', 'Price (KES)', 'In stock', 'Status'],
      town.items
        .filter(item => item.business === business.id)
        .map(item => [item.title, item.cat, item.price, stockLeft(town, item) ?? '', item.status]),
    ),
};

export const exportRoutes: Routes = {
  'GET provider/export/:kind': ask => {
    // They tell what is paid out.
    const business = ownBusiness(ask, 'own');
    const table = own(TABLES, ask.params.kind!) ?? refuse(404, 'There is no such table');
    const from = day(ask.query, 'from') || `${townDay().slice(0, 4)}-01-01`;
    const to = day(ask.query, 'to') || townDay();
    const within = (at: number): boolean => dayOf(at) >= from && dayOf(at) <= to;
    return new TextFile('text/csv; charset=utf-8', table(ask, { business, within }));
  },
};
