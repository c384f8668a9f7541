import '../../shell/parts/steps.css';
import { DB } from '../../places/catalogue/db';
import { v42Person } from '../../places/categories/sections';
import { ownWords } from '../../places/orders/booking-note';
import type { CatalogueItem } from '../../places/types';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { between, joined, v42CartAdd } from '../cart/cart';
import { inTab } from '../search/tabs';
import { MOST_PEOPLE } from '../../places/visit';
import { V42 } from '../state';

/** Somebody comes by plane: the boat from the airport and a porter go into the cart, timed to the landing. */

const sold = (item: CatalogueItem): boolean => item.srvId !== undefined && item.price > 0;

/** A boat that carries people, and is no trip. */
const CARRIES = /transfer|taxi|speedboat/i;
const TRIP = /snorkel|sail|fishing|sandbank/i;

export function airportBoat(items: readonly CatalogueItem[] = DB.items): CatalogueItem | undefined {
  const boats = items.filter(item => sold(item) && inTab(item, 'boats'));
  return (
    boats.find(({ name }) => /airport/i.test(name)) ??
    boats.find(({ name }) => CARRIES.test(name) && !TRIP.test(name))
  );
}

const porter = (): CatalogueItem | undefined =>
  DB.items.find(item => sold(item) && /porter/i.test(item.name));

const people = (): Html =>
  html`<div class="ct-sum" id="k44fp"><span>People</span>${stepper(V42.n, tap('flightPeople', -1), tap('flightPeople', 1))}</div>`;

/** A flight that is known stands there already. */
export function v44Flight({ flight = '', day = V42.a, at = '12:00' } = {}): void {
  const today = townDay();
  openSheet(
    html`${sheetHead(html`Arriving by plane?`, {
      sub: html`We add the airport boat and a porter, timed to your landing at Manda.`,
    })}<form id="k44f" novalidate ${on('submit', 'v44FlightAdd', self)}>${field('text', 'flight', 'Flight', {
      ...{ value: flight, placeholder: 'e.g. the airline and number', enter: 'next' },
      more: html`maxlength="60"`,
    })}<div class="x-two"><div><label class="field">Landing day<input type="date" name="day" min="${today}" value="${
      day >= today && day
    }"></label></div><label class="field">Landing time<input type="time" name="at" value="${at}"></label></div>${people()}${
      porter() &&
      html`<label class="check"><input type="checkbox" name="porter" checked> A porter for the bags at the jetty</label>`
    }<footer class="ct-f"><button class="btn gold wide">Add to cart</button></footer></form>`,
  );
}

export function flightPeople(by: number): void {
  Object.assign(V42, { n: between(1, V42.n + by, MOST_PEOPLE), nSet: true });
  redraw($('k44fp'), people());
}

export function v44FlightAdd(form: HTMLFormElement): void {
  const day = typed(form, 'day');
  if (!day) return fieldError(form, 'day', 'Add the landing day');
  const boat = airportBoat();
  if (!boat) return toast(html`No airport boat is listed yet`);
  // The business reads it, so it is in English.
  const note = ownWords(`Flight ${typed(form, 'flight') || '—'} lands ${typed(form, 'at')}`);
  const people = { people: V42.n, time: typed(form, 'at') || undefined };
  v42CartAdd(boat, v42Person(boat) ? V42.n : 1, day, note, people);
  const carrier = input(form, 'porter')?.checked && porter();
  if (carrier) v42CartAdd(carrier, 1, day, joined('Meet the airport boat', note), people);
  closeSheet();
  toast(carrier ? html`Airport boat and porter added` : html`Airport boat added`);
  run(call('v42Checkout'));
}
