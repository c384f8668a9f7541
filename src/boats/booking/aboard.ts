import './aboard.css';
import { bookedDays, bookedFor, helpersAlong, howMany, leaveSeats } from '../../market/booking/booked';
import { tooManyNote } from '../../market/booking/too-many';
import { V42, V330 } from '../../market/state';
import { v30Item } from '../../places/catalogue/find';
import { v42Person } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { flightSaid } from '../../places/visit';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { stepper } from '../../shell/parts/stepper';
import type { Word } from '../../words';

/** What booking a boat trip asks beside day and time: a flight that day, own helpers, food and children. */

export const HELPERS: Record<string, Word> = {
  nanny: 'Nanny',
  photographer: 'Photographer',
  guide: 'Guide',
  chef: 'Chef',
  musician: 'Musician',
  other: 'Other helper',
};

type Trip = CatalogueItem & Required<Pick<CatalogueItem, 'boat'>>;

/** The trip of the open booking, when a boat makes it. */
export function openTrip(): Trip | undefined {
  const item = V42.bk && v30Item(V42.bk.id);
  return item?.boat ? (item as Trip) : undefined;
}

const within = (n: number, most: number): number => Math.min(most, Math.max(0, n));

// ---- the flight ----

/** Minutes since midnight; none when a text does not begin with a clock time. */
function minutesOf(text = ''): number | undefined {
  const [, hours, minutes] = /^(\d{1,2}):(\d\d)/.exec(text) ?? [];
  return hours ? Number(hours) * 60 + Number(minutes) : undefined;
}

/** Their flight on one of these days, HH:MM: as it was typed here, else as it is known. Empty for none. */
export function flightOn(days: readonly string[] = bookedDays()): string {
  const [day = '', hour = ''] = flightSaid('depart')?.at.split('T') ?? [];
  return V42.bk!.fly ?? (days.includes(day) ? hour : '');
}

const USUAL_LENGTH = 120;
/** The boat is back so long before the flight, minutes. */
const SPARE = 150;

/** Leaves the departures that are back in time for the flight. */
export function beforeFlight(times: string[]): string[] {
  const trip = openTrip();
  if (!trip) return times;
  const flight = minutesOf(flightOn());
  if (flight === undefined) return times;
  const latest = flight - SPARE - (trip.minutes ?? USUAL_LENGTH);
  return times.filter(time => (minutesOf(time) ?? 0) <= latest);
}

/** The field says itself what is typed in it: so it stays when the sheet is drawn anew. */
export function aboardTyped(what: 'fly' | 'diet', field: HTMLInputElement): void {
  V42.bk![what] = field.value;
  field.setAttribute('value', field.value);
  if (what === 'fly') run(call('v42BRe'));
}

function flight(): Html {
  const [fly, { times }] = [flightOn(), V42.bk!];
  const known = minutesOf(fly) !== undefined;
  return html`<label class="bk-r"><span>✈ Leaving Zandrel that day? Flight at</span><input class="ab-fly" type="time" value="${fly}" ${on(
    'change',
    'aboardTyped',
    'fly',
    self,
  )}></label>${known && html`<p class="mut">Only departures back at least ${String(SPARE / 60).replace('.5', '½')} hours before your flight are shown.</p>`}${
    known &&
    times.length > 0 &&
    !beforeFlight(times).length &&
    html`<p class="ck-e" role="status">No departure is back in time for this flight. Choose another day.</p>`
  }`;
}

// ---- helpers and food ----

const helper = ([kind, name]: [string, Word]): Html =>
  html`<div role="group" aria-label="${label(name)}"><span>${label(name)}</span>${stepper(
    V42.bk!.help?.[kind] ?? 0,
    tap('v327Help', kind, -1),
    tap('v327Help', kind, 1),
  )}</div>`;

const ownHelp = (trip: Trip): Html =>
  html`<h3>Bringing your own help?</h3><p class="mut">They ride free — you pay them their own fee. They take a seat and a life-jacket.</p><div class="ab-help">${Object.entries(
    HELPERS,
  ).map(helper)}</div>${helpersAlong() > 0 && tooManyNote(trip)}`;

const food = (): Html =>
  html`<label class="field">Food on board: anything we should know?<input data-keeps maxlength="200" placeholder="Halal, vegetarian, allergies…" value="${V42.bk!.diet ?? ''}" ${on(
    'input',
    'aboardTyped',
    'diet',
    self,
  )}></label>`;

export function peopleAndFood(blocks: Block[]): Block[] | undefined {
  const trip = openTrip();
  if (!trip) return undefined;
  const markup = html`${V42.bk!.times.length > 0 && flight()}${trip.helpersFree && ownHelp(trip)}${trip.food && food()}`;
  return [...blocks, { name: 'on board', markup }];
}

export function v327Help(kind: string, by: number): void {
  const { help = {} } = V42.bk!;
  const adults = bookedFor();
  V42.bk!.help = { ...help, [kind]: within((help[kind] ?? 0) + by, 6) };
  leaveSeats(adults);
  run(call('v42BRe'));
}

// ---- children ----

/** What the children of others on the same departure leave. */
function jacketsLeft({ boat, srvId }: Trip): number {
  const others = V330.sh[`${srvId}|${bookedDays()[0]}`]?.kids?.[V42.bk!.t] ?? 0;
  return Math.max(0, (boat.kids_jackets ?? 0) - others);
}

function jackets(kids: number, trip: Trip): Html {
  const there = jacketsLeft(trip);
  if (kids <= there) return html`<p class="good">✓ Life-jackets for ${there} [child|children] on board.</p>`;
  const has =
    there < (trip.boat.kids_jackets ?? 0)
      ? html`This boat has life-jackets left for ${there} [child|children].`
      : html`This boat has life-jackets for ${there} [child|children].`;
  return html`<p class="ck-e" role="status">${has} ${html`Bring your own for the others, or message the captain before you book.`}</p>`;
}

export function childrenOnBoard(blocks: Block[]): Block[] | undefined {
  const trip = openTrip();
  if (!trip) return undefined;
  const { kids = 0 } = V42.bk!;
  const free =
    kids > 0 &&
    v42Person(trip) &&
    html`<p class="mut">Besides the ${howMany(trip)} [person|people] above. Children go free, and each takes a seat.</p>`;
  const markup = html`<div class="bk-r"><span>Children under 12</span>${stepper(kids, tap('v327Kids', -1), tap('v327Kids', 1))}</div>${free}${kids > 0 && jackets(kids, trip)}${!helpersAlong() && tooManyNote(trip)}`;
  return [...blocks, { name: 'children', markup }];
}

export function v327Kids(by: number): void {
  const bk = V42.bk!;
  const adults = bookedFor();
  bk.kids = within((bk.kids ?? 0) + by, 20);
  // They are among those who were counted before.
  if (bk.all) bk.people = Math.max(1, bk.all - bk.kids);
  leaveSeats(adults);
  run(call('v42BRe'));
}
