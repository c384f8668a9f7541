/*
 * Adds blocks to the booking sheet of a boat trip: the seat picker, the least price and the
 * company on a shared trip. Each of these steps takes the list of blocks and returns a longer
 * copy, or undefined when it has nothing to add. What the server knows is read in the background
 * and kept in `V312` and `V330`, so a block can be missing at first and appear when the sheet is
 * drawn again. `addSeats` does the same for the arguments of the cart, adding the picked seats.
 */
import type { SeatMap, SharedSeats } from './types';
import './seats.css';
import { costsLeast } from '../../places/prices/day-prices';
import type { CatalogueItem } from '../../places/types';
import { howManyCome } from '../../places/who-comes';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { bookedDays, comes, howMany, seatsPicked } from '../booking/booked';
import type { v42CartAdd } from '../cart/cart';
import { type OpenBooking, V42, V312, V330 } from '../state';
import { drawBooking, openOuting, readQuietly, v312Book } from './sea-trip';
import { seatRows } from './seat-labels';
import { SETTLED_BEFORE } from './settled';

/** What the booking sheet of a boat trip shows beside days and people, and what its business reads of it. */

const seat = (label: string, column: number, { map, taken }: SeatMap): Html =>
  html`${map.gap.includes(column) && html`<i></i>`}<button type="button" aria-pressed="${String(V312.seats.includes(label))}" ${
    taken.includes(label) && 'disabled'
  } ${tap('v312Seat', label)}>${label}</button>`;

/**
 * Names the seats that were lost to others, and shows nothing while that list is empty.
 */
const lost = (): Html | false =>
  V312.lost.length > 0 &&
  html`<p class="ck-e" role="status">Somebody else has just taken ${V312.lost.join(', ')}. Pick another seat.</p>`;

/** Nobody has to pick one; whoever has picked some reads who seats the others. */
function unpicked(item: CatalogueItem): Html | false {
  // With 2 seats picked for 5 people the note appears; with 0 or with all 5 picked it does not.
  const [picked, people] = [V312.seats.length, howManyCome(item, comes(item))];
  return (
    picked > 0 &&
    picked < people &&
    html`<p class="mut" role="status">${picked} of ${people} seats picked: the captain seats the others.</p>`
  );
}

/**
 * The index of a label in its row is its column, which `seat` compares with `map.gap` to leave the
 * aisle before it.
 */
const picker = (seats: SeatMap, item: CatalogueItem): Html =>
  html`<fieldset class="seats"><legend>Pick your seats</legend><p class="mut">one per person · the front is the bow</p><div class="seats-b">${seatRows(
    seats.map,
  ).map(
    row => html`<div>${row.map((label, column) => seat(label, column, seats))}</div>`,
  )}</div>${unpicked(item)}${lost()}</fieldset>`;

/** The seats follow the start times, or the calendar when there are none. */
export function withSeats(blocks: Block[]): Block[] | undefined {
  const item = openOuting();
  if (!item) return undefined;
  void v312Book();
  if (!V312.seatMap) return undefined;
  // Without a `times` block `findIndex` gives -1, so `at` is 0 and the seats come before all the
  // given blocks.
  const at = blocks.findIndex(({ name }) => name === 'times') + 1;
  return [...blocks.slice(0, at), { name: 'seats', markup: picker(V312.seatMap, item) }, ...blocks.slice(at)];
}

type Adding = Parameters<typeof v42CartAdd>;

export function addSeats(...[item, qty, date, note, extras]: Adding): Adding | undefined {
  // Picked seats belong to the booking that is open; another item put into the cart must not take
  // them along.
  const seats = V42.bk?.id === item.id ? seatsPicked() : [];
  return seats.length ? [item, qty, date, note, { ...extras, seats }] : undefined;
}

export function leastPrice(blocks: Block[]): Block[] | undefined {
  const item = openOuting();
  // The first booked day decides whether the minimum applies.
  if (!item || !costsLeast({ qty: howMany(item), date: bookedDays()[0] }, item)) return undefined;
  const markup = html`<p class="x-aside bk-n"><b>Minimum ${money0(item.minCharge!)}</b> ${html`— fewer people still pay this.`}</p>`;
  return [...blocks, { name: 'least price', markup }];
}

// ---- trips that strangers share ----

let askedFor: OpenBooking | null = null;

/**
 * Answers are kept by listing and day for as long as the same booking object is open; a different
 * one empties them, so that the numbers are read anew.
 */
export function sharedTrip(blocks: Block[]): Block[] | undefined {
  const item = openOuting();
  if (!item) return undefined;
  // Others have booked since the sheet was last open.
  if (askedFor !== V42.bk) V330.sh = {};
  askedFor = V42.bk;
  const date = bookedDays()[0]!;
  const key = `${item.srvId}|${date}`;
  // Tests for the key and not its value: null means that the read is under way or brought nothing,
  // and neither should start another one.
  if (!(key in V330.sh)) void readShared(key, `items/${item.srvId}/shared?date=${date}`);
  const trip = V330.sh[key];
  return trip?.shared ? [...blocks, { name: 'shared trip', markup: company(trip) }] : undefined;
}

async function readShared(key: string, path: string): Promise<void> {
  const { bk } = V42;
  // Set before waiting, so that a drawing in the meantime finds the key and does not ask twice.
  V330.sh[key] = null;
  V330.sh[key] = (await readQuietly<SharedSeats>(path)) ?? null;
  // Redraws only if the answer changes something on the sheet; `kids` counts too, although
  // `sharedTrip` adds no block for it alone.
  if (V330.sh[key]?.shared || V330.sh[key]?.kids) drawBooking(bk);
}

/**
 * Without a number of seats only the taken ones are told, and without `min` the condition for
 * going ahead is left out.
 */
const company = ({ taken, seats, min }: SharedSeats): Html =>
  html`<p class="x-aside bk-n">👥 ${
    seats
      ? html`Shared trip: ${taken} of ${seats} seats taken that day`
      : html`Shared trip: ${taken} [seat|seats] taken that day`
  }${
    min &&
    html` · ${html`goes ahead with ${min} or more — if not, a free move or full refund, decided ${SETTLED_BEFORE} hours before`}`
  }</p>`;
