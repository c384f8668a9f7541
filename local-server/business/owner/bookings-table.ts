/*
 * Turns a business's orders, ledger entries and payouts into rows, and those into the head and
 * cells of a table. An order makes a basic row, and the ledger entry with the same code lends it
 * the amounts through `moneyRows`. Entries that belong to no order make their row from the entry
 * itself, and payouts are added last. The rows are then narrowed to the period, sorted by `at` and
 * read cell by cell through `COLUMNS`.
 */
import { joined } from '../../../src/shell/text/text';
import type { KeptOrder } from '../../market/orders/kept-order';
import { withId } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import { dayOf } from '../day-book/day-book';
import { type Entry, entriesRead, isEarned, nameOfEntry } from '../ledger/entries';
import { countedOf } from '../ledger/months';
import type { Table } from './csv';

/** What a business has sold and was sent, row by row: by "Earned on", they add up to the months of its books. */

interface Row {
  /** When it was booked, or sent. */
  at: number;
  code?: string;
  day?: string;
  what: string;
  many?: number;
  guest?: string;
  status: string;
  paid?: number;
  yours?: number;
  cash?: number;
  holder?: string;
  /** Absent while it is still ahead, and where nothing was left of it. */
  earned?: number;
  sent?: number;
}

/**
 * Head and cells both come from this record, so the order of its keys is the order of the columns.
 * Each function fills in for a field that a row lacks: with '' or 0, and with 1 for `many`.
 */
const COLUMNS: Record<string, (row: Row) => string | number> = {
  Code: ({ code = '' }) => code,
  'Booked on': ({ at }) => dayOf(at),
  For: ({ day = '' }) => day,
  What: ({ what }) => what,
  'How many': ({ many = 1 }) => many,
  Guest: ({ guest = '' }) => guest,
  Status: ({ status }) => status,
  'Paid (KES)': ({ paid = 0 }) => paid,
  'You get (KES)': ({ yours = 0 }) => yours,
  'Of it in cash (KES)': ({ cash = 0 }) => cash,
  'Who has the cash': ({ holder = '' }) => holder,
  'Earned on': ({ earned }) => (earned ? dayOf(earned) : ''),
  'Sent to you (KES)': ({ sent = 0 }) => sent,
};

const nameOf = ({ people }: Town, id: number): string => withId(people, id)?.name ?? '';

const bookingRow = (town: Town, order: KeptOrder): Row => ({
  at: order.made,
  code: order.code,
  day: order.date_for ?? '',
  what: order.item.title,
  many: order.qty,
  guest: order.guest ?? nameOf(town, order.person),
  status: order.status,
});

const otherRow = (town: Town, entry: Entry): Row => ({
  at: entry.at,
  code: entry.ref,
  day: dayOf(entry.had ?? entry.at),
  what: joined(nameOfEntry(entry), withId(town.boats, entry.boat ?? 0)?.name),
  guest: nameOf(town, entry.by),
  status: entry.held ? 'confirmed' : 'completed',
});

/** What went back after it was earned has a row of its own. */
const moneyRows = (entry: Entry, row: Row): Row[] =>
  countedOf(entry).map(({ at, kes, fee }, later) => ({
    ...row,
    ...(later && { what: joined('Money back', row.what), many: 0 }),
    paid: kes,
    yours: kes - fee,
    cash: entry.cash && kes,
    holder: entry.holder,
    earned: isEarned(entry) && (kes || fee) ? at : undefined,
  }));

/**
 * A failed payout keeps its row but counts as 0, so the column adds up to what was sent. Without
 * `earned`, the day of the payout alone decides whether it is listed.
 */
const payouts = ({ paid_out = [] }: Town, to: Entry['to']): Row[] =>
  paid_out
    .filter(one => one.to === to)
    .map(({ at, amount, failed }) => ({
      at,
      what: 'Payout',
      status: failed ? 'failed' : 'sent',
      sent: failed ? 0 : amount,
    }));

export function bookingsTable(town: Town, { id }: Business, within: (at: number) => boolean): Table {
  const to: Entry['to'] = `business ${id}`;
  const own = entriesRead(town).filter(entry => entry.to === to);
  const booked = new Map(own.map(entry => [entry.ref, entry]));
  const orders = town.orders.filter(({ business }) => business === id);
  // Entries with one of these codes have had their rows through the order, and would be listed
  // twice without this.
  const codes = new Set(orders.map(({ code }) => code));
  const rows = [
    ...orders.flatMap(order => {
      // An order without an entry stays one row without amounts. With 2000 paid and a fee of 200,
      // its row says 2000 paid and 1800 for the business.
      const [row, entry] = [bookingRow(town, order), booked.get(order.code)];
      return entry ? moneyRows(entry, row) : row;
    }),
    ...own.filter(({ ref }) => !codes.has(ref)).flatMap(entry => moneyRows(entry, otherRow(town, entry))),
    ...payouts(town, to),
  ];
  // A row counts if it was booked or earned in the period: booked in January and earned in March,
  // it is in the tables of both months. Sorting keeps the order of equal times, so money back
  // stays behind its booking.
  return [
    Object.keys(COLUMNS),
    rows
      .filter(({ at, earned }) => within(at) || (earned && within(earned)))
      .sort((one, other) => one.at - other.at)
      .map(row => Object.values(COLUMNS).map(cell => cell(row))),
  ];
}
