/*
 * Draws the last step of the planner and keeps it up to date while answers come in. k32Plan sets
 * the way here and back, draws at once with what the phone has, then asks for events and weather
 * and draws again. The answer is held in one module variable together with the stay it belongs to,
 * so coming back with the same dates asks nothing twice. Below that each section is a function
 * from the trip to markup, and a day merges the trip's own lines with bookings, picks and plans
 * from elsewhere. Changes go into the kept trip first and are then drawn from it.
 */
import type { AirportRide } from '../../boats/airport/types';
import { askFirst } from '../../places/card/ask-kitchen';
import { xImg } from '../../places/card/cards';
import { DB } from '../../places/catalogue/db';
import { recentOrders } from '../../places/orders/my-orders';
import { sumLine } from '../../places/prices/first-sum';
import { takesAll } from '../../places/proposed';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { dayIn, daysBetween, nice, weekdayOf } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { mixedText, serverText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import {
  bookedOn,
  byHour,
  hasAirportBoat,
  inOrder,
  pickedLine,
  plannedOn,
  stillPicked,
  withBed,
} from '../booked-days';
import { eatsAll } from '../eats';
import { dayPicks } from '../my-days/picks';
import { isMissed } from '../my-days/whats-on';
import { planDay, planFoot, slotLine } from '../parts';
import { partySize, planGuests } from '../party';
import { shown } from '../way-home';
import { k32Ready, k32Spent } from './reckoning';
import { k32Saved } from './sharing-saves';
import {
  areaOf,
  firstAhead,
  hasSunset,
  isTravel,
  k32Days,
  k32Keep,
  leftOut,
  planned,
  secondDay,
  travel,
} from './trip';
import type { DuringStay, GuestTrip, StayWeather, TripItem } from './types';

/** The trip itself: a place to stay, what the town has meanwhile, and the days one by one. */

/** What the town told about the days of the stay; none while it is asked, empty when it could not be read. */
interface Told extends DuringStay {
  /**
   * The query these answers belong to; empty when the events could not be read.
   */
  stay: string;
  weather: StayWeather[];
}
/**
 * Lives as long as the page and is shared by all drawings: undefined shows the waiting line, an
 * object with empty lists shows none.
 */
let told: Told | undefined;

/**
 * Starts at the first day still ahead and not at the arrival, so a trip under way asks only for
 * what is left. The same text serves as the query and as the mark of what was asked.
 */
const stayOf = (trip: GuestTrip): string => `from=${firstAhead(trip)}&to=${trip.leave}`;

export const tripView = (trip: GuestTrip): Html =>
  html`${sheetHead(html`Your trip`, {
    sub: html`${dayIn(trip.arrive, 'brief')} – ${dayIn(trip.leave, 'brief')} · ${areaOf(trip) || 'Zandrel'}`,
  })}${days(trip)}${planFoot(
    html`<button class="btn" ${tap('k32TripStep', 3)}>‹ Change</button>`,
    html`<button class="btn gold" ${tap('tripIsKept')}>${label('Done|button')}</button>`,
  )}`;

/**
 * Nothing is saved at this point: each change was kept when it was made, so this only closes and
 * says so.
 */
export function tripIsKept(): void {
  closeSheet();
  toast(html`Your trip is kept on this phone`);
}

/** Draws the trip again where it is open. */
export const drawTrip = (trip = planned()): void => redraw($('k32t'), days(trip));

/** Puts the trip together: the way here and back, then what the town tells about these days. */
export async function k32Plan(): Promise<void> {
  // travel writes the boats and flights into this object, so it has to run before the trip is kept
  // and drawn.
  const trip = planned();
  travel(trip);
  k32Keep(trip);
  const stay = stayOf(trip);
  // Answers for other dates are dropped before the first drawing, so that events of the old stay
  // do not show while the new ones are asked.
  if (told?.stay !== stay) told = undefined;
  drawTrip(trip);
  // Nobody waits for the orders; the trip is drawn once more when they are there, from whatever is
  // kept by then.
  void recentOrders().then(() => drawTrip());
  if (told) return;
  // Each request catches its own failure, so the weather still shows when the events cannot be
  // read, and the other way round.
  const [during, weather] = await Promise.all([
    api<DuringStay>('GET', `events-during?${stay}`).catch(() => undefined),
    api<{ days: StayWeather[] }>('GET', 'weather').catch(() => undefined),
  ]);
  const { events = [], seasons = [] } = during ?? {};
  // A failed request for events leaves the stay empty. That never equals a real query, which
  // begins with "from=", so the next opening asks again, while the waiting line goes away now.
  told = { stay: during ? stay : '', events, seasons, weather: weather?.days ?? [] };
  drawTrip();
}

// ---- its sections ----

const days = (trip: GuestTrip): Html =>
  html`<div id="k32t">${stays(trip)}${trip.by === 'fly' && airportBoat(trip)}${during(trip)}<h3>Day by day</h3>${k32Days(
    trip,
  ).map(day => oneDay(trip, day))}${notThen(trip)}<button class="btn wide" ${tap(
    call('closeSheet'),
    call('v44Plan'),
  )}>Plan my days</button><h3>Ready list</h3><ul class="tr-r">${k32Ready(trip).map(
    text => html`<li>${label(text)}</li>`,
  )}</ul>${saved()}${trip.budget > 0 && budget(trip.budget)}</div>`;

/** Other dates were chosen, and some things have a date of their own, or found no day. */
function notThen(trip: GuestTrip): Html | false {
  // Drawn only when there is something to name; false prints nothing.
  const names = leftOut(trip).map(({ t }) => mixedText(t));
  return names.length > 0 && html`<p class="mut">Not on your days: ${names.join(', ')}</p>`;
}

const MOST_STAYS = 4;

const stay = (item: CatalogueItem): Html =>
  html`<button class="tr-s" ${tap('k30Pop', 'item', item.id)}><span>${xImg(item)}</span><b>${item.name}</b><small>${
    item.price ? sumLine(item) : html`Ask for a price`
  }</small></button>`;

function stays(trip: GuestTrip): Html {
  // The ending is cut so that 'Zandrel Old Town' finds each house whose area contains 'Zandrel'.
  // Without an area the test is skipped and houses anywhere are found.
  const area = areaOf(trip).replace(' Old Town', '');
  // A house has to take the whole party for the whole stay: from the 10th to the 14th it is asked
  // for four nights. Those left are cut to MOST_STAYS only afterwards, so unfit houses use up no
  // place.
  const found = DB.items.filter(
    item =>
      item.srvId !== undefined &&
      item.cat === 'stay' &&
      (!area || (item.area ?? '').includes(area)) &&
      takesAll(item, {
        ...planGuests(trip),
        date: trip.arrive,
        nights: daysBetween(trip.arrive, trip.leave),
      }),
  );
  return html`<h3>Where to stay</h3>${
    found.length
      ? html`<div class="tr-st hscroll">${found.slice(0, MOST_STAYS).map(stay)}</div>`
      : html`<p class="mut">Open Stays to pick one.</p>`
  }`;
}

const BOATS = (): [boat: GuestTrip['boat'], text: Html][] => [
  ['', html`Not yet`],
  ['one', html`One way`],
  ['return', html`Return`],
];

const airportBoat = (trip: GuestTrip): Html =>
  html`<h3>Airport boat</h3><div class="seg" role="group" aria-label="Airport boat">${BOATS().map(
    ([value, text]) =>
      html`<button type="button" aria-pressed="${String(value === trip.boat)}" ${tap('chooseTripBoat', value)}>${text}</button>`,
  )}</div>`;

/** Only the way here and back follows from it. */
export function chooseTripBoat(boat: GuestTrip['boat']): void {
  // A copy gets the new choice, and travel has to see it before keeping, because the boat lines on
  // the days are made from it.
  const trip = { ...planned(), boat };
  travel(trip);
  k32Keep(trip);
  drawTrip(trip);
}

const offer = (title: Part, line: Part, tool: Html | false): Html =>
  html`<li><span><b>${title as Html}</b><small>${line as Html}</small></span>${tool}</li>`;

/**
 * What is already on a day shows a mark in place of the button, so it cannot be added a second
 * time from here.
 */
const add = (title: Part, known: boolean, action: Html): Html =>
  known
    ? html`<span class="tr-in">${ki('check')}Added</span>`
    : html`<button class="btn" aria-label="Add ${title as Html}" ${action}>Add</button>`;

/**
 * Counted in characters of the text; a longer one loses its trailing blanks and gets an ellipsis.
 */
const SHORT = 90;

/**
 * An event that began on the 8th is offered for the 10th when that is the first day ahead, since
 * the later of the two is taken; one on the 12th stays there. Sunset and dinner both go on the
 * second day, and only while that day still has its sunset to come.
 */
function during(trip: GuestTrip): Html {
  const second = secondDay(trip);
  // Looks through the days of the stay only: a key left on a day outside the dates counts as not
  // added.
  const known = (wanted: string): boolean =>
    k32Days(trip).some(day => trip.days[day]?.some(({ key }) => key === wanted));
  const { events = [], seasons = [] } = told ?? {};
  return html`<h3>Zandrel during your stay</h3>${!told && html`<p class="mut" role="status">Putting it together…</p>`}<ul class="tr-o">${events
    .filter(event => !isMissed(event, event.starts))
    // What has begun before goes on then.
    .map(event => ({ ...event, day: [event.starts, firstAhead(trip)].sort()[1]! }))
    .map(({ id, title, day, time = '', venue, needs = [] }) =>
      offer(
        wholeText(title),
        joined(nice(day), mixedText(time), wholeText(venue)),
        add(title, known(`ev${id}`), tap('k32AddEv', day, `ev${id}`, title, time, needs.join(','))),
      ),
    )}${seasons.map(({ title, body }) =>
    offer(`≈ ${wholeText(title)}`, body.length > SHORT ? `${body.slice(0, SHORT).trimEnd()}…` : body, false),
  )}${
    hasSunset(second) &&
    html`${offer(
      html`Sunset sail`,
      html`Every evening · a seat or the whole boat`,
      add(html`Sunset sail`, known(`sunset:${second}`), tap('k32Sunset', second)),
    )}${offer(
      html`Then dinner at the Floating Bar`,
      html`The sail drops you there; we add the boat back`,
      add(html`Then dinner at the Floating Bar`, known(`fb:${second}`), tap('k32FloatBar', second)),
    )}`
  }</ul>${!eatsAll() && askFirst()}`;
}

// ---- a day ----

const NOON = '12:00';
const WET = 50;
/**
 * Counted from Monday as 0.
 */
const FRIDAY = 4;

/**
 * The record type asks for an icon for each kind, so a new kind does not compile until it has one.
 */
const ICONS: Record<TripItem['kind'], string> = {
  arrive: 'plane',
  logistics: 'boat',
  event: 'bunting',
  sail: 'dhow',
  food: 'cup',
  offer: 'camera',
};

/**
 * The key goes before the kind: a guide is a person whatever its kind, and arriving by road shows
 * a boat instead of the plane.
 */
function iconOf({ by }: GuestTrip, { key, kind }: TripItem): string {
  if (key.endsWith(':guide')) return 'person';
  return key === 'arr' && by === 'road' ? 'boat' : ICONS[kind];
}

const ride = ({ flight, adults, kids }: GuestTrip): Partial<AirportRide> => ({
  flight,
  people: adults + kids,
});

/**
 * Without a landing time the booking opens at noon, so that it has a full date and hour to start
 * from.
 */
const boatHere = (trip: GuestTrip): Html =>
  tap('airportOpen', 'arrive', { ...ride(trip), at: `${trip.arrive}T${trip.land || NOON}` });

/** Where a line leads: to its booking, or to what it is about. */
function opens(trip: GuestTrip, day: string, { key }: TripItem): Html | false {
  // The whole key has to fit: 'ev5' leads to event 5, while a longer key that only begins so falls
  // through. Keys that fit nothing below give false, and the line leads nowhere.
  const event = /^ev(\d+)$/.exec(key)?.[1];
  if (event) return tap('evOpen', Number(event));
  if (key.startsWith('sunset:')) return tap('k32Sail', day);
  if (key === 'arrboat') return boatHere(trip);
  return (
    key === 'lvboat' &&
    tap('airportOpen', 'depart', { ...ride(trip), flies: `${trip.leave}T${trip.fly || NOON}` })
  );
}

/**
 * Serves two ends: being in here marks a line as an airport boat that can be booked, and the value
 * tells which flight it belongs to.
 */
const BOAT_WAYS: Record<string, 'arrive' | 'depart'> = { arrboat: 'arrive', lvboat: 'depart' };

/** The boat of a flight stands there until it is booked: then it stands there as such. */
const isBooked = (day: string, { key }: TripItem): boolean =>
  key in BOAT_WAYS && hasAirportBoat(day, BOAT_WAYS[key]);

/**
 * Lines of the way here and back follow from the answers and have no remove button.
 */
const line = (trip: GuestTrip, day: string, item: TripItem): Html =>
  slotLine({
    when: dotted(item.at, item.key in BOAT_WAYS && html`Not booked yet`),
    open: opens(trip, day, item),
    tool: item.key in BOAT_WAYS && html`<button class="btn" ${opens(trip, day, item)}>Book</button>`,
    icon: ki(iconOf(trip, item)),
    title: mixedText(item.t),
    remove: !isTravel(item) && tap('k32Drop', day, item.key),
  });

/**
 * Without weather for the day only the Friday note can appear. Rain of 50 counts as likely, 49
 * does not.
 */
function about(day: string, weather?: StayWeather): Html {
  return html`${
    weather &&
    html`${`${weather.temp}°`} · ${html`wind ${weather.wind} km/h`} · ${html`sea ${serverText(weather.sea)}`}${
      weather.rain >= WET && html` · rain likely`
    }`
  }${weekdayOf(day) === FRIDAY && html`<span class="tr-fr">Friday: many shops close for midday prayers</span>`}`;
}

function oneDay(trip: GuestTrip, day: string): Html {
  // A boat that is booked comes in again through bookedOn; leaving it here too would show it
  // twice.
  const items = (trip.days[day] ?? []).filter(item => !isBooked(day, item));
  const weather = told?.weather.find(one => one.day === day);
  // Looks at the trip's own lines and needs both a rough sea and something of kind sail among
  // them.
  const rough = weather?.sea === 'rough' && items.some(({ kind }) => kind === 'sail');
  // An arrival is filed under '00' and not under its own hour, which as text comes before '08:00';
  // the line itself still shows the real time.
  const known = [
    ...items.map(item => ({ at: item.kind === 'arrive' ? '00' : item.at, markup: line(trip, day, item) })),
    ...bookedOn(day),
    ...stillPicked(dayPicks().filter(({ d }) => d === day)).map(pick => pickedLine(pick)),
    ...plannedOn(day),
  ];
  // The day of leaving has no night after it, so it goes without the bed that the other days may
  // get. A day with nothing from any of the four sources says that it is free.
  const lines = known.length
    ? day === trip.leave
      ? inOrder(known)
      : shown(withBed(day, known.sort(byHour), partySize(trip)))
    : html`<li class="mut tr-free">Free. Nothing planned, and that is fine.</li>`;
  return html`${planDay(day, lines, { about: about(day, weather) })}${
    rough &&
    html`<p class="ck-e">Rough sea expected: we will offer another day or your money back if the boat cannot go.</p>`
  }`;
}

// ---- money ----

function saved(): Html | false {
  // Each line found saves something, so a total of 0 means that there are no lines and the section
  // stays away.
  const { lines, total } = k32Saved();
  return (
    total > 0 &&
    html`<h3>What sharing saves you</h3><ul class="tr-r">${lines.map(
      ({ title, seats, shared, whole }) =>
        html`<li>${wholeText(title) || html`Sail`}: ${html`${seats} [seat|seats] ${money0(shared)} instead of ${money0(whole)} for the whole boat`}</li>`,
    )}</ul><p>You save ${html`<b>${money0(total)}</b>`}</p>`
  );
}

function budget(whole: number): Html {
  // Spending exactly the budget is still within it; only more than that brings the hint.
  const spent = k32Spent();
  return html`<h3>Budget</h3><p>${html`${money0(spent)} in your cart of ${money0(whole)}.`} ${
    spent > whole ? html`A little over: try a shared sail or a smaller room.` : html`Within your budget.`
  }</p>`;
}
