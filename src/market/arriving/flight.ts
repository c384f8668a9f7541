import { clamp } from '../../map/units';
import '../../shell/parts/steps.css';
import { DB } from '../../places/catalogue/db';
import { MOST_PEOPLE } from '../../places/limits';
import { landingOf } from '../../places/orders/booking-note';
import { readPrices } from '../../places/prices/day-prices';
import { v42Person } from '../../places/prices/price';
import { V30 } from '../../places/state';
import { theStay } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { flightSaid, justSaid, sayFlight } from '../../places/visit';
import { townDay, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { flightBoat } from '../../town/boats/flight-boat';
import { type Booked, totalOf } from '../booking/booked';
import { housedAt } from '../booking/ride';
import { v42CartAdd } from '../cart/cart';
import { inTab } from '../dates-and-guests/tabs';
import { V42 } from '../state';
import type { CartLine } from '../types';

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

/** So many come by this boat; the others of the visit may be here already. */
const people = (n: number): Html =>
  html`<div class="ct-sum" id="k44fp"><span>People</span>${stepper(n, tap('flightPeople', -1), tap('flightPeople', 1))}<input type="hidden" name="people" value="${n}"></div>`;

/** What is known of somebody who comes by plane. */
interface Coming {
  flight?: string;
  day?: string;
  at?: string;
  to?: string;
  people?: number;
  porter?: boolean;
}

/**
 * What was typed; a flight that is known stands there already, and so does the house that is booked. It takes the place
 * of what the cart has for the landing `before`.
 */
export async function v44Flight(given: Coming = {}, before = ''): Promise<void> {
  const today = townDay();
  const said = flightSaid('arrive');
  const typed = justSaid();
  const plane = typed
    ? flightBoat('arrive', (await import('../../town/boats/asked-way')).flightAsked('arrive', typed)).plane
    : said?.at;
  const [landing = '', hour] = (plane ?? '').split('T');
  const day = given.day || landing || theStay(true)?.from || V42.a;
  const boat = airportBoat();
  openSheet(
    html`${sheetHead(html`Arriving by plane?`, {
      sub: html`We add the airport boat and a porter, timed to your landing at Manda.`,
    })}<form id="k44f" novalidate ${on('submit', 'v44FlightAdd', self, before)} ${on('change', 'flightChosen', self)}>${field(
      'text',
      'flight',
      'Flight',
      {
        value: given.flight ?? (said?.at.startsWith(landing) ? said.flight : ''),
        placeholder: 'e.g. the airline and number',
        enter: 'next',
        more: html`maxlength="60" data-keeps`,
      },
    )}<div class="x-two"><div><label class="field">Landing day<input type="date" name="day" min="${today}" value="${
      day >= today && day
    }"></label></div><label class="field">Landing time<input type="time" name="at" value="${given.at || hour || '12:00'}"></label></div>${field(
      'text',
      'to',
      'Take me to',
      {
        value: given.to ?? (boat ? housedAt(boat, day) : theStay(true, day)?.name),
        placeholder: 'Your stay, or a jetty',
        enter: 'next',
        more: html`maxlength="80"`,
      },
    )}${people(given.people ?? V42.n)}${
      porter() &&
      html`<label class="check"><input type="checkbox" name="porter" ${given.porter !== false && 'checked'}> A porter for the bags at the jetty</label>`
    }<footer class="ct-f"><div class="ct-sum"><span>Price</span><b id="k44fs" aria-live="polite">—</b></div><button class="btn gold wide">${
      before ? html`Change my flight` : html`Add to cart`
    }</button></footer></form>`,
  );
  void sum();
}

/** What the cart has for a landing: a boat, a porter. */
const timedTo = (landing: string): CartLine[] =>
  V30.cart.filter(line => landing !== '' && landingOf(line) === landing);

/** Boat and porter come for the same flight: whoever changes one of them changes both. */
export function changeFlight(landing: string): void {
  const lines = timedTo(landing);
  const [day, at] = landing.split(' ');
  const { flight = '', to = '', people } = lines[0] ?? {};
  const carried = lines.some(({ id }) => id === porter()?.id);
  void v44Flight({ flight, day, at, to, people, porter: carried }, landing);
}

/** From the landing it takes so long to the jetty where the boat arrives, minutes. */
const OVER = 40;
const arrives = (at: string): string | undefined =>
  at ? v346Fmt(Math.min(v346Hm(at) + OVER, v346Hm('23:59'))) : undefined;

/** What goes into the cart: the boat, and a porter where one is wished for. */
function wanted(form: HTMLFormElement): Booked[] {
  const [boat, date, at] = [airportBoat(), typed(form, 'day'), typed(form, 'at')];
  if (!boat) return [];
  const coming = Number(typed(form, 'people'));
  const [flight, to] = ['flight', 'to'].map(name => typed(form, name) || undefined);
  const extras = { people: coming, time: at || undefined, flight, lands: at || undefined, to };
  const carrier = input(form, 'porter')?.checked && porter();
  return [
    { item: boat, qty: v42Person(boat) ? coming : 1, date, extras },
    ...(carrier
      ? [
          {
            item: carrier,
            qty: 1,
            date,
            extras: { ...extras, time: arrives(at), place: 'the airport boat' },
          },
        ]
      : []),
  ];
}

/** Says what it costs; days have prices of their own. */
async function sum(): Promise<void> {
  const form = $<HTMLFormElement>('k44f');
  if (!form) return;
  const say = (): void => {
    const all = totalOf(wanted(form));
    draw($('k44fs'), html`${all ? money0(all) : '—'}`);
  };
  say();
  const days = wanted(form).map(({ item, date }) => ({ item, days: date ? [date] : [] }));
  if ((await readPrices(days)) && form.isConnected) say();
}

export function flightChosen(form: HTMLFormElement): void {
  sayFlight('arrive', { flight: typed(form, 'flight'), at: `${typed(form, 'day')}T${typed(form, 'at')}` });
  void sum();
}

export function flightPeople(by: number): void {
  const coming = Number(typed($<HTMLFormElement>('k44f')!, 'people'));
  redraw($('k44fp'), people(clamp(coming + by, 1, MOST_PEOPLE)));
  void sum();
}

/** What the cart has for a flight of that day, whenever it was to land. */
const waitingFor = (flight: string, day: string): CartLine[] =>
  V30.cart.filter(line => line.lands && flight && line.flight === flight && line.date === day);

export function v44FlightAdd(form: HTMLFormElement, before: string): void {
  if (!typed(form, 'day')) return fieldError(form, 'day', 'Add the landing day');
  const lines = wanted(form);
  if (!lines.length) return toast(html`No airport boat is listed yet`);
  flightChosen(form);
  // What waits for it already goes along to its new hour; what is not wished for any more leaves the cart.
  const own = before ? timedTo(before) : waitingFor(typed(form, 'flight'), typed(form, 'day'));
  for (const line of own) {
    const next = lines.find(({ item }) => item.id === line.id);
    if (next) Object.assign(line, { date: next.date, time: next.extras.time });
    else if (before) V30.cart.splice(V30.cart.indexOf(line), 1);
  }
  for (const { item, qty, date, extras } of lines) v42CartAdd(item, qty, date, '', extras);
  closeSheet();
  if (!before) toast(lines.length > 1 ? html`Airport boat and porter added` : html`Airport boat added`);
  run(call('v42Checkout'));
}
