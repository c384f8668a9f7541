/*
 * Answers a request for a table of a business with a CSV file. The route checks whose business it
 * is, picks the maker of the table by its kind, and hands it the business with a test for the
 * period. What comes back as head and rows goes through `csvOf`.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import { own } from '../../../src/shell/own';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse, TextFile } from '../../asking/ask';
import { day, text } from '../../asking/fields';
import { stockLeft } from '../../market/booking/stock';
import type { Business } from '../../store/town';
import { dayOf, entriesOf } from '../day-book/day-book';
import { bookingsTable } from './bookings-table';
import { csvOf, type Table } from './csv';

/** What a business can take along as a table. */

interface Period {
  business: Business;
  /** Whether something happened in the days that were asked for. */
  within(at: number): boolean;
}

const TABLES: Record<string, (ask: Ask, period: Period) => Table> = {
  bookings: ({ town }, { business, within }) => bookingsTable(town, business, within),
  sales: ({ town }, { business, within }) => [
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
  ],
  // The period plays no part here: the list shows the products as they are now. Where `stockLeft`
  // gives no number, the cell stays empty.
  products: ({ town }, { business }) => [
    ['Name', 'Kind', 'Price (KES)', 'In stock', 'Status'],
    town.items
      .filter(item => item.business === business.id)
      .map(item => [item.title, item.cat, item.price, stockLeft(town, item) ?? '', item.status]),
  ],
};

export const exportRoutes: Routes = {
  'GET provider/export/:kind': ask => {
    // They tell what is paid out.
    const business = ownBusiness(ask, 'own');
    const table = own(TABLES, ask.params.kind!) ?? refuse(404, 'There is no such table');
    // Without dates, the table runs from the first of January of the town's present year until
    // today.
    const from = day(ask.query, 'from') || `${townDay().slice(0, 4)}-01-01`;
    const to = day(ask.query, 'to') || townDay();
    // Days written as year, month and day sort as text, and both ends count: until 2025-03-31
    // takes in that whole day.
    const within = (at: number): boolean => dayOf(at) >= from && dayOf(at) <= to;
    const [head, rows] = table(ask, { business, within });
    // Whatever is not a semicolon becomes a comma, so no other sign gets between the cells.
    const between = text(ask.query, 'between') === ';' ? ';' : ',';
    return new TextFile('text/csv; charset=utf-8', csvOf(head, rows, between));
  },
};
