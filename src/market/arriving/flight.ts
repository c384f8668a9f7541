import { clamp } from '../../map/units';
import '../../shell/parts/steps.css';
import { DB } from '../../places/catalogue/db';
import { readTaken, whyTaken } from '../../places/catalogue/start-times';
import { MOST_PEOPLE } from '../../places/limits';
import { landingOf, THE_BOAT } from '../../places/orders/booking-note';
import { readPrices } from '../../places/prices/day-prices';
import { v42Person } from '../../places/prices/price';
import { oneFor, proposedFor } from '../../places/proposed';
import { V30 } from '../../places/state';
import { theStay } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { flightSaid, guestsOf, justSaid, sayFlight } from '../../places/visit';
import { whyTooFew } from '../../places/who-comes';
import { townClock, townDay, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { flightBoat } from '../../town/boats/flight-boat';
import { ownJetty } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { type Booked, totalOf } from '../booking/booked';
import { goesHome, housedAt } from '../booking/ride';
import { v42CartAdd } from '../cart/cart';
import { inTab } from '../dates-and-guests/tabs';
import { V42 } from '../state';
import type { CartLine } from '../types';

/** Somebody comes by plane: the boat from the airport and a porter go into the cart, timed to the landing. */

const sold = (item: CatalogueItem): boolean => item.srvId !== undefined && item.price > 0;

/** A boat that carries people, and is no trip. */
const CARRIES = /transfer|taxi|speedboat/i;
const TRIP = /snorkel|sail|fishing|sandbank/i;

/** The one that is proposed to them, if it can be to their own shore. */
export function airportBoat(
  items: readonly CatalogueItem[] = DB.items,
  who = guestsOf(),
): CatalogueItem | undefined {
  const boats = items.filter(item => sold(item) && inTab(item, 'boats'));
  const named = boats.filter(({ name }) => /airport/i.test(name));
  const some = named.length ? named : boats.filter(({ name }) => CARRIES.test(name) && !TRIP.test(name));
  return proposedFor(some, who).find(boat => goesHome(boat, who.date ?? '')) ?? oneFor(some, who);
}

const porter = (): CatalogueItem | undefined =>
  DB.items.find(item => sold(item) && /porter/i.test(item.name));

/** So many come by this boat; the others of the visit may be here already. */
const people = (n: number): Html =>
  html`<div id="k44fp"><div class="ct-sum"><span>People</span>${stepper(n, tap('flightPeople', -1), tap('flightPeople', 1))}</div><input type="hidden" name="people" value="${n}"></div>`;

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
  const boat = airportBoat(DB.items, { ...guestsOf(given.people), date: day });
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
    }"></label></div><label class="field">Landing time<input type="time" name="at" value="${given.at || hour || '12:00'}"></label></div><div id="k44fn"></div>${field(
      'text',
      'to',
      'Take me to',
      {
        value: given.to ?? (boat ? housedAt(boat, day) : theStay(true, day)?.name),
        placeholder: 'Your stay, or a jetty',
        enter: 'next',
        more: html`maxlength="80" ${given.to === undefined && 'data-unsaid'} ${on('input', 'flightTo', self)}`,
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

/** From now on another house changes nothing there. */
export const flightTo = (field: HTMLInputElement): void => void delete field.dataset.unsaid;

/** What the cart has for a landing: a boat, a porter. */
const timedTo = (landing: string): CartLine[] =>
  V30.cart.filter(line => landing !== '' && landingOf(line) === landing);

/** Boat and porter come for the same flight: whoever changes one of them changes both. */
export function changeFlight(landing: string): void {
  const lines = timedTo(landing);
  const [day, at] = landing.split(' ');
  const { flight = '', people, unsaid, to = '' } = lines[0] ?? {};
  const carried = lines.some(({ id }) => id === porter()?.id);
  const said = unsaid?.includes('to') ? undefined : to;
  void v44Flight({ flight, day, at, to: said, people, porter: carried }, landing);
}

/** From the landing it takes so long to the jetty where the boat arrives, minutes. */
const OVER = 40;
const arrives = (at: string): string | undefined =>
  at ? v346Fmt(Math.min(v346Hm(at) + OVER, v346Hm('23:59'))) : undefined;

/** What goes into the cart: the boat, and a porter where one is wished for. */
function wanted(form: HTMLFormElement): Booked[] {
  const [date, at, coming] = [typed(form, 'day'), typed(form, 'at'), Number(typed(form, 'people'))];
  const boat = airportBoat(DB.items, { ...guestsOf(coming), date, time: at });
  if (!boat) return [];
  const flight = typed(form, 'flight') || undefined;
  const to = input(form, 'to').dataset.unsaid === undefined ? typed(form, 'to') || undefined : undefined;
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
            extras: { ...extras, time: arrives(at), place: THE_BOAT },
          },
        ]
      : []),
  ];
}

function hasLanded(form: HTMLFormElement): boolean {
  const [day, at] = [typed(form, 'day'), typed(form, 'at')];
  return day === townDay() && at !== '' && at <= townClock();
}

/** No boat can be booked for a plane that has landed: one comes at once. */
function boatNow(form: HTMLFormElement): Html | false {
  return (
    hasLanded(form) &&
    html`<button type="button" class="btn wide" ${tap(
      call('closeSheet'),
      call('openBoat', AIRPORT, ownJetty(townDay(), true).id),
    )}>Landed already? A boat now</button>`
  );
}

/** Says what it costs; days have prices of their own, and others may have filled the boat. */
async function sum(): Promise<void> {
  const form = $<HTMLFormElement>('k44f');
  if (!form) return;
  const lines = wanted(form);
  const all = totalOf(lines);
  draw($('k44fs'), html`${all ? money0(all) : '—'}`);
  draw($('k44fn'), html`${boatNow(form)}`);
  const dated = lines.filter(({ date }) => date !== '');
  const news = await Promise.all([
    readPrices(dated.map(({ item, date }) => ({ item, days: [date] }))),
    readTaken(dated.map(({ item, qty, date, extras }) => ({ item, qty, day: date, time: extras.time }))),
  ]);
  if (news.includes(true) && form.isConnected) await sum();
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
  if (hasLanded(form)) return fieldError(form, 'at', html`Too late that day`);
  const lines = wanted(form);
  const [boat] = lines;
  if (!boat) return toast(html`No airport boat is listed yet`);
  const tooFew = whyTooFew(boat.item, { qty: boat.qty, ...boat.extras });
  const taken = whyTaken(boat.item, boat.date, boat.extras.time, boat.qty);
  if (tooFew || taken) return fieldError(form, 'people', html`${tooFew || serverText(taken)}`);
  flightChosen(form);
  // What waits for it already goes along to its new hour; what is not wished for any more leaves the cart, and so does a
  // boat for another number of people.
  const own = before ? timedTo(before) : waitingFor(typed(form, 'flight'), typed(form, 'day'));
  for (const line of own) {
    const next = lines.find(({ item }) => item.id === line.id);
    if (next) Object.assign(line, { date: next.date, time: next.extras.time });
    else if (before || line.place !== THE_BOAT) V30.cart.splice(V30.cart.indexOf(line), 1);
  }
  for (const { item, qty, date, extras } of lines) v42CartAdd(item, qty, date, '', extras);
  closeSheet();
  if (!before) toast(lines.length > 1 ? html`Airport boat and porter added` : html`Airport boat added`);
  run(call('v42Checkout'));
}
