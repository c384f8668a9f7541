import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { V9_P } from '../../places/pop/areas';
import { plain } from '../../places/search/letters';
import { meanings, spoken } from '../../places/search/match';
import { named } from '../../places/search/named';
import { tie } from '../../places/search/other-words';
import { v343Parse } from '../../places/search/query';
import { search } from '../../places/search/search';
import type { SearchSection } from '../../places/search/types';
import type { CatalogueItem, Provider } from '../../places/types';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { joined, money } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { runsFrom } from '../../town/boats/boat-runs';
import { btPrice } from '../../town/boats/fares';
import { btJ, btNearestJetty, jetties, jettyXY } from '../../town/boats/jetties';
import type { Jetty } from '../../town/boats/jetty-list';
import { xWalkM } from '../../town/boats/trip';
import { funWalk } from '../../town/conditions/conditions';
import { apart, type Placed, walkFromPoint, xXY } from '../../town/streets/distance';
import { awayText, minutesFor } from '../../town/walking/on-foot';
import { isFiller, sameWord } from './offers';
import { type Reply, saying, type Way } from './reply';

/** Ways: over the water from jetty to jetty, and on foot to whatever has a place on the map. */

/** What people call the places where boats stop. */
const CALLED: [jetty: string, names: string][] = [
  ['manda-airport', 'airport'],
  ['shela', 'shela'],
  ['ras-kitau', 'kitau'],
  ['takwa', 'takwa'],
  ['manda-beach', 'manda'],
  ['mokowe', 'mokowe mainland festland terraferma continent bara'],
  ['matondoni', 'matondoni'],
  ['kipungani', 'kipungani'],
  ['pate', 'pate siyu'],
  ['faza', 'faza'],
  ['kiwayu', 'kiwayu'],
  ['zandrel-main', 'zandrel town stadt altstadt citta ville mjini mji'],
];

const LANDING = /\b(lands?|landing|arrives?|arriving|lande|landet|atterr\w+|kutua|inatua)\b/;
const FROM = new Set('from von vom da dalla dal de du depuis kutoka toka'.split(' '));

const jettyCalled = (word: string): Jetty | undefined => {
  const meant = meanings(word);
  const [id = null] = CALLED.find(([, names]) => names.split(' ').some(name => meant.includes(name))) ?? [];
  return btJ(id);
};

/** Words that belong to the way itself, or to the name of a jetty. */
const ON_THE_WAY = new Set(
  `boat taxi speedboat ras shilingi last ultima ultimo letzte letztes dernier derniere leave leaves depart departs departure go next far long way direction directions jetty ruins island old village minutes min reach arrive
  weit lange weg insel nachstes steg parte parti partenza prossima prossimo abfahrt fahrt prochain part inaondoka mwisho ijayo dorf quanto dista lontano isola loin ile njia kisiwa nafikaje nitafikaje tunafikaje`.split(
    /\s+/,
  ),
);

/** The jetties that a question names: where the way begins, where one is given, and where it leads. */
function jettiesIn(question: string): { from?: Jetty; to?: Jetty } {
  const words = tie(spoken(question)).split(' ');
  const named = words.flatMap((word, at) => {
    const jetty = jettyCalled(word);
    return jetty ? { jetty, from: [1, 2].some(back => FROM.has(words[at - back] ?? '')) } : [];
  });
  // Who lands begins there.
  if (named[0] && LANDING.test(spoken(question))) named[0].from = true;
  const places = named.filter(({ jetty }, at) => named.findIndex(one => one.jetty === jetty) === at);
  // "Shela in Zandrel", "Manda airport": the larger place says where the smaller one is.
  const [first, second] = places;
  if (!first) return {};
  if (!second) return first.from ? { from: first.jetty } : { to: first.jetty };
  return second.from ? { from: second.jetty, to: first.jetty } : { from: first.jetty, to: second.jetty };
}

const nearestToPhone = (): Jetty | undefined => (S.gps ? btNearestJetty(S.gps.lat, S.gps.lng) : undefined);

/** The village and the town lie on one shore. */
const ON_ONE_SHORE = ['shela', 'zandrel-main'];

function onFoot(from: Jetty, to: Jetty): string | false {
  if (![from, to].every(({ id }) => ON_ONE_SHORE.includes(id))) return false;
  if (funWalk()?.now === false) return k29T('The shore path is under water now.');
  const metres = xWalkM(jettyXY(from), jettyXY(to));
  return (
    metres !== null &&
    k29T('At low water you can also walk along the shore, in about {1} min.', minutesFor(metres))
  );
}

async function byBoat(from: Jetty, to: Jetty): Promise<Reply> {
  const { seat, private: whole, minutes } = btPrice(from, to, 'slow');
  const next = (await runsFrom(from.id)).find(run => run.to === to.id && run.date === townDay());
  return {
    says: saying(
      k29T('From {1} to {2} a boat takes about {3} min.', from.name, to.name, minutes),
      k29T('A seat costs {1}, the whole boat {2}.', money(seat), money(whole)),
      next && k29T('The next shared boat leaves at {1}.', next.depart),
      onFoot(from, to),
    ),
    ways: [
      ['Boat taxi', call('openBoat', from.id, to.id)],
      ...(from.id === 'manda-airport' ? [['Airport boat', call('v44Flight')] as const] : []),
    ],
  };
}

interface Spot {
  name: string;
  line: string;
  at: MapPoint;
}

/** A trip has a place, too, but is none. */
const isPlace = ({ key }: SearchSection): boolean => !['exp', 'boats', 'events', 'people'].includes(key);

/** The first thing that was found, where it has a place. */
function spotIn(section: SearchSection | undefined): Spot | undefined {
  if (!section) return undefined;
  if (section.key === 'places') {
    const { n, s, x, y } = section.places[0]!;
    return { name: n, line: s, at: [x, y] };
  }
  if (!('entries' in section)) return undefined;
  const { t, id, title, kind = '' } = section.entries[0]!;
  if (t === 'place') return { name: title, line: serverText(kind), at: llXY(...V9_P[id]!.at) };
  return spotOf(t === 'vendor' ? providerOf(id) : v30Item(id));
}

/** What somebody sells is where they are. */
function spotOf(thing: (Placed & Partial<CatalogueItem>) | Provider | undefined): Spot | undefined {
  const at = thing && xXY(thing);
  const seller = thing && 'shop' in thing && ['service', 'food', 'shop'].includes(thing.cat ?? '');
  return at ? { name: (seller && thing.shop?.name) || thing.name!, line: thing.area ?? '', at } : undefined;
}

/** The words that say more than from where to where. */
const others = (question: string): string[] =>
  v343Parse(question).words.filter(
    word => !jettyCalled(word) && !isFiller(word) && !meanings(word).some(one => ON_THE_WAY.has(one)),
  );

/** A sight that is called so: "the fort" is not the house in Fort Lane. */
function sightIn(section: SearchSection, words: readonly string[]): SearchSection | undefined {
  if (section.key !== 'exp') return undefined;
  const sight = section.entries.find(({ t, id, title }) => {
    const name = plain(title).split(' ');
    return (
      (t === 'place' || v30Item(id)?.cat === 'history') &&
      words.every(word => meanings(word).some(one => name.some(own => sameWord(one, own))))
    );
  });
  return sight && { ...section, entries: [sight] };
}

/** A house, a shop or a sight. */
function spotFor(question: string): Spot | undefined {
  const words = others(question);
  if (!words.length) return undefined;
  const { item, shop } = named(question);
  const { sections, near } = search(`${words.join(' ')} ${v343Parse(question).area}`);
  const sight = sections.flatMap(section => sightIn(section, words) ?? [])[0];
  return spotOf(item ?? shop) ?? (near ? undefined : spotIn(sight ?? sections.find(isPlace) ?? sections[0]));
}

const nearest = (at: MapPoint): Jetty =>
  jetties().reduce((best, one) => (apart(at, jettyXY(one)) < apart(at, jettyXY(best)) ? one : best));

export async function way(question: string): Promise<Reply | undefined> {
  const spot = spotFor(question);
  if (!spot) return crossing(question);
  const { name, line, at } = spot;
  const [x, y] = at;
  const here = `${joined(name, line, walkFromPoint() && awayText({ x, y }))}.`;
  const show: Way = ['Show the way', [call('xYavoClose'), call('xRoute', x, y, name)]];
  const { from } = jettiesIn(question);
  const landing = nearest(at);
  if (!from || from === landing) return { says: here, ways: [show] };
  const { says, ways = [] } = await byBoat(from, landing);
  return { says: saying(here, says), ways: [...ways, show] };
}

/** A boat that only has to cross; one for a sail or a dinner is among the listings. */
export async function boats(question: string): Promise<Reply | undefined> {
  if (others(question).length) return undefined;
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
  const start = from ?? nearestToPhone();
  const town = btJ('zandrel-main')!;
  const end = to ?? (from === town ? btJ('shela')! : town);
  const begin = start && start !== end ? start : end === town ? btJ('shela')! : town;
  return byBoat(begin, end);
}
