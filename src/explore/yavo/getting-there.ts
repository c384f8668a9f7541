import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { V9_P } from '../../places/pop/areas';
import { landingCalled } from '../../places/search/landings';
import { plain } from '../../places/search/letters';
import { spoken } from '../../places/search/match';
import { named } from '../../places/search/named';
import { tie } from '../../places/search/other-words';
import { bagsOf } from '../../places/search/pieces';
import { v343Parse } from '../../places/search/query';
import { search } from '../../places/search/search';
import type { FoundPlace } from '../../places/search/types';
import type { CatalogueItem, FeedEntry, Provider } from '../../places/types';
import { fieldTime, nice, townDay, townMoment } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, mixedText, serverText, wholeText } from '../../shell/text/words';
import { BT } from '../../town/boats/boat-quote';
import { runsFrom, type SharedRun } from '../../town/boats/boat-runs';
import { btPrice } from '../../town/boats/fares';
import { btJ, btNearestJetty, jetties, jettyXY } from '../../town/boats/jetties';
import { AIRPORT, type Jetty } from '../../town/boats/jetty-list';
import { BEFORE_FLIGHT } from '../../town/boats/timetable';
import { xWalkM } from '../../town/boats/trip';
import { dryFor, funWalk } from '../../town/conditions/conditions';
import { apart, type Placed, walkFromPoint, xOrigin, xXY } from '../../town/streets/distance';
import { awayText, minutesFor } from '../../town/walking/on-foot';
import { type Reply, saying, type Way } from './reply';
import { saysAll } from './same-word';
import { belongsTo, saysNothing } from './topics';

/** Ways: over the water from jetty to jetty, and on foot to whatever has a place on the map. */

const LANDING = /\b(lands?|landing|arrives?|arriving|lande|landet|atterr\w+|kutua|inatua)\b/;
/** Who flies out goes there. */
const TAKES_OFF =
  /\b(?:flight|plane|flug|flieger|volo|aereo|vol|avion|ndege) .*\b(?:leaves?|departs?|is at|part[eo]?|decolle|geht|fliegt|startet|inaondoka)\b/;
const FROM = new Set('from von vom da dalla dal de du depuis kutoka toka'.split(' '));

const jettyCalled = (word: string): Jetty | undefined => btJ(landingCalled(word) ?? null);

/** The jetties that a question names: where the way begins, where one is given, and where it leads. */
function jettiesIn(question: string): { from?: Jetty; to?: Jetty } {
  const words = tie(spoken(question)).split(' ');
  const named = words.flatMap((word, at) => {
    const jetty = jettyCalled(word);
    return jetty ? { jetty, from: [1, 2].some(back => FROM.has(words[at - back] ?? '')) } : [];
  });
  // Who lands begins there.
  if (named[0] && LANDING.test(spoken(question))) named[0].from = true;
  // The airport lies on Manda: who flies there means no beach.
  const flies = named.some(({ jetty }) => jetty.id === AIRPORT) && !words.includes('beach');
  const places = named
    .filter(({ jetty }, at) => named.findIndex(one => one.jetty === jetty) === at)
    .filter(({ jetty }) => !flies || jetty.id !== 'manda-beach');
  // "Shela in Zandrel", "Manda airport": the larger place says where the smaller one is.
  const [first, second] = places;
  if (!first) return {};
  const off = TAKES_OFF.test(spoken(question)) && places.find(({ jetty }) => jetty.id === AIRPORT);
  if (off) return { from: places.find(one => one !== off)?.jetty, to: off.jetty };
  if (!second) return first.from ? { from: first.jetty } : { to: first.jetty };
  return second.from ? { from: second.jetty, to: first.jetty } : { from: first.jetty, to: second.jetty };
}

/** Where the boat taxi was last to begin, else where the phone is. */
const usualStart = (): Jetty | undefined =>
  btJ(BT.from) ?? (S.gps ? btNearestJetty(S.gps.lat, S.gps.lng) : undefined);

/** The village and the town lie on one shore. */
const ON_ONE_SHORE = ['shela', 'zandrel-main'];

function onFoot(from: Jetty, to: Jetty): string | false {
  if (![from, to].every(({ id }) => ON_ONE_SHORE.includes(id))) return false;
  const metres = xWalkM(jettyXY(from), jettyXY(to));
  const minutes = minutesFor(metres ?? 0);
  const shore = funWalk();
  return saying(
    metres !== null && k29T('At low water you can also walk along the shore, in about {1} min.', minutes),
    shore?.now === false && k29T('The shore path is under water now.'),
    shore?.now && dryFor(minutes) === false && `${k29T('Shore path floods soon — take a boat')}.`,
  );
}

const LAST = /\b(?:last|ultim[ao]|letzte\w*|dernier|derniere|mwisho)\b/;

/** Known is when each boat leaves next; most leave daily. */
const leaves = ({ date, days }: SharedRun, day: string): boolean =>
  date === day || (date < day && days === 'daily');

/** The next shared boat, or all those of the day that is meant. */
async function shared(from: Jetty, to: Jetty, question: string): Promise<string | false> {
  const day = v343Parse(question).day || townDay();
  const at = (await runsFrom(from.id))
    .filter(run => run.to === to.id && leaves(run, day))
    .map(({ depart }) => depart);
  if (!at[0]) return false;
  return day === townDay() && !LAST.test(spoken(question))
    ? k29T('The next shared boat leaves at {1}.', at[0])
    : k29T('{1}: shared boats leave at {2}.', nice(day), at.sort().join(', '));
}

/** The boats for a flight, on the day, at the hour and for the people that were named. */
export function flightBoats(question: string): Record<'arrive' | 'depart', Way> {
  const query = v343Parse(question);
  const { day, early, time = early, people } = query;
  const at = day && townMoment(day, time ?? NOON);
  // The boat leaves well before the flight.
  const flies = at && (time && !TAKES_OFF.test(spoken(question)) ? at + BEFORE_FLIGHT * 60_000 : at);
  return {
    arrive: ['Airport boat', call('v44Flight', { day, at: time, people })],
    depart: [
      'Boat to your flight',
      call('airportOpen', 'depart', {
        ...(flies && { flies: fieldTime(flies) }),
        people,
        bags: bagsOf(query),
      }),
    ],
  };
}

const NOON = '12:00';

/** Where planes fly from the island. */
const FAR = new Set('nairobi wilson mombasa malindi ukunda diani kisumu eldoret zanzibar'.split(' '));

/** Whoever flies to a far city leaves, and whoever comes from one arrives; else it may be either. */
export function boatsForFlight(question: string): Way[] {
  const { arrive, depart } = flightBoats(question);
  const words = spoken(question).split(' ');
  const at = words.findIndex(word => FAR.has(word));
  if (at < 0) return [depart, arrive];
  // "Flights nairobi to zandrel".
  const comes = FROM.has(words[at - 1] ?? '') || jettiesIn(words.slice(at + 1).join(' ')).to;
  return comes ? [arrive] : [depart];
}

async function byBoat(from: Jetty, to: Jetty, question: string): Promise<Reply> {
  const { seat, private: whole, minutes } = btPrice(from, to, 'slow');
  const { day = townDay(), bound } = v343Parse(question);
  const { arrive, depart } = flightBoats(question);
  // An "airport boat" may go either way.
  const toFlight = bound ? [depart] : [depart, arrive];
  const flight = from.id === AIRPORT ? [arrive] : to.id === AIRPORT ? toFlight : [];
  const taxi: Way = ['Boat taxi', call('openBoat', from.id, to.id)];
  return {
    says: saying(
      k29T('From {1} to {2} a boat takes about {3} min.', wholeText(from.name), wholeText(to.name), minutes),
      k29T('A seat costs {1}, the whole boat {2}.', money(seat), money(whole)),
      await shared(from, to, question),
      onFoot(from, to),
    ),
    // The boat taxi comes at once.
    ways: day === townDay() ? [taxi, ...flight] : [...flight, taxi],
  };
}

interface Spot {
  name: string;
  line: string;
  at: MapPoint;
}

/** A trip has a place, too, but is none. */
const isTrip = ({ t, id }: FeedEntry): boolean =>
  t === 'item' && ['experience', 'transport'].includes(v30Item(id)?.cat ?? '');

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

/** The words that say more than from where to where. */
const others = (question: string): string[] =>
  v343Parse(question.replace(FROM_HOME, '')).words.filter(
    word => !jettyCalled(word) && !LANDING.test(word) && !saysNothing(word) && !belongsTo('boats', word),
  );

/** A house, a shop or a sight that is called so, or is of that kind: "the fort" is not the house in Fort Lane. */
function spotFor(question: string): Spot | undefined {
  const words = others(question);
  if (!words.length) return undefined;
  const { item, shop } = named(question);
  if (item ?? shop) return spotOf(item ?? shop);
  const says = (text: string): boolean => saysAll(text, words);
  const { sections } = search(`${words.join(' ')} ${v343Parse(question).area}`);
  const spots = sections.flatMap((section): [spot: Spot | undefined, rank: number][] => {
    if (section.key === 'places')
      return section.places.map(place => [
        spotOfPlace(place),
        says(place.s.split(' · ')[0]!) ? PUBLIC : says(place.n) ? SO_CALLED : NOT_MEANT,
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

export async function way(question: string): Promise<Reply | undefined> {
  const spot = spotFor(question);
  if (!spot) return !others(question).length || beginsAt(question) ? crossing(question) : undefined;
  const { name, line, at } = spot;
  const [x, y] = at;
  // What has no name of its own is called by its kind and area.
  const where = !name.includes(' · ') && line;
  const here = `${joined(name, where, walkFromPoint() && awayText({ x, y }))}.`;
  const show: Way = ['Show the way', [call('yavoLeave'), call('xRoute', x, y, name)]];
  const { from, to } = jettiesIn(question);
  const landing = nearest(at);
  // "To Shela from the fort": the way begins there.
  if (to && to !== landing && beginsAt(question)) return byBoat(landing, to, question);
  if (!from || from === landing) return { says: here, ways: [show] };
  const { says, ways = [] } = await byBoat(from, landing, question);
  return { says: saying(here, says), ways: [...ways, show] };
}

/** A boat that only has to cross; one for a sail or a dinner is among the listings. */
export async function boats(question: string): Promise<Reply | undefined> {
  return (
    (await crossing(question)) ?? {
      says: k29T('Choose where you start and where you go. A shared boat costs less.'),
      ways: [
        ['Boat taxi', call('openBoat')],
        ['Boats now', call('v44BoatsNow')],
      ],
    }
  );
}

async function crossing(question: string): Promise<Reply | undefined> {
  const { from, to } = jettiesIn(question);
  if (!from && !to) return undefined;
  const start = from ?? usualStart();
  const town = btJ('zandrel-main')!;
  const end = to ?? (from === town ? btJ('shela')! : town);
  const begin = start && start !== end ? start : end === town ? btJ('shela')! : town;
  return byBoat(begin, end, question);
}
