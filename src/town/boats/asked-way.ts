import { hoursMeant } from '../../places/search/hours-meant';
import { bagsOf, isBag } from '../../places/search/pieces';
import { ENGLISH } from '../../places/search/sentence/english-words';
import { sentenceOf } from '../../places/search/sentence/in-english';
import { FROM, landingCalled, wordsOfWay } from '../../places/search/sentence/landings';
import { meanings, spoken } from '../../places/search/sentence/match';
import { v343Parse } from '../../places/search/sentence/query';
import { isAside } from '../../places/search/sentence/small-words';
import { withoutSum } from '../../places/search/sentence/sums';
import { alsoCalled } from '../../places/search/sentence/things';
import type { SearchQuery } from '../../places/search/types';
import { visitParty } from '../../places/visit';
import { townClock, townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { BT } from './boat-quote';
import type { FlightAsked, FlightWay } from './flight-boat';
import { btJ, otherEnd, ownJetty } from './jetties';
import { AIRPORT, type Jetty } from './jetty-list';
import { needsBoat } from './way-over';
import { boatFor } from './which-boat';

/** What a sentence says of a way over the water: between which jetties, when, and with what. */

const SOON = 30 * 60_000;

/** A boat taxi comes at once: whoever says another day or hour needs a boat that leaves then. */
export const isForLater = (day = townDay(), time = ''): boolean =>
  day > townDay() || (day === townDay() && time > townClock(now() + SOON));

export const LANDING = /\b(lands?|landing|arrives?|arriving|lande|landet|atterr\w+|kutua|inatua)\b/;
const TAKES_OFF =
  /\b(?:flight|plane|flug|flieger|volo|aereo|vol|avion|ndege) .*\b(?:leaves?|departs?|is at|part[eo]?|geht|fliegt|startet|inaondoka)\b|\b(?:decoll\w+|flight out|fly out|flying out)\b/;
/** "Land" may also be for sale. */
const TOUCHES_DOWN = /\b(?:(?:we|i|they|flight|plane) lands?|lande[tn]?|atterr\w+|kutua|\w*natua)\b/;

/** "Pick us up at the airport": who is fetched there has landed. */
const FETCHED =
  /\b(?:pick\w* (?:\w+ )*up|hol(?:t|en) (?:\w+ )+ab|abhol\w*|prender(?:ci|mi)|(?:me|nous) chercher|\w*(?:pokea|pokee|chukue))\b/;
const AWAY = new Set('to zum zur nach per verso vers pour kwenda'.split(' '));

/** Whether somebody speaks of a plane that lands, or of one that leaves. */
function planeIn(typed: string): 'arrive' | 'depart' | undefined {
  const said = spoken(typed);
  return TAKES_OFF.test(said) ? 'depart' : TOUCHES_DOWN.test(said) ? 'arrive' : undefined;
}

const jettyCalled = (word: string): Jetty | undefined => btJ(landingCalled(word) ?? null);

/** The jetties that a sentence names: where the way begins, where one is given, and where it leads. */
function jettiesIn(typed: string): { from?: Jetty; to?: Jetty } {
  const words = wordsOfWay(typed);
  const isFetched = FETCHED.test(spoken(typed));
  const named = words.flatMap((word, at) => {
    const jetty = jettyCalled(word);
    const before = [words[at - 1] ?? '', words[at - 2] ?? ''];
    const lands = isFetched && jetty?.id === AIRPORT && !before.some(one => AWAY.has(one));
    return jetty ? { jetty, from: lands || before.some(one => FROM.has(one)) } : [];
  });
  // Who lands begins there.
  if (named[0] && LANDING.test(spoken(typed))) named[0].from = true;
  // The airport lies on Manda: who flies there means no beach.
  const flies = named.some(({ jetty }) => jetty.id === AIRPORT) && !words.includes('beach');
  const places = named
    .filter(({ jetty }, at) => named.findIndex(one => one.jetty === jetty) === at)
    .filter(({ jetty }) => !flies || jetty.id !== 'manda-beach');
  // "Shela in Zandrel", "Manda airport": the larger place says where the smaller one is.
  const [first, second] = places;
  const plane = planeIn(typed);
  const ashore = places.find(({ jetty }) => jetty.id !== AIRPORT)?.jetty;
  if (plane === 'depart') return { from: ashore, to: btJ(AIRPORT) };
  if (plane) return { from: btJ(AIRPORT), to: ashore };
  if (!first) return {};
  if (!second) return first.from ? { from: first.jetty } : { to: first.jetty };
  return second.from ? { from: second.jetty, to: first.jetty } : { from: first.jetty, to: second.jetty };
}

/** The way that a sentence speaks of; the end that it doesn't name is where the person is or sleeps. */
export function wayIn(typed: string, day?: string): { from: Jetty; to: Jetty } | undefined {
  const { from, to } = jettiesIn(typed);
  const named = from ?? to;
  if (!named) return undefined;
  const own = ownJetty(day, !to);
  const other = own.id === named.id ? btJ(otherEnd(named.id))! : own;
  return { from: from ?? other, to: to ?? other };
}

/** Whether it asks for the way to where nobody walks. */
export function leadsOver(typed: string): boolean {
  const { from, to } = wayIn(typed, v343Parse(typed).day) ?? {};
  return from !== undefined && to !== undefined && needsBoat([from.lat, from.lng], [to.lat, to.lng]);
}

const isBoat = (word: string): boolean => meanings(word).some(one => one.endsWith('boat'));

/** "With my motorbike", "and a goat", as far as the next word that leads elsewhere; "and swim" brings nothing. */
const BROUGHT =
  /(?<=\b(?:with |and (?=(?:a|my|\d+) )))(?:(?!(?:to|for|from|at|in|on|near|after|per|kwenda)\b)[^ |]+ )+/g;
/** In Kiswahili it is both, except before what is done. */
const NA = /\bna (?!ku)/gi;
/** It counts nothing: "flight 5Y 210". */
const FLIGHT_NUMBER = /\b(?:flight|flug|volo|vol|ndege)(?: [\p{L}\d]+){0,2} \d{3}\b/giu;

const isCrew = (word: string): boolean =>
  [word, ...alsoCalled(word)].some(one => ['captain', 'crew', 'driver', 'guide'].includes(one));

/** What comes along beside people: bags, a motorbike, a goat. */
function broughtAlong(typed: string): string[] {
  const text = typed.replace(FLIGHT_NUMBER, '');
  const { words, along, counts } = v343Parse(text);
  const brought = sentenceOf(text.replace(NA, 'with ')).english.match(BROUGHT)?.join('').split(' ') ?? [];
  const others = words.filter(word => brought.includes(word) && !ENGLISH.has(word) && !isCrew(word));
  return [...along, ...counts.flatMap(({ noun }) => noun || []), ...others].filter(
    one => !wordsOfWay(one).some(landingCalled) && !isBoat(one) && !isAside(one),
  );
}

/** Bags go on every boat; whoever brings something else has to ask its captain. */
export const isLoad = (typed: string): boolean =>
  broughtAlong(typed).some(one => !one.split(' ').some(isBag));

// ---- a boat taxi ----

/** What comes along has no field of its own: the captain reads the whole sentence. */
const noteIn = (sentence: string): string =>
  broughtAlong(sentence).length ? withoutSum(sentence, v343Parse(sentence)) : '';

const hoursSaid = ({ time, early }: SearchQuery): string[] => hoursMeant({ time, early }).hours;

/** When a boat has to leave that is no use now: "at 4" is the next of the two that may be, tomorrow when both are over. */
function laterAsked(query: SearchQuery): { day: string; time: string } | undefined {
  const { day } = query;
  const hours = hoursSaid(query);
  if (!hours.length) return isForLater(day) ? { day: day!, time: '' } : undefined;
  const isSoon = hours.some(hour => Math.abs(townMoment(day ?? townDay(), hour) - now()) <= SOON);
  if (isSoon) return undefined;
  return (day === undefined ? [townDay(), townDay(1)] : [day])
    .flatMap(day => hours.map(time => ({ day, time })))
    .find(({ day, time }) => isForLater(day, time));
}

/** What the sentence says that led here. Whoever needs a boat later finds what leaves then: one of their own comes at once. */
export function taxiAsked(sentence: string): Partial<typeof BT> {
  const query = v343Parse(sentence);
  const { day, people } = query;
  const later = laterAsked(query);
  const { from, to } = wayIn(sentence, day) ?? {};
  return {
    ...(from && to && { from: from.id, to: to.id, landing: '', tab: 'now' }),
    cls: boatFor(people, from, to),
    seats: people ?? (visitParty() || 1),
    said: noteIn(sentence),
    ...(later ? { ...later, tab: 'runs' } : { day: '', time: '' }),
  };
}

// ---- a boat for a flight ----

/** Where planes fly from the island. */
const FAR = new Set('nairobi wilson mombasa malindi ukunda diani kisumu eldoret zanzibar'.split(' '));

/** Whoever flies to a far city leaves, and whoever comes from one arrives. */
function fliesIn(typed: string): FlightWay | undefined {
  const words = spoken(typed).split(' ');
  const at = words.findIndex(word => FAR.has(word));
  if (at < 0) return undefined;
  // "Flights nairobi to zandrel".
  const comes = FROM.has(words[at - 1] ?? '') || jettiesIn(words.slice(at + 1).join(' ')).to;
  return comes ? 'arrive' : 'depart';
}

const PLANE =
  /(?:flights?|fly|flying|take ?off|taking off|planes?|\w*flug|flugzeug|flieg\w+|volo|voliamo|aereo|vol|avion|d[eé]coll\w+|(?<!wanja \w{2,3} )ndege)\b/;
const BOAT =
  /(?:boat|pick|fetch|collect|taxi|transfer|boot|(?:ab)?hol\w*|barca|prend\w+|bateau|navette|cherch\w+|boti|mashua|\w*chuk\w+)\b/;
const PARTS = new RegExp(`\\b(?=${PLANE.source}|${BOAT.source})`, 'i');
const STARTS = new RegExp(`^${PLANE.source}`, 'i');

/** "My 11.40 flight", "il volo delle 11" and "ndege ya saa nne" are flights at that hour. */
const atItsHour = (typed: string): string =>
  typed
    .replace(
      new RegExp(`\\b(\\d\\d?(?:[.:h]\\d\\d| ?[ap]m|h|[ -]uhr)+)[ -](${PLANE.source})`, 'gi'),
      '$2 at $1',
    )
    .replace(new RegExp(`\\b(${PLANE.source}) (?:of|de|delle|von|ya) (?=\\d|saa )`, 'gi'), '$1 at ');

/** The hours that a sentence says of the plane and of the boat: "boat at 10 for a flight at 11.40". */
function hoursOf(typed: string, day?: string): { plane?: string; boat?: string } {
  const hourIn = (text: string): string | undefined => {
    const hours = hoursSaid(v343Parse(text));
    return hours.find(hour => day && isForLater(day, hour)) ?? hours[0];
  };
  const parts = typed.split(PARTS);
  const plane = parts
    .filter(part => STARTS.test(part))
    .map(hourIn)
    .find(Boolean);
  const boat = parts
    .filter(part => !STARTS.test(part))
    .map(hourIn)
    .find(Boolean);
  // Alone, an hour is in that half of the day of which the whole sentence speaks.
  if (plane && boat) return { plane, boat };
  return plane ? { plane: hourIn(typed) ?? plane } : { boat: hourIn(typed) };
}

/** What it says of the plane and of its boat. */
export function flightAsked(way: FlightWay, typed: string): FlightAsked {
  const text = atItsHour(typed);
  const query = v343Parse(text);
  // Who says when they fly out and when they come back means two planes.
  const isBack = query.until !== undefined && fliesIn(typed) === 'depart' && way === 'arrive';
  const { from, to } = jettiesIn(typed);
  return {
    ...(isBack ? { day: query.until } : { day: query.day, ...hoursOf(text, query.day) }),
    ends: [from, to],
    people: query.people,
    bags: bagsOf(query),
  };
}
