/*
 * Keeps what businesses sell, receive and spend in one list for the whole town, and works
 * everything else out from it. Stock, receipts and the morning message are computed from the
 * entries on each request, so there are no totals to keep in step. That rests on the order of the
 * list: write appends at the end, and the readers take the newest from there.
 */
import type { BookEntry, DayBook, EntryKind } from '../../../src/business/day-book/types';
import type { Promised } from '../../../src/places/orders/promised';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { workplaceOf } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf, text, whole } from '../../asking/fields';
import { pageOf } from '../../asking/pages';
import type { Business, Town } from '../../store/town';
import { muchOf, wantedToday } from '../owner/promised';

declare module '../../store/town' {
  interface Town {
    /** What businesses have written down, the oldest first. */
    day_book?: KeptEntry[];
  }
}

/** What a small business sells, gets and pays over the day. */

interface KeptEntry extends Omit<BookEntry, 'day'> {
  business: number;
  note: string;
  at: number;
}

const KINDS: readonly EntryKind[] = ['sale', 'stock_in', 'expense'];
/** So many rows are sent with the book; stock counts all. */
const SHOWN = 200;

/**
 * The note and the id of the business stay in the store and are not sent.
 */
const rowOf = ({ kind, receipt_no, item, qty, amount, at }: KeptEntry): BookEntry => ({
  kind,
  receipt_no,
  item,
  qty,
  amount,
  day: dayOf(at),
});

export const dayBookRoutes: Routes = {
  'GET providers/:slug/ledger': (ask): DayBook => {
    // Stock needs every entry since the beginning; only the rows are cut to the newest 200.
    const entries = entriesOf(ask.town, businessIn(ask));
    return {
      stock: stockIn(entries),
      rows: entries.slice(-SHOWN).reverse().map(rowOf),
    };
  },
  /** All sales, the newest first, page by page. */
  'GET providers/:slug/receipts': (ask): BookEntry[] => {
    // The filter makes a new array, so the reversing below does not turn the stored book around.
    const sales = entriesOf(ask.town, businessIn(ask)).filter(({ kind }) => kind === 'sale');
    return pageOf(ask, sales.reverse(), ({ receipt_no }, before) => receipt_no === before).map(rowOf);
  },
  'POST providers/:slug/ledger': (ask): { receipt_no?: string } => {
    const { town, body } = ask;
    const business = businessIn(ask);
    const kind = oneOf(body, 'kind', KINDS);
    const entry: KeptEntry = {
      business: business.id,
      kind,
      at: Date.now(),
      item: text(body, 'item'),
      qty: whole(body, 'qty', 0, 100_000),
      amount: whole(body, 'amount', 0, 100_000_000),
      note: text(body, 'note'),
    };
    // Sales and incoming stock need a name and at least 1 piece; their amount may be 0. An expense
    // needs only its amount.
    if (kind !== 'expense' && !(entry.item && entry.qty)) refuse(400, 'Say what and how many');
    if (kind === 'expense' && !entry.amount) refuse(400, 'Say how much you paid');
    return { receipt_no: write(town, entry).receipt_no };
  },
  'GET providers/:slug/morning': (ask): { text: string } => ({ text: morning(ask.town, businessIn(ask)) }),
};

const businessIn = (ask: Ask): Business => workplaceOf(ask, ask.params.slug!, 'till');

export const entriesOf = (town: Town, { id }: Business): KeptEntry[] =>
  (town.day_book ?? []).filter(({ business }) => business === id);

export const dayOf = (at: number): string => townDay(0, at);

/** Enters something; sales of a business are numbered from 1. */
export function write(town: Town, entry: KeptEntry): KeptEntry {
  // Counted before the entry is added: after three sales the next is 0004. The numbers stay unique
  // only as long as no sale is taken out of the book. Beyond 9999 they simply grow longer.
  const sales = (town.day_book ?? []).filter(
    ({ business, kind }) => business === entry.business && kind === 'sale',
  );
  if (entry.kind === 'sale') entry.receipt_no = String(sales.length + 1).padStart(4, '0');
  // Has to go to the end, since the book takes its newest rows from there.
  town.day_book = [...(town.day_book ?? []), entry];
  return entry;
}

/** What has come in less what was sold, by its name however it is written. */
function stockIn(entries: readonly KeptEntry[]): DayBook['stock'] {
  // Ten "Mango" in and three "mango" sold make one line, "Mango" with 7: the first spelling is the
  // one shown. Sales without recorded stock bring the number below zero.
  const stock = new Map<string, DayBook['stock'][number]>();
  for (const { kind, item, qty } of entries) {
    if (kind === 'expense') continue;
    const name = item.toLowerCase();
    const known = stock.get(name) ?? { item, qty: 0 };
    known.qty += kind === 'sale' ? -qty : qty;
    stock.set(name, known);
  }
  return [...stock.values()].sort((one, other) => one.item.localeCompare(other.item));
}

/** What several have booked stands there once, with all that they want of it. */
function together(booked: readonly Promised[]): Promised[] {
  const all = new Map<string, Promised>();
  const people = ({ come, qty }: Promised): number => come ?? qty;
  for (const one of booked) {
    const { title } = one.item;
    const known = all.get(title);
    // Stays undefined when neither booking says how many come. Once one does, the other counts
    // with its own come or else its qty: 4 people and a booking of 2 without come make 6.
    const come = (known?.come ?? one.come) && people(one) + (known ? people(known) : 0);
    // The other fields are those of the latest booking, while the place in the list stays that of
    // the first.
    all.set(title, { ...one, qty: one.qty + (known?.qty ?? 0), come });
  }
  return [...all.values()];
}

/**
 * Things at this number or below are named as running low; those below zero are too, and are
 * written as 0.
 */
const LOW = 2;

function morning(town: Town, business: Business): string {
  const entries = entriesOf(town, business);
  // Yesterday is a calendar day of the town, not the last 24 hours; both sides come from townDay.
  const yesterday = entries.filter(({ at }) => dayOf(at) === townDay(-1));
  const sales = yesterday.filter(({ kind }) => kind === 'sale');
  const sum = (of: readonly KeptEntry[]): number => of.reduce((all, { amount }) => all + amount, 0);
  const paid = sum(yesterday.filter(({ kind }) => kind === 'expense'));
  const low = stockIn(entries).filter(({ qty }) => qty <= LOW);
  // With sales alone, stockIn counts downwards: five baskets and two mats give -5 and -2, so the
  // lowest is what sold most, and the message turns the sign round. Undefined without sales.
  const best = stockIn(sales).sort((one, other) => one.qty - other.qty)[0];
  const booked = together(wantedToday(town, business));
  // Lines with nothing to say become undefined, 0 or false and are filtered out before joining.
  return [
    `Good morning, ${business.name}!`,
    sales.length
      ? `Sales yesterday: ${sales.length}, for ${money0(sum(sales))}.`
      : 'No sales were recorded yesterday.',
    best && `Sold most: ${best.item} (${-best.qty}).`,
    paid && `Paid out: ${money0(paid)}.`,
    low.length && `Running low: ${low.map(({ item, qty }) => `${item} (${Math.max(0, qty)})`).join(', ')}.`,
    booked.length && 'Booked today:',
    ...booked.map(muchOf),
  ]
    .filter(Boolean)
    .join('\n');
}
