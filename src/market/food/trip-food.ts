/*
 * Lets a guest add boxes of food to a sail that is already booked. The sheet opens once the
 * kitchens and the guest's orders have been read; it keeps the trips that a kitchen can still
 * serve in `trips` and offers them beside the boxes. Submitting finds the chosen trip in that
 * list, checks the time again and puts the boxes into the cart with the trip's code. The rows of
 * boxes and the choice of a trip are exported for other forms as well.
 */
import './food.css';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { qzExp } from '../../places/categories/sea-trips';
import { isRide } from '../../places/categories/sections';
import { bookedItem } from '../../places/orders/booked-item';
import { readOrders } from '../../places/orders/my-orders';
import { isUnderWay, unpaid } from '../../places/orders/states';
import type { CatalogueItem } from '../../places/types';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v42CartAdd } from '../cart/cart';
import type { Order } from '../types';
import { howMany } from './extras';
import { tripFoodTime, whyNotAt } from './kitchen-hours';
import { mealOf, v346Kitchens, v346Lt } from './kitchens';

/** Boxes that go along on a trip. They come to its jetty, half an hour before it leaves. */

/** Somebody has booked a boat, whatever it is called: for a trip, for a day, or to get somewhere. */
function isAtSea(order: Order): boolean {
  const item = bookedItem(order);
  // One sign is enough: a boat of its own, a ride, or a kind of sea trip. An order whose item is
  // no longer found does not count.
  return item !== undefined && (item.boatId !== undefined || isRide(item) || qzExp(item) !== '');
}

/**
 * The trips that the sheet offered last. v346TripAdd looks up the chosen code here, so tripSheet
 * must have run before it.
 */
let trips: Order[] = [];

/** What kitchens pack for the boat. */
const boxes = (): CatalogueItem[] => DB.items.filter(({ k6, srvId }) => k6 === 'food.box' && srvId);

/**
 * The limit is given to each kind of box on its own; nothing here adds the kinds together.
 */
const MOST_BOXES = 40;

/** Each box with its number. */
export const boxRows = (): Html[] =>
  boxes().map(
    ({ id, name, price, shop }) =>
      html`<label class="fo-d"><div><b>${name}</b><small>${shop?.name} · ${html`${money0(price)} per person`}</small></div>${howMany(id, name, 0, MOST_BOXES)}</label>`,
  );

/** The boxes that were chosen in a form, with their numbers. */
export const chosenBoxes = (form: HTMLFormElement): [id: string, qty: number][] =>
  boxes()
    .map(({ id }): [string, number] => [id, Number(typed(form, id))])
    .filter(([, qty]) => qty > 0);

/** A trip, as its guest or its captain reads it. */
interface Trip extends Pick<Order, 'code' | 'date_for' | 'time'> {
  item: { title: string };
  client?: { name: string };
}

/**
 * The value sent is the trip's code; the title, day, hour and client are only for reading. A trip
 * without a title shows its code instead.
 */
export const tripChoice = (all: Trip[]): Html =>
  html`<label class="field">Which trip<select name="trip">${all.map(
    ({ code, item, date_for, time, client }) =>
      html`<option value="${code}">${joined(item.title || code, nice(date_for ?? ''), time, client?.name)}</option>`,
  )}</select></label>`;

export async function v346Trip(): Promise<void> {
  if (!SV.on || !SV.user) return toast(html`Sign in first`);
  // The kitchens come first, because tripSheet compares each trip with their hours without waiting
  // for anything.
  await openPage(async () => {
    await v346Kitchens();
    return readOrders();
  }, tripSheet);
}

/** Some kitchen can have a box ready before it leaves. */
const inTime = ({ date_for, time }: Order): boolean =>
  boxes().some(box => !whyNotAt(mealOf(box), tripFoodTime(date_for!, time), v346Lt()));

function tripSheet(orders: Order[]): Html {
  // Left out are orders that have a stage or belong to a trip themselves, such as food ordered
  // earlier. Days are compared as text, and a missing one becomes '', which sorts before today; so
  // whatever passes has a day, and inTime may rely on it.
  const booked = orders.filter(
    order =>
      (isUnderWay(order) || unpaid(order)) &&
      !order.stage &&
      !order.trip &&
      (order.date_for ?? '') >= townDay() &&
      isAtSea(order),
  );
  // `booked` is kept apart from `trips` so that the sheet can tell a boat that leaves too soon
  // from no boat at all. At most eight are offered.
  trips = booked.filter(inTime).slice(0, 8);
  return html`${sheetHead(html`Food for your sail`, {
    sub: html`Boxes per person from a Zandrel kitchen, at the jetty 30 minutes before you leave. Your captain can also order for you after his call.`,
  })}<form novalidate ${on('submit', 'v346TripAdd', self)}>${
    trips.length
      ? tripChoice(trips)
      : booked.length
        ? html`<p>Your boat leaves before a kitchen can bring food to it.</p>`
        : html`<p>You have no sail booked yet. Book a sail first, then add food here.</p>`
  }${boxRows()}${
    trips.length
      ? html`<button class="btn gold wide">Add to cart for this trip</button>`
      : html`<button type="button" class="btn gold wide" ${tap(call('closeSheet'), call('v341Home', 'boats'))}>Book a sail</button>`
  }</form>`;
}

export function v346TripAdd(form: HTMLFormElement): void {
  const trip = trips.find(({ code }) => code === typed(form, 'trip'));
  const chosen = chosenBoxes(form);
  if (!trip?.date_for) return;
  if (!chosen.length) return toast(html`Choose how many boxes`);
  const slot = tripFoodTime(trip.date_for, trip.time);
  // Asked again although the trip was offered: inTime tried a box without a number, and time has
  // passed since then. This time the chosen number counts, so a large order can be refused where a
  // single box would pass. One reason stops everything, before anything is in the cart.
  const why = chosen.map(([id, qty]) => whyNotAt(mealOf(v30Item(id)!, qty), slot, v346Lt())).find(Boolean);
  if (why) return toast(html`${serverText(why)}`, 5000);
  // All the boxes share one slot and the trip's code, which ties them to the same sail.
  for (const [id, qty] of chosen) v42CartAdd(v30Item(id)!, qty, trip.date_for, '', { slot, trip: trip.code });
  closeSheet();
  toast(html`Added for your trip`);
  run(call('v30Cart'));
}
