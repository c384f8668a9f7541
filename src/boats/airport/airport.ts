import '../../shell/parts/steps.css';
import './airport.css';
import { MOST_PEOPLE } from '../../places/limits';
import { comesIn, otherComes, whoComes } from '../../places/orders/somebody-else';
import { type Flight, flightSaid, justSaid, sayFlight, typeFlight, visitParty } from '../../places/visit';
import { ownNumber } from '../../server/account/mpesa-number';
import { needName } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { orNewPrice, priceStands } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { fieldTime, moment, momentOf, townDay, townTime } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import {
  clearErrors,
  errorUnder,
  field,
  fieldError,
  filled,
  input,
  noNumber,
  refill,
  typed,
} from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openOutcome } from '../../shell/sheets/sheet-stack';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { sign } from '../../shell/text/sign';
import { serverText, wholeText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import { BOAT_CLS, type FareOption } from '../../town/boats/fares';
import { boatGoes, type FlightAsked, flightBoat } from '../../town/boats/flight-boat';
import { btJ, btLoadJetties, jetties } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { knownSea } from '../../town/boats/known-sea';
import { refusal } from '../../town/boats/may-go';
import { reaches } from '../../town/boats/which-boat';
import { severalBoats } from '../../town/boats/whole-boats';
import { followForecast } from '../../town/conditions/weather';
import { followLater } from '../taxi/ride-poll';
import { ifNobodyComes } from '../taxi/ride-words';
import { waiting } from '../taxi/waiting';
import type { AirportBooked, AirportRide } from './types';

/** A boat for a flight: the airport lies on an island of its own. */

type Direction = AirportRide['direction'];

/** What the sheet asks for: who leaves says when the flight goes, and the boat's time follows from it. */
interface Asked extends AirportRide {
  flies: string;
  who: string;
  who_phone: string;
}

const way = (direction: Direction, chosen: Direction, text: Html): Html =>
  html`<button type="button" aria-pressed="${String(direction === chosen)}" ${tap('airportOpen', direction)}>${text}</button>`;

const select = (name: string, title: Html, options: Html): Html =>
  html`<label class="field">${title}<select name="${name}">${options}</select></label>`;

const count = (name: string, title: Html, least: number, most: number): Html =>
  html`<div>${field('whole', name, title, { value: String(USUAL), more: html`min="${least}" max="${most}"` })}</div>`;

/** The jetties on the side of the town. */
const landings = () => jetties().filter(({ id }) => id !== AIRPORT);

const jettyList = (): Html =>
  html`${landings().map(({ id, name }) => html`<option value="${id}">${wholeText(name)}</option>`)}`;

const USUAL = 2;
/** So long is the name of a flight at most; others have it with the name of the airline. */
const LONGEST = 10;

/** What was typed, and what other screens were told of the visit. */
function known(way: Direction, said?: FlightAsked): Partial<Asked> {
  const { plane, boat, people, jetty, bags } = flightBoat(way, said);
  const { flight = '', at = '' } = flightSaid(way) ?? {};
  return {
    flight: flight.length > LONGEST || at.slice(0, 10) !== plane.slice(0, 10) ? '' : flight,
    ...(way === 'arrive' ? { at: plane } : { flies: plane, at: boat }),
    jetty,
    people: people ?? (visitParty() || USUAL),
    bags,
    sign: SV.user?.name,
  };
}

const flightIn = (way: Direction, form: HTMLFormElement): Flight => ({
  flight: typed(form, 'flight'),
  at: typed(form, way === 'arrive' ? 'at' : 'flies'),
});

/**
 * Something was chosen: what was typed of the flight is known from now on, and the price is that of the choice. Only another
 * way or hour has to be asked for, so whoever has read the price and adds the flight's number books with the next tap.
 */
export function airportChosen(way: Direction, form: HTMLFormElement): void {
  typeFlight(way, flightIn(way, form), form.dataset.proposed);
  if (quoteFor(way, form) === fares.quote) sayPrice(way, form);
  else void airportPrice(way);
}

/** Whoever comes looks for their own name: it stands on the sign before anybody goes there to type another. */
export function airportWho(who: HTMLInputElement): void {
  otherComes(who);
  const sign = who.form!.elements.namedItem('sign');
  if (sign instanceof HTMLInputElement) sign.value = who.value.trim();
}

/** A family name as it stands on a captain's sign, and a flight. */
const EXAMPLE = { sign: 'MWANGI', flight: '5Y 210' };

const timeField = (name: 'at' | 'flies', title: Html, more?: Html): Html =>
  html`<label class="field">${title}<input name="${name}" type="datetime-local" min="${townDay()}T00:00" required ${more}></label>`;

/** Proposes the boat that is in time for the flight. */
function boatInTime(form: HTMLFormElement): void {
  const flies = typed(form, 'flies');
  if (flies) input(form, 'at').value = fieldTime(boatGoes('depart', flies));
}

/** The flight leaves at another hour, and its boat with it. */
export function airportFlies({ form }: HTMLInputElement): void {
  boatInTime(form!);
  airportChosen('depart', form!);
}

function formHTML(arrives: boolean): Html {
  return html`<label class="field">Flight<input name="flight" maxlength="${LONGEST}" autocomplete="off" autocapitalize="characters" placeholder="${EXAMPLE.flight}"></label>${
    arrives
      ? timeField('at', html`Lands at`)
      : html`${timeField('flies', html`The flight leaves at`, on('change', 'airportFlies', self))}${timeField('at', html`Pick me up at`)}`
  }${select(
    'jetty',
    arrives ? html`Take me to` : html`Pick me up from`,
    jettyList(),
  )}<div class="ap-two">${count('people', html`People`, 1, MOST_PEOPLE)}${count('bags', label('Bags|luggage'), 0, 40)}</div><div class="ap-two">${select(
    'kind',
    html`Boat`,
    html`<option value="private">Whole boat</option><option value="shared">Share · per seat</option>`,
  )}${select(
    'class',
    html`Speed`,
    html`<option value="slow">Normal</option><option value="speed">Speedboat</option>`,
  )}</div>${whoComes('Who comes?', undefined, on('input', 'airportWho', self))}${
    arrives &&
    html`<label class="field">Name on the sign<input name="sign" maxlength="40" autocomplete="off" autocapitalize="characters" placeholder="${EXAMPLE.sign}"></label>`
  }${select(
    'pay',
    html`Pay`,
    html`<option value="cash">Cash to the captain</option><option value="mpesa">M-Pesa now</option>`,
  )}<div class="ap-phone">${field('phone', 'phone', 'M-Pesa number', { value: ownNumber() })}</div>`;
}

/**
 * Opens the sheet for one way, as the sentence says that led here; the other way begins anew. What was typed before a
 * sign-in stands there again.
 */
export async function airportOpen(
  direction: Direction = 'arrive',
  before: Partial<Asked> = {},
  sentence = justSaid(),
): Promise<void> {
  if (!SV.on) return void xOffline();
  const said = sentence
    ? (await import('../../town/boats/asked-way')).flightAsked(direction, sentence)
    : undefined;
  void btLoadJetties();
  const arrives = direction === 'arrive';
  openSheet(
    html`${sheetHead(html`✈ Airport boat`, {
      sub: arrives
        ? html`Manda airport is on an island — a boat takes you across to Zandrel, Shela or your hotel. Book it now with your flight; the captain waits with your name.`
        : html`Manda airport is on an island — a boat takes you there from Zandrel, Shela or your hotel, in time for your flight.`,
    })}<div class="seg">${way('arrive', direction, html`🛬 I'm arriving`)}${way('depart', direction, html`🛫 I'm leaving`)}</div><form id="apForm" novalidate ${on(
      'change',
      'airportChosen',
      direction,
      self,
    )} ${on('submit', 'airportBook', direction, self)}>${formHTML(arrives)}<p class="mut">${
      arrives
        ? html`If the flight is late, the captain waits — the time is your landing time plus 15 minutes for bags.`
        : html`Be at the jetty 10 minutes early. Check-in at Manda closes about 30 minutes before the flight.`
    }</p><p class="mut" id="apBack"></p><footer class="ct-f"><div class="ap-sum"><span>Price</span><b id="apPrice" aria-live="polite">—</b></div><button id="apGo" class="btn gold wide">Book the boat</button></footer></form>`,
  );
  const form = $<HTMLFormElement>('apForm')!;
  refill(form, known(direction, said));
  form.dataset.proposed = flightIn(direction, form).at;
  refill(form, before);
  otherComes(input(form, 'who'));
  if (!arrives && !typed(form, 'at')) boatInTime(form);
  void airportPrice(direction);
  followForecast(() => form.isConnected && sayPrice(direction, form));
}

/** What the boats cost on the way and at the hour that were asked for last. */
let fares: { quote?: string; options?: readonly FareOption[] } = {};

/** The hour of the boat makes it a night fare, not the one at which it is booked. */
const quoteFor = (direction: Direction, form: HTMLFormElement): string =>
  `airport/quote?to=${typed(form, 'jetty')}&direction=${direction}&at=${encodeURIComponent(typed(form, 'at').replace('T', ' '))}`;

function priceOf(form: HTMLFormElement, options: readonly FareOption[]): Html | string {
  const option = options.find(one => one.class === typed(form, 'class')) ?? options[0]!;
  const whole = typed(form, 'kind') === 'private';
  const price = whole ? option.private : option.seat * (Number(typed(form, 'people')) || 1);
  form.dataset.shown = String(price);
  return whole ? money(price) : html`${money(price)} <small>(${money(option.seat)} a seat)</small>`;
}

/** That they don't fit in the chosen boat, and what as many as they need cost. */
function tooMany(form: HTMLFormElement): Html | false {
  const boat = typed(form, 'class') as AirportRide['class'];
  const people = Number(typed(form, 'people'));
  const { cap } = BOAT_CLS[boat];
  const fare = fares.options?.find(one => one.class === boat)?.private;
  return (
    people > cap &&
    (fare
      ? html`${severalBoats(boat, people, fare)} ${html`Book them one after the other.`}`
      : html`This boat takes ${cap} people`)
  );
}

/** Why the boat may not go at its hour, and when it can; empty when it may, or nothing is known. */
function staysIn(direction: Direction, form: HTMLFormElement): string {
  const [town, airport] = [btJ(typed(form, 'jetty')), btJ(AIRPORT)];
  const at = momentOf(typed(form, 'at'));
  if (!town || !airport || Number.isNaN(at)) return '';
  const [from, to] = direction === 'arrive' ? [airport, town] : [town, airport];
  return refusal({ from, to, at, boat: typed(form, 'class') as AirportRide['class'] }, knownSea);
}

/** Over the open sea no slow boat can be chosen. */
function onlyThatGo(form: HTMLFormElement): void {
  const [town, airport] = [btJ(typed(form, 'jetty')), btJ(AIRPORT)];
  const isFar = town !== undefined && airport !== undefined && !reaches('slow', airport, town);
  const speed = form.querySelector<HTMLSelectElement>('[name=class]')!;
  const slow = speed.options[0]!;
  if (slow.disabled === isFar) return;
  slow.disabled = isFar;
  if (isFar) speed.dataset.chosen = speed.value;
  // Whoever turns to a nearer jetty has what they chose before, and pays for no other speed.
  speed.value = isFar ? 'speed' : speed.dataset.chosen!;
}

/** Says what the boat costs as it is chosen now, and asks for a number only where M-Pesa pays. */
function sayPrice(direction: Direction, form: HTMLFormElement): void {
  onlyThatGo(form);
  const many = noNumber(input(form, 'people')) ?? tooMany(form);
  const stays = staysIn(direction, form);
  if (many) errorUnder(input(form, 'people'), form, many);
  else if (stays) errorUnder(input(form, 'at'), form, html`${stays}`);
  else if (['people', 'at'].some(name => input(form, name).hasAttribute('aria-invalid'))) clearErrors(form);
  form.dataset.pay = typed(form, 'pay');
  delete form.dataset.shown;
  draw($('apBack'), html`${ifNobodyComes(typed(form, 'pay') as AirportRide['pay'])}`);
  draw($('apPrice'), html`${fares.options?.length ? priceOf(form, fares.options) : '—'}`);
}

/** Reads the price anew. An answer to an earlier choice says nothing any more. */
async function airportPrice(direction: Direction): Promise<void> {
  const form = $<HTMLFormElement>('apForm');
  if (!form) return;
  const quote = quoteFor(direction, form);
  const asking = { quote };
  fares = asking;
  sayPrice(direction, form);
  const answer = await api<{ options?: FareOption[] }>('GET', quote).catch(() => undefined);
  if (fares !== asking || !form.isConnected) return;
  fares = answer ? { quote, ...answer } : {};
  sayPrice(direction, form);
}

function wish(direction: Direction, form: HTMLFormElement): AirportRide {
  const text = (name: string): string => typed(form, name);
  return {
    direction,
    flight: text('flight'),
    at: text('at').replace('T', ' '),
    jetty: text('jetty'),
    people: Number(text('people')),
    bags: Number(text('bags')),
    kind: text('kind') as AirportRide['kind'],
    class: text('class') as AirportRide['class'],
    sign: direction === 'arrive' ? text('sign') : '',
    pay: text('pay') as AirportRide['pay'],
    phone: text('phone'),
    comes: comesIn(form),
  };
}

export async function airportBook(direction: Direction, form: HTMLFormElement): Promise<void> {
  if (!SV.on) return void xOffline();
  const ride = wish(direction, form);
  const flies = direction === 'depart' ? typed(form, 'flies') : '';
  const [who, who_phone] = [typed(form, 'who'), typed(form, 'who_phone')];
  if (!needName(call('airportOpen', direction, { ...ride, flies, who, who_phone }))) return;
  if (!input(form, 'at').value) return fieldError(form, 'at', 'Pick the date first');
  if (!filled(form)) return;
  const many = tooMany(form);
  if (many) return fieldError(form, 'people', many);
  const stays = staysIn(direction, form);
  if (stays) return fieldError(form, 'at', html`${stays}`);
  const read = (): Promise<void> => airportPrice(direction);
  if (
    !(await waiting(
      'apGo',
      priceStands(() => form.dataset.shown, read),
    ))
  )
    return;
  const along = { shown: Number(form.dataset.shown) };
  const asking = orNewPrice(
    oneTap<AirportBooked>('airport', ride, { what: html`The airport boat`, along }),
    read,
  );
  const booked = await waiting('apGo', asking).catch(tell);
  if (!booked) return;
  sayFlight(direction, flightIn(direction, form));
  if (form.isConnected) openOutcome(bookedHTML(booked, ride, flies), true);
  // From now on it stands among the trips.
  void followLater(booked.ride.code);
}

/** When the plane lands or leaves, and when the boat comes for it. */
function planeAndBoat({ direction, flight, at }: AirportRide, flies: string): Html {
  const [plane, boat] = direction === 'arrive' ? [at, townTime(boatGoes('arrive', at))] : [flies, at];
  const when = plane && dotted(flight ? html`Flight ${flight}` : html`Flight`, moment(plane));
  return html`${when}${when && html`<br>`}${html`Your boat comes ${moment(boat)}`}`;
}

/** Where money is asked for on a phone, the ride takes this place and says how that ends. */
const bookedHTML = ({ ride, message }: AirportBooked, asked: AirportRide, flies: string): Html =>
  html`<div ${asked.pay === 'mpesa' && html`id="btOther" data-code="${ride.code}"`}><header class="dn-h">${sign('clock', 'wait')}<h2>Boat asked for</h2><p>${planeAndBoat(asked, flies)}</p><p>Ref ${ride.code}</p>${
    message && html`<p>${serverText(message)}</p>`
  }<p>No captain has taken it yet.</p><p>${ifNobodyComes(asked.pay)}</p><p class="mut">${asked.phone || SV.user?.phone ? html`We SMS you when a captain takes it.` : html`When one takes it, you read it here and in My trips.`}</p></header><button class="btn gold wide" ${tap(call('closeSheet'), call('v42Trips', 0))}>My boats</button></div>`;
