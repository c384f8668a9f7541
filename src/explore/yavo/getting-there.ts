import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { V9_P } from '../../places/pop/areas';
import { priceOn } from '../../places/prices/day-prices';
import { FROM } from '../../places/search/landings';
import { plain } from '../../places/search/letters';
import { spoken } from '../../places/search/match';
import { named } from '../../places/search/named';
import { v343Parse } from '../../places/search/query';
import { search } from '../../places/search/search';
import { tie } from '../../places/search/things';
import type { FoundPlace } from '../../places/search/types';
import type { CatalogueItem, FeedEntry, Provider } from '../../places/types';
import { nice, townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { call } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, mixedText, serverText, wholeText } from '../../shell/text/words';
import {
  boatLeads,
  fliesIn,
  flightAsked,
  isForLater,
  isLoad,
  jettiesIn,
  jettyCalled,
  LANDING,
  planeIn,
  wayIn,
} from '../../town/boats/asked-way';
import { noSeat, notTold, ON_ONE_SHORE, runsThere, type SharedRun } from '../../town/boats/boat-runs';
import { boatsToBook } from '../../town/boats/boats-to-book';
import { btPrice } from '../../town/boats/fares';
import { boatGoes, type FlightWay, flightBoat } from '../../town/boats/flight-boat';
import { btJ, jetties, jettyXY, ownJetty } from '../../town/boats/jetties';
import { AIRPORT, type Jetty } from '../../town/boats/jetty-list';
import { knownSea, wayNow } from '../../town/boats/known-sea';
import { boatFor, caution, creekOn, refusal, refusalOn } from '../../town/boats/may-go';
import { xWalk } from '../../town/boats/trip';
import { onTheDay, severalBoats } from '../../town/boats/whole-boats';
import { FUN, funTides } from '../../town/conditions/tides';
import { forecast } from '../../town/conditions/weather';
import { apart, type Placed, walkFromPoint, xOrigin, xXY } from '../../town/streets/distance';
import { awayText } from '../../town/walking/on-foot';
import { shoreWords } from '../../town/walking/shore-words';
import { type Reply, saying, type Way } from './reply';
import { saysAll } from './same-word';
import { areAlike, belongsTo, saysNothing } from './topics';

/** Ways: over the water from jetty to jetty, and on foot to whatever has a place on the map. */

function onFoot(from: Jetty, to: Jetty, at = now()): string | false {
  if (![from, to].every(({ id }) => ON_ONE_SHORE.includes(id))) return false;
  const way = xWalk(jettyXY(from), jettyXY(to), at);
  return way !== null && saying(k29T('You can also walk, in about {1} min.', way.min), shoreWords(way, at));
}

const NO_BOAT =
  /\b(?:without|no|not by|ohne|kein\w*|senza|sans|pas de|bila) (?:(?:a|any|the|ein\w*|una|la|un|le) )?(?:boats?|boote?|barc(?:a|he)|bateaux?|boti|mashua)\b/;

/** Who wants no boat is told the way on foot alone, where there is one. */
function withoutBoat(from: Jetty, to: Jetty, question: string): Reply | undefined {
  if (!NO_BOAT.test(spoken(question))) return undefined;
  const { day, time, isLater } = asked(question);
  const says = onFoot(from, to, isLater ? townMoment(day, time || NOON) : now());
  return says ? { says, ways: [theWay(jettyXY(to), wholeText(to.name))] } : undefined;
}

const theWay = ([x, y]: MapPoint, name: string): Way => [
  'Show the way',
  [call('yavoLeave'), call('xRoute', x, y, name)],
];

/** Who names a day and no hour goes by day. */
const NOON = '12:00';

const LAST = /\b(?:last|ultim[ao]|letzte\w*|dernier|derniere|mwisho)\b/;

const takes = (from: Jetty, to: Jetty, people = 1): string =>
  k29T(
    'From {1} to {2} a boat takes about {3} min.',
    wholeText(from.name),
    wholeText(to.name),
    btPrice(from, to, boatFor(people, from, to)).minutes,
  );

/** What a boat costs that is asked for: now, or when it is to leave. */
function costs(
  from: Jetty,
  to: Jetty,
  people: number,
  boat = boatFor(people, from, to),
  at?: number,
): string {
  const { seat, private: whole } = btPrice(from, to, boat, at);
  return saying(
    k29T('A seat costs {1}, the whole boat {2}.', money(seat), money(whole)),
    severalBoats(boat, people, whole),
  );
}

const FLIGHT = { arrive: 'Airport boat', depart: 'Boat to your flight' } as const;

export const boatForFlight = (way: FlightWay, question: string, jetty?: Jetty): Way => [
  FLIGHT[way],
  call('airportOpen', way, { jetty: jetty?.id }, question),
];

/** Whoever flies to a far city leaves, and whoever comes from one arrives; else it may be either. */
export function boatsForFlight(question: string): Way[] {
  const way = fliesIn(question);
  const isBoth = !way || (way === 'depart' && v343Parse(question).until !== undefined);
  return (isBoth ? (['depart', 'arrive'] as const) : [way]).map(one => boatForFlight(one, question));
}

const taxi = (from: Jetty, to: Jetty, question: string): Way => [
  'Boat taxi',
  call('openBoat', from.id, to.id, {}, question),
];

/** When somebody wants to go, and with how many. */
function asked(question: string) {
  const { day = townDay(), early = '', time = early, people = 1 } = v343Parse(question);
  return { day, time, people, isLater: isForLater(day, time) };
}

function toPlane(from: Jetty, to: Jetty, question: string): Reply {
  const { people, isLater, day, time } = asked(question);
  const way = from.id === AIRPORT ? 'arrive' : 'depart';
  // An "airport boat" may go either way.
  const isEither = way === 'depart' && !v343Parse(question).bound && !planeIn(question);
  const flight = boatForFlight(way, question, way === 'arrive' ? to : from);
  const at = isLater ? boatGoes(way, flightBoat(way, flightAsked(way, question)).plane) : undefined;
  const boat = boatFor(1, from, to);
  const leaves = isLater ? (at ?? townMoment(day, time || NOON)) : wayNow(from, to, boat).at;
  const trip = { from, to, boat, at: leaves };
  const stays = refusal(trip, knownSea);
  return {
    says: saying(
      takes(from, to),
      stays || saying(caution(trip, knownSea), costs(from, to, people, boat, at)),
      isLater && isLoad(question) && notTold(),
    ),
    ways: [
      ...(isLater || stays ? [] : [taxi(from, to, question)]),
      flight,
      ...(isEither ? [boatForFlight('arrive', question)] : []),
    ],
  };
}

/** On another day only those boats go that are shared, or that a business sells. */
async function later(from: Jetty, to: Jetty, question: string): Promise<Reply> {
  const { day, time, people } = asked(question);
  const runs = await runsThere(from.id, to.id, day);
  const [first] = runs.there;
  const start = btJ(first?.from ?? from.id)!;
  const way = { from: start, to, boat: boatFor(people, start, to) };
  const stays = refusalOn(day, way, knownSea);
  const at = townMoment(day, time || NOON);
  const hours = time ? refusal({ ...way, at }, knownSea) : creekOn(day, way, knownSea);
  const why = noSeat(runs, { to: to.id, people, time, load: isLoad(question) });
  const others = why && !stays ? boatsToBook(from, to, people, isLoad(question)) : [];
  const [other] = others;
  return {
    says: saying(
      takes(start, to, people),
      stays || hours || caution({ ...way, at }, knownSea),
      first && leaveAt(runs.there),
      other
        ? `${other.name}: ${money(priceOn(other, day))} ${unitText(other.unit)}.`
        : (why ?? k29T('A seat costs {1}.', money(first!.seat))),
      why && !other && !stays && onTheDay(start, to, people, day, time),
      onFoot(start, to, at),
    ),
    ways: [
      ...others.map(
        (item): Way => [item.name, call('v316Book', item.id, day, people > 1 ? people : 0, time)],
      ),
      ...(stays ? [] : [taxi(start, to, question)]),
    ],
  };
}

const leaveAt = (runs: readonly SharedRun[]): string =>
  k29T('{1}: shared boats leave at {2}.', nice(runs[0]!.date), runs.map(({ depart }) => depart).join(', '));

/** What the phone can know of wind and tide; whoever asks right after the start has neither yet. */
const seaRead = (): Promise<unknown> => Promise.all([forecast(), FUN.tides || funTides(true)]);

async function byBoat(from: Jetty, to: Jetty, question: string): Promise<Reply> {
  const { day, people, isLater } = asked(question);
  await seaRead();
  const afoot = withoutBoat(from, to, question);
  if (afoot) return afoot;
  if ([from, to].some(({ id }) => id === AIRPORT)) return toPlane(from, to, question);
  if (isLater) return later(from, to, question);
  const way = wayNow(from, to, boatFor(people, from, to));
  const stays = refusal(way, knownSea);
  const runsOn = async (day = ''): Promise<SharedRun[]> =>
    (await runsThere(from.id, to.id, day)).there.filter(run => run.from === from.id);
  const today = await runsOn(day);
  // Where none is left today, the next day's say when to come.
  const there = today.length
    ? today
    : (await runsOn()).filter(({ date }, _, [first]) => date === first!.date);
  const [next] = there;
  const isLast = LAST.test(spoken(question));
  const last = today.at(-1);
  return {
    says: saying(
      isLast &&
        (last
          ? k29T('The last shared boat leaves at {1}.', last.depart)
          : k29T('No shared boat leaves {1} any more today.', wholeText(from.name))),
      isLast && !last && !stays && k29T('A boat taxi takes you.'),
      takes(from, to, people),
      stays || caution(way, knownSea),
      costs(from, to, people),
      next &&
        !(isLast && last) &&
        (!today.length ? leaveAt(there) : k29T('The next shared boat leaves at {1}.', next.depart)),
      onFoot(from, to),
    ),
    ways: stays ? [] : [taxi(from, to, question)],
  };
}

interface Spot {
  name: string;
  line: string;
  at: MapPoint;
}

/** A trip has a place, too, but is none; nobody asks the way to land that is for sale. */
const isTrip = ({ t, id }: FeedEntry): boolean =>
  t === 'item' && ['experience', 'transport', 'realestate'].includes(v30Item(id)?.cat ?? '');

const spotOfPlace = ({ n, s, x, y }: FoundPlace): Spot => ({ name: n, line: mixedText(s), at: [x, y] });

function spotOfEntry({ t, id, title, kind = '' }: FeedEntry): Spot | undefined {
  if (t === 'place') return { name: title, line: serverText(kind), at: llXY(...V9_P[id]!.at) };
  return spotOf(t === 'vendor' ? providerOf(id) : v30Item(id));
}

/** What somebody sells is where they are. */
function spotOf(thing: (Placed & Partial<CatalogueItem>) | Provider | undefined): Spot | undefined {
  const at = thing && xXY(thing);
  const seller = thing && 'shop' in thing && ['service', 'food', 'shop'].includes(thing.cat ?? '');
  return at ? { name: (seller && thing.shop?.name) || thing.name!, line: thing.area ?? '', at } : undefined;
}

/** Where they sleep is where they are. */
const FROM_HOME =
  /\b(?:from|von|vom|da|dal|dalla|de|du|kutoka) (?:(?:my|our|mein\w*|unser\w*|mi[ao]|nostr[ao]|mon|ma|notre) \w+|(?:hoteli|nyumba) (?:yangu|yetu))/i;

/** Boats go to the beach, and it is a place all the same. */
const isOfBoats = (word: string): boolean => belongsTo('boats', word) && !belongsTo('swimming', word);

/** The words that say more than from where to where. */
const others = (question: string): string[] =>
  v343Parse(question.replace(FROM_HOME, '')).words.filter(
    word => !jettyCalled(word) && !LANDING.test(word) && !saysNothing(word) && !isOfBoats(word),
  );

/** A house, a shop or a sight that is called so, or is of that kind: "the fort" is not the house in Fort Lane. */
function spotFor(question: string): Spot | undefined {
  const words = others(question);
  if (!words.length) return undefined;
  const { item, shop } = named(question);
  if (item ?? shop) return spotOf(item ?? shop);
  const says = (text: string): boolean => saysAll(text, words);
  // What a place is stands in the language of the app.
  const isOfKind = (kind: string): boolean =>
    says(kind) ||
    words.every(word =>
      spoken(kind)
        .split(' ')
        .some(one => areAlike(one, word)),
    );
  const { sections } = search(`${words.join(' ')} ${v343Parse(question).area}`);
  const spots = sections.flatMap((section): [spot: Spot | undefined, rank: number][] => {
    if (section.key === 'places')
      return section.places.map(place => [
        spotOfPlace(place),
        isOfKind(place.s.split(' · ')[0]!) ? PUBLIC : says(place.n) ? SO_CALLED : NOT_MEANT,
      ]);
    if (!('entries' in section)) return [];
    return section.entries.map(entry => {
      const { title, kind = '' } = entry;
      const sold = entry.t === 'vendor' || v30Item(entry.id)?.cat === 'food' ? SERVED : SOLD;
      const rank = isSight(entry)
        ? says(title) && PUBLIC
        : !isTrip(entry) && says(`${title} ${kind}`) && sold;
      return [spotOfEntry(entry), rank || NOT_MEANT];
    });
  });
  const here = xOrigin();
  const rated = spots.flatMap(([spot, rank]) => {
    const whole = spot && plain(spot.name).split(' ').length === words.length && says(spot.name);
    // "Mosque · Zandrel Town 2" has no name of its own.
    const unnamed = spot?.name.includes(' · ') ? 0.5 : 0;
    return spot && rank < NOT_MEANT
      ? { spot, rank: whole ? 0 : rank + unnamed, far: apart(here, spot.at) }
      : [];
  });
  return rated.sort((a, b) => a.rank - b.rank || a.far - b.far)[0]?.spot;
}

/** What is meant first: a sight or a public place, who serves it, who sells it, whatever else is called so. */
const [PUBLIC, SERVED, SOLD, SO_CALLED, NOT_MEANT] = [1, 2, 3, 4, 5];

const isSight = ({ t, id }: FeedEntry): boolean => t === 'place' || v30Item(id)?.cat === 'history';

/** Whether the way begins at what has a name of its own. */
function beginsAt(question: string): boolean {
  const words = tie(spoken(question)).split(' ');
  const named = new Set(others(question));
  return words.some((word, at) => named.has(word) && [1, 2].some(back => FROM.has(words[at - back] ?? '')));
}

const nearest = (at: MapPoint): Jetty =>
  jetties().reduce((best, one) => (apart(at, jettyXY(one)) < apart(at, jettyXY(best)) ? one : best));

/** Metres. */
const NEAR = 50;

/** `typed` is the whole sentence, in which the place was named. */
export async function way(question: string, typed = question): Promise<Reply | undefined> {
  // "How do we even get over there?", with a plane to catch, names no place.
  const { item, shop } = named(question);
  if (planeIn(typed) && !item && !shop) return crossing(typed);
  const spot = spotFor(question);
  if (!spot) return !others(question).length || beginsAt(question) ? crossing(question, typed) : undefined;
  const { name, line, at } = spot;
  const [x, y] = at;
  const show = theWay(at, name);
  // What has no name of its own is called by its kind and area.
  const where = !name.includes(' · ') && line;
  const here = `${joined(name, where, walkFromPoint() && awayText({ x, y }))}.`;
  const { from, to } = jettiesIn(question);
  const landing = nearest(at);
  // "To Shela from the fort": the way begins there.
  if (to && to !== landing && beginsAt(question)) return byBoat(landing, to, typed);
  // Who wants to go to a jetty needs a boat; "la plage de Manda" is no start.
  const own = apart(at, jettyXY(landing)) < NEAR ? ownJetty(asked(typed).day) : landing;
  const start = from && from !== landing ? from : own;
  if (start === landing) return { says: here, ways: [show] };
  const { says, ways = [] } = await byBoat(start, landing, typed);
  return { says: saying(here, says), ways: [...ways, show] };
}

const FIRST = /\b(?:first|erste\w*|prim[ao]|premiere?|kwanza)\b/;

/** The last shared boat to each place, or the first one, today or else tomorrow. */
async function lastOrFirst(question: string, day = townDay()): Promise<string> {
  const runs = (await runsThere(ownJetty(day).id, '', day)).others.toSorted(byHour);
  if (FIRST.test(spoken(question))) runs.reverse();
  const last = new Map(runs.map(({ to_name: to, depart }) => [to, depart]));
  if (!last.size && day === townDay()) return lastOrFirst(question, townDay(1));
  const when = day === townDay() ? '' : `${nice(day)} · `;
  return saying(
    ...[...last].map(([to, at]) => k29T('{1}: shared boats leave at {2}.', when + wholeText(to), at)),
  );
}

const byHour = (a: SharedRun, b: SharedRun): number => a.depart.localeCompare(b.depart);

/** A boat that only has to cross; one for a sail or a dinner is among the listings. */
export async function boats(question: string): Promise<Reply | undefined> {
  const way = await crossing(question);
  if (way) return way;
  const when =
    [LAST, FIRST].some(one => one.test(spoken(question))) &&
    (await lastOrFirst(question, v343Parse(question).day));
  return {
    says: saying(when, k29T('Choose where you start and where you go. A shared boat costs less.')),
    // "A boat to the beach" is among the listings.
    isGuess: !when && others(question).length > 0,
    ways: [
      ['Boat taxi', call('openBoat')],
      ['Boats now', call('v44BoatsNow')],
    ],
  };
}

/** A plane that lands or leaves needs a boat, too: "il mio volo parte domenica alle 11". */
export const ownBoat = async (question: string): Promise<Reply | undefined> =>
  planeIn(question) || boatLeads(question) ? crossing(question) : undefined;

async function crossing(question: string, typed = question): Promise<Reply | undefined> {
  const way = wayIn(question, v343Parse(typed).day);
  return way && byBoat(way.from, way.to, typed);
}
