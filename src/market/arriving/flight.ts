import { clamp } from '../../map/units';
import '../../shell/parts/steps.css';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { readTaken, whyTaken } from '../../places/catalogue/start-times';
import { isRide } from '../../places/categories/sections';
import { MOST_PEOPLE } from '../../places/limits';
import { landingOf, THE_BOAT } from '../../places/orders/booking-note';
import { readPrices } from '../../places/prices/day-prices';
import { v42Person } from '../../places/prices/price';
import { V30 } from '../../places/state';
import { theStay } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { type Flight, flightSaid, guestsOf, justSaid, sayFlight, typeFlight } from '../../places/visit';
import { howManyFit, whyTooFew } from '../../places/who-comes';
import { newKey } from '../../server/requests/outbox';
import { townClock, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { chips } from '../../shell/parts/chips';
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
import { fetches, housedAt } from '../booking/ride';
import { alongWith, keyOf } from '../cart/along';
import { v42CartAdd } from '../cart/cart';
import { V42 } from '../state';
import { ashoreFrom } from '../trips/hours';
import type { CartLine } from '../types';
import { airportBoat, sold } from './airport-boat';

export { airportBoat } from './airport-boat';

/** Somebody comes by plane: the boat from the airport and a porter go into the cart, timed to the landing. */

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
    })}<form id="k44f" novalidate ${on('submit', 'v44FlightAdd', self, before)} ${on('change', 'flightChosen', self)} data-changes="${before}">${field(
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
  const form = $<HTMLFormElement>('k44f')!;
  form.dataset.proposed = flightIn(form).at;
  void sum();
}

/** From now on another house changes nothing there. */
export const flightTo = (field: HTMLInputElement): void => void delete field.dataset.unsaid;

/** The porter who meets a boat. */
const porterOf = (boat?: CartLine): CartLine | undefined =>
  boat && alongWith(boat).find(({ place }) => place === THE_BOAT);

/** Boat and porter come for the same flight: whoever changes one of them changes both. */
export function changeFlight(at: number): void {
  const boat = V30.cart[at];
  if (!boat) return;
  const { flight = '', date: day, lands, people, unsaid, to = '' } = boat;
  const said = unsaid?.includes('to') ? undefined : to;
  const carried = porterOf(boat) !== undefined;
  void v44Flight({ flight, day, at: lands, to: said, people, porter: carried }, keyOf(boat));
}

/** One porter meets all boats of a landing, and only where the flight is changed he leaves again. */
function porterComes(form: HTMLFormElement): boolean {
  const own = takesPlaceOf(form);
  if (porterOf(own) && !form.dataset.changes) return true;
  const landing = landingOf({ date: typed(form, 'day'), lands: typed(form, 'at') });
  const others = V30.cart.filter(line => line !== porterOf(own) && line.place === THE_BOAT);
  return input(form, 'porter')?.checked && !others.some(line => landingOf(line) === landing);
}

/** Boats that come for others of the party at that hour already, and have no room for these beside them. */
function fullThen(form: HTMLFormElement): string[] {
  const [own, date, at] = [takesPlaceOf(form), typed(form, 'day'), typed(form, 'at')];
  const others = V30.cart.filter(line => line !== own && line.date === date && line.time === at);
  return others.flatMap(({ id }) => {
    const item = v30Item(id);
    const taken = others.reduce((sum, line) => sum + (line.id === id ? line.qty : 0), 0);
    const hasRoom = item && v42Person(item) && taken + Number(typed(form, 'people')) <= howManyFit(item);
    return hasRoom ? [] : id;
  });
}

/** What goes into the cart: the boat, and a porter where one is wished for. */
function wanted(form: HTMLFormElement): Booked[] {
  const [date, at, coming] = [typed(form, 'day'), typed(form, 'at'), Number(typed(form, 'people'))];
  const boat = airportBoat(DB.items, { ...guestsOf(coming), date, time: at }, fullThen(form));
  if (!boat) return [];
  const flight = typed(form, 'flight') || undefined;
  const to = input(form, 'to').dataset.unsaid === undefined ? typed(form, 'to') || undefined : undefined;
  const extras = { people: coming, time: at || undefined, flight, lands: at || undefined, to };
  const carrier = porterComes(form) && porter();
  return [
    { item: boat, qty: v42Person(boat) ? coming : 1, date, extras },
    ...(carrier
      ? [
          {
            item: carrier,
            qty: 1,
            date,
            extras: { ...extras, time: ashoreFrom(at) || undefined, place: THE_BOAT },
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

// ---- a boat that lies in the cart already ----

const plain = (flight = ''): string => flight.toUpperCase().replace(/\W/g, '');

interface There {
  line: CartLine;
  people: number;
  /** They come by the same flight, or at least at the same hour. */
  same: boolean;
}

/** The boat in the cart that may be for the same people: nobody who names another flight comes with it. */
function boatThere(form: HTMLFormElement): There | undefined {
  const [flight, day, at, people] = ['flight', 'day', 'at', 'people'].map(name => typed(form, name));
  const there = V30.cart.flatMap((line): There[] => {
    const item = v30Item(line.id);
    const isOther = plain(flight) && plain(line.flight) && plain(flight) !== plain(line.flight);
    if (!item || !isRide(item) || !(line.lands || fetches(item)) || line.date !== day || isOther) return [];
    const same = (plain(flight) && plain(flight) === plain(line.flight)) || (line.lands ?? line.time) === at;
    return [{ line, people: line.people ?? line.qty, same: Boolean(same) }];
  });
  const fits = (one: There): number => Number(one.same) + Number(one.people === Number(people));
  return there.sort((one, other) => fits(other) - fits(one))[0];
}

/** Nobody takes a second boat beside one that has room for them. */
function isInstead({ line, people, same }: There, coming: number): boolean {
  const isFull = people >= howManyFit(v30Item(line.id)!);
  return same && (coming >= people || !isFull);
}

/** What was asked about is told by this: another answer holds for others. */
const aboutOf = (form: HTMLFormElement, { line, same }: There): string =>
  [line.key, typed(form, 'people'), same].join(' ');

/** The boat in the cart whose place this one takes. */
function takesPlaceOf(form: HTMLFormElement): CartLine | undefined {
  const { changes } = form.dataset;
  if (changes) return V30.cart.find(({ key }) => key === changes);
  const there = boatThere(form);
  if (!there) return undefined;
  const asked = form.querySelector<HTMLElement>('[data-about]');
  const answer = asked?.dataset.about === aboutOf(form, there) && typed(form, 'boats');
  return (answer ? answer === 'instead' : isInstead(there, Number(typed(form, 'people'))))
    ? there.line
    : undefined;
}

/** Whether it is for the same people is asked where nobody can know it. */
function whichBoats(form: HTMLFormElement): Html | false {
  const there = form.dataset.changes ? undefined : boatThere(form);
  if (!there || (there.same && there.people === Number(typed(form, 'people')))) return false;
  return html`<fieldset class="chooser" data-about="${aboutOf(form, there)}"><legend>A boat for ${there.people} [person|people] is in your cart already</legend>${chips(
    'radio',
    'boats',
    [
      ['instead', 'Take this one instead'],
      ['both', 'Take both'],
    ],
    [takesPlaceOf(form) ? 'instead' : 'both'],
  )}</fieldset>`;
}

/** Says what it costs; days have prices of their own, and others may have filled the boat. */
async function sum(): Promise<void> {
  const form = $<HTMLFormElement>('k44f');
  if (!form) return;
  const lines = wanted(form);
  const all = totalOf(lines);
  draw($('k44fs'), html`${all ? money0(all) : '—'}`);
  draw($('k44fn'), html`${boatNow(form)}${whichBoats(form)}`);
  const dated = lines.filter(({ date }) => date !== '');
  const news = await Promise.all([
    readPrices(dated.map(({ item, date }) => ({ item, days: [date] }))),
    readTaken(dated.map(({ item, qty, date, extras }) => ({ item, qty, day: date, time: extras.time }))),
  ]);
  if (news.includes(true) && form.isConnected) await sum();
}

const flightIn = (form: HTMLFormElement): Flight => ({
  flight: typed(form, 'flight'),
  at: `${typed(form, 'day')}T${typed(form, 'at')}`,
});

export function flightChosen(form: HTMLFormElement): void {
  typeFlight('arrive', flightIn(form), form.dataset.proposed);
  void sum();
}

export function flightPeople(by: number): void {
  const coming = Number(typed($<HTMLFormElement>('k44f')!, 'people'));
  redraw($('k44fp'), people(clamp(coming + by, 1, MOST_PEOPLE)));
  void sum();
}

export function v44FlightAdd(form: HTMLFormElement, before: string): void {
  if (!typed(form, 'day')) return fieldError(form, 'day', 'Add the landing day');
  if (hasLanded(form)) return fieldError(form, 'at', html`Too late that day`);
  const lines = wanted(form);
  const [boat, carries] = lines;
  if (!boat) return toast(html`No airport boat is listed yet`);
  const tooFew = whyTooFew(boat.item, { qty: boat.qty, ...boat.extras });
  const isFull = fullThen(form).includes(boat.item.id);
  const taken = isFull
    ? `${boat.extras.time} is full: it is already booked`
    : whyTaken(boat.item, boat.date, boat.extras.time, boat.qty);
  if (tooFew || taken) return fieldError(form, 'people', html`${tooFew || serverText(taken)}`);
  sayFlight('arrive', flightIn(form));
  const own = takesPlaceOf(form);
  const key = own ? keyOf(own) : newKey();
  const carrier = porterOf(own);
  if (carrier && !carries) V30.cart.splice(V30.cart.indexOf(carrier), 1);
  v42CartAdd(boat.item, boat.qty, boat.date, '', { ...boat.extras, key });
  if (carries)
    v42CartAdd(carries.item, 1, carries.date, '', {
      ...carries.extras,
      key: carrier ? keyOf(carrier) : newKey(),
      along: key,
    });
  closeSheet();
  if (!before) toast(lines.length > 1 ? html`Airport boat and porter added` : html`Airport boat added`);
  run(call('v42Checkout'));
}
