import { nice } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { eachOnce } from '../../town/streets/each-once';
import type { Word as Says } from '../../words';
import { forSale, isHelp, soldOut, tableAt } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { hasTimes, isGone, startsOn, whyTaken } from '../catalogue/start-times';
import { qzfOn, v331Pass } from '../feed/filter';
import { groupBy } from '../feed/group-by';
import { placesNeeded } from '../prices/price';
import type { CatalogueItem, FeedEntry } from '../types';
import { askedFor, costsAtMost, priceFor } from './asked-price';
import { suitsDiet } from './diets';
import { type Found, foundFor, wellCalled } from './found';
import { hoursAsked, isMeant, nextTo } from './hours-meant';
import {
  eatable,
  forKitchen,
  holdsSome,
  illFrom,
  isEaten,
  isWithoutAll,
  notPromised,
  SHOWN_TO_KITCHEN,
  wishBeside,
} from './makes-ill';
import { momentOf, opensAt } from './open-then';
import { isGoods, sitsDown } from './pieces';
import { asTyped, eachWay, plain } from './sentence/letters';
import { meanings, otherWordFor, qzMatch, telling, unwantedIn } from './sentence/match';
import { v343Parse } from './sentence/query';
import { isAside } from './sentence/small-words';
import { thingMeant } from './sentence/things';
import { holdsAll } from './suits';
import { BY_NAME, isBeside, soughtIn } from './typed-words';
import type { FoundPlace, SearchHits, SearchQuery, SearchSection } from './types';
import { WEIGHTS } from './weights';
import { isRide } from './wish';
import { byNumber, INDEX, type Indexed, isWay, itemOf } from './word-index';

/** From a text to what it finds. */

/** Where somebody sits down to eat it, if that is what was asked for. */
export const tableOf = (item: CatalogueItem, query: SearchQuery): string | undefined =>
  sitsDown(query) &&
  forSale(item) &&
  query.words.some(word => meanings(otherWordFor(word) ?? word).includes('restaurant'))
    ? tableAt(item)
    : undefined;

const CALLED = 'house|lane|no|number|nyumba|casa|vicolo|haus|gasse|maison|ruelle';
/** The number of a house or lane, with what is said before it: "S123", "house s 123", "no. 12". */
const NUMBER = new RegExp(`\\b(?:(?:${CALLED}) )*(?:([a-z]{1,2}) ?)?(\\d{1,5})\\b`);

/** Houses and lanes by their numbers; a number without a letter is one only by itself. */
function numbered(text: string): FoundPlace[] {
  const [said, letters, digits] = NUMBER.exec(text) ?? [];
  if (letters) return byNumber(letters + digits);
  if (!digits || said !== text) return [];
  const printed = INDEX.things.flatMap(({ place }) => (place?.no === Number(digits) ? place : []));
  return [...byNumber(`s${digits}`), ...byNumber(`l${digits}`), ...printed];
}

/** Tells whether the business of a thing is open when it is wanted: help is wanted now, unless a day was named. */
function openFor(query: SearchQuery): (thing: Indexed) => boolean {
  const { day } = query;
  const said = momentOf(query);
  const known = new Map<string, boolean>();
  return thing => {
    const item = itemOf(thing);
    // A sail leaves when its listing says, whatever hours its office has.
    const isFetched = !item || item.cat === 'food' || item.cat === 'shop' || item.cat === 'service';
    const at = said ?? (item && isHelp(item) && !day ? now() : undefined);
    const shop = isFetched ? providerOf((item ? item.shop?.slug : thing.entry?.id) ?? '') : undefined;
    if (!shop || !(at || day)) return true;
    const when = !item || item.cat === 'food' || isHelp(item) ? at : undefined;
    const key = `${when} ${shop.slug}`;
    const open = known.get(key) ?? opensAt(shop, when, day);
    known.set(key, open);
    return open;
  };
}

/** What was asked for of a listing: so many, on that day. */
export function wishedFor(item: CatalogueItem, query: SearchQuery) {
  const { date: day = '', ...party } = askedFor(query, item);
  const time = item.cat === 'stay' ? undefined : query.time;
  return { item, day, qty: placesNeeded(item, party), time, people: party.people };
}

/** The same as the town is asked about it. */
function thenFor(item: CatalogueItem, query: SearchQuery): Parameters<typeof isGone> {
  const { day, time, qty, people } = wishedFor(item, query);
  return [item, day, hasTimes(item) ? '' : time, qty, people];
}

/** Why it cannot be had then, as far as the town has said, or the next hours at which it can; nothing when it can. */
export function whyGone(id: string, query?: SearchQuery): 'sold out' | 'taken' | string[] | undefined {
  const item = v30Item(id);
  if (!item) return undefined;
  if (soldOut(item)) return 'sold out';
  if (!query) return undefined;
  if (query.day && isGone(...thenFor(item, query))) return 'taken';
  const { day, qty } = wishedFor(item, query);
  const meant = hoursAsked(query);
  if (!meant || !hasTimes(item)) return undefined;
  const free = startsOn(item, day).filter(at => !isGone(item, day, at, qty));
  return free.length && !free.some(at => isMeant(meant, at)) ? nextTo(meant, free) : undefined;
}

/** Whether it holds all who come, as far as it says. */
const isFor = (thing: Indexed, query: SearchQuery): boolean => {
  const item = itemOf(thing);
  return item === undefined || holdsAll(item, query);
};

/** What is closed then, or begins at other hours, stands behind all that is as good; what cannot be had at all, last. */
function hadFirst(found: readonly Found[], query: SearchQuery): Found[] {
  const isOpen = openFor(query);
  const all = found.map((one, at) => {
    const { entry } = one.thing;
    const why = !isFor(one.thing, query) ? 'too small' : entry?.t === 'item' && whyGone(entry.id, query);
    return { one, at, gone: why || (isOpen(one.thing) ? undefined : []) };
  });
  const had = all.filter(({ gone }) => !gone);
  const placed = all.map(({ one, at, gone }): [place: number, one: Found] => {
    if (!gone) return [at, one];
    const asGood = had.findLast(other => other.one.fits > one.fits - WEIGHTS.muchMore);
    return [Array.isArray(gone) ? Math.max(at, (asGood?.at ?? 0) + 0.5) : found.length, one];
  });
  return placed.sort(([a], [b]) => a - b).map(([, one]) => one);
}

/** What somebody does is called in many ways. */
const isDone = ({ thing }: Found): boolean => itemOf(thing)?.cat === 'service';

/** Those that fit, and are called, about as well as each other, the best of them first: among them the price decides. */
function alike(found: readonly Found[]): Found[][] {
  const groups: Found[][] = [];
  const well = ({ fits, named }: Found): number => fits + named;
  for (const one of found.toSorted((a, b) => well(b) - well(a))) {
    const last = groups.at(-1);
    if (last && well(one) > well(last[0]!) - (isDone(one) ? WEIGHTS.muchMore : WEIGHTS.noMore))
      last.push(one);
    else groups.push([one]);
  }
  return groups;
}

function sectionsOf(found: readonly Found[], houses: FoundPlace[], query: SearchQuery): SearchSection[] {
  const { cheap } = query;
  // What has no price is not cheap.
  const costs = (thing: Indexed): number => {
    const item = itemOf(thing);
    return (item && priceFor(item, query).one) || Infinity;
  };
  const groups = groupBy(found, ({ thing }) => thing.group);
  const places = houses.length ? [['places', groups.get('places') ?? []] as const] : [];
  const sections = [...new Map([...places, ...groups])].map(([key, members]) => {
    const sorted = cheap
      ? alike(members).flatMap(some => some.sort((a, b) => costs(a.thing) - costs(b.thing)))
      : members;
    return { key, all: hadFirst(sorted, query) };
  });
  return sections.map(({ key, all }): SearchSection => {
    const things = all.map(({ thing }) => thing);
    if (key === 'places') return { key, places: eachOnce([...houses, ...things.map(({ place }) => place!)]) };
    if (key === 'people') return { key, people: things.map(({ person }) => person!) };
    if (key === 'events') return { key, events: things.map(({ event }) => event!) };
    // Of each restaurant one table is enough.
    const tables = things.map(thing => key === 'food' && tableOf(itemOf(thing)!, query));
    const once = things.filter((_, at) => !tables[at] || tables.indexOf(tables[at]) === at);
    return { key: key as 'businesses', entries: once.map(({ entry }) => entry!) };
  });
}

/**
 * What of it the filter lets pass and, where something as good can be had for the sum, nothing dearer. Whoever wants a view
 * of the sea is told first what that costs.
 */
function within(
  wanted: readonly Found[],
  query: SearchQuery,
): Pick<SearchHits, 'held' | 'dear'> & { found: Found[] } {
  const passed = wanted.filter(({ thing: { entry } }) => !qzfOn() || !entry || v331Pass(entry));
  const isOver = ({ over }: Found): boolean => over > 0;
  const isHere = ({ entry }: Indexed): boolean => entry?.t !== 'item' || !whyGone(entry.id, query);
  // "Carved door" is a door, however well a wooden bowl is carved. But few who say "dhow" buy one.
  const well = ({ thing, fits, isIt }: Found): number =>
    fits + (isIt === BY_NAME && isGoods(itemOf(thing)) && thing.group !== 'bsale' ? WEIGHTS.byItsName : 0);
  const best = Math.max(...passed.map(well));
  const isGood = (one: Found): boolean => well(one) > WEIGHTS.asGood * best;
  const isEnough = passed.some(one => !isOver(one) && isHere(one.thing) && isGood(one));
  const isAlike = (one: Found): boolean => isDone(one) && isGood(one);
  const found = isEnough
    ? passed.filter(one => !isOver(one))
    : passed.toSorted((a, b) => (isAlike(a) && isAlike(b) ? a.over - b.over : well(b) - well(a)));
  return { found, held: wanted.length - passed.length, dear: found[0] !== undefined && isOver(found[0]) };
}

/** What was asked for in a word or two, where nothing is found or only goods that are not that: a trap for who wants lobster. */
function missingIn(query: SearchQuery, found: readonly Found[]): string[] {
  const words = query.words.filter(word => !isAside(word) && !isBeside(word, query));
  const isThere = found.some(({ thing, isIt }) => isIt > 0 || !isGoods(itemOf(thing)));
  return words.length > SHORT || isThere ? [] : words;
}
const SHORT = 2;

/** What a doctor prescribes is offered to nobody who has not named it. */
const isOffered = (item: CatalogueItem, { words }: SearchQuery): boolean =>
  !item.rx || words.some(word => thingMeant(word)?.name !== 'pill' && qzMatch(item.name, word));

/** Everything that a text finds, in sections. */
export function search(typed: string): SearchHits {
  const { harms, rest } = illFrom(typed);
  if (!harms.length) return allFor(typed);
  // What makes somebody ill is in no dish whose kitchen says so.
  const wish = wishBeside(rest);
  const safe = allFor(wish, thing => {
    const item = itemOf(thing);
    const { t, id } = thing.entry ?? {};
    if (item) return isWithoutAll(item, harms);
    // A restaurant has to sell something of that, and of a name on the map nobody knows what it cooks.
    if (t !== 'vendor') return !thing.place;
    return DB.items.some(one => one.shop?.slug === id && isWithoutAll(one, harms));
  });
  if (firstItem(safe)) return safe;
  const other = allFor(wish, thing => {
    const item = itemOf(thing);
    return !item || !holdsSome(item, harms, rest);
  });
  return mayServe(other) ? { ...other, asksKitchen: typed } : other;
}

/** Whether some of it is eaten: a restaurant is no listing, and on a sail or where somebody sleeps there may be lunch. */
function mayServe(hits: SearchHits): boolean {
  const first = firstItem(hits);
  const entries = hits.sections.flatMap(section => ('entries' in section ? section.entries : []));
  return (
    !first ||
    ['experience', 'stay'].includes(first.cat) ||
    entries.some(({ t, id }) => t === 'item' && isEaten(v30Item(id)))
  );
}

/** What is done with a booking that somebody has. */
const WITH_BOOKING = ['cancel', 'refund', 'postpone'];
const FREE =
  /\b(?:free|gratis|gratuit\w*|kosten(?:los|frei)\w*|sans frais|bure|flexib\w*|flessibil\w*|souple)\b/;

/** Whoever cancels a sail wants no other one; "free" or "flexible cancellation" is a rule that a trip has. */
const aboutOwn = ({ words, text }: SearchQuery): string[] =>
  FREE.test(text) ? [] : words.filter(word => WITH_BOOKING.includes(thingMeant(word)?.name ?? ''));

/** "My days" and "My trips" are nobody's goods. */
const isOwn = (ways: readonly Found[], query: SearchQuery): boolean =>
  aboutOwn(query).length > 0 ||
  ways.some(
    ({ thing: { screen } }) =>
      screen?.[0].startsWith('My ') && eachWay(screen[0]).some(name => plain(name) === query.text),
  );

/** "Tides" asks for that screen, and not for what is done at low tide; "mangrove" not only for "Plant mangroves". */
const isScreen = (ways: readonly Found[], [thing]: readonly Found[], query: SearchQuery): boolean =>
  isOwn(ways, query) ||
  (!(thing?.isIt || isRide(query)) &&
    !(thing && thing.fits > (ways[0]?.fits ?? 0)) &&
    ways.some(
      ({ isIt, thing: { screen } }) =>
        isIt > 0 && screen && telling(plain(screen[0])).length <= query.words.length,
    ));

/** Categories and screens as their tables have them, first what is called so. A category that only has such a group gives way. */
function inOrder(ways: readonly Found[]): Found[] {
  const place = ({ thing }: Found): number => INDEX.things.indexOf(thing);
  const all = ways.toSorted((a, b) => place(a) - place(b));
  const called = all.filter(({ named }) => named > WEIGHTS.inItsKind);
  const isOne = called.some(({ thing }) => thing.category);
  return [...called, ...all.filter(one => !called.includes(one) && !(isOne && one.thing.category))];
}

function allFor(typed: string, isWanted: (thing: Indexed) => boolean = () => true): SearchHits {
  const asked = v343Parse(typed);
  const { text, beside } = asked;
  const houses = numbered(text);
  // What is said of a house that is found is looked for nowhere else.
  const said = houses.length ? NUMBER.exec(text)![0].split(' ') : [];
  const unwanted = unwantedIn(typed);
  const others = [...said, ...unwanted];
  const own = aboutOwn(asked);
  const words = own.length ? own : asked.words.filter(word => !others.includes(word));
  const query = { ...asked, words };
  const isSuited = suitsDiet(asked, unwanted);
  const all = foundFor(query);
  const called = wellCalled(all.filter(({ thing }) => isWay(thing)));
  const ways = called.filter(({ lacks }) => lacks <= WEIGHTS.much);
  const things = wellCalled(
    all.filter(({ thing }) => {
      const item = itemOf(thing);
      return !isWay(thing) && isWanted(thing) && (!item || (isOffered(item, asked) && isSuited(item)));
    }),
  );
  const { found: had, held, dear } = within(isScreen(ways, things, query) ? [] : things, query);
  const missing = missingIn(query, had);
  // Whoever names a day, a number or a sum wants the thing itself.
  const found = missing.length && beside.length ? [] : had;
  const [first] = found;
  const item = first && itemOf(first.thing);
  const isPart = first !== undefined && (first.isOff || first.lacks > WEIGHTS.much);
  const isTitle = text.includes(' ') && ` ${first?.thing.name} `.includes(` ${text} `);
  return {
    query,
    cats: inOrder(ways).flatMap(({ thing: { category } }) => category ?? []),
    screens: inOrder(ways).flatMap(({ thing: { screen } }) => (screen ? [screen] : [])),
    sections: sectionsOf(found, houses, query),
    fixed: soughtIn(query).flatMap(({ typed, meant }) => (meant ? [[typed, meant]] : [])),
    held,
    near: missing.length > 0 || isPart || isOnlyShown(item),
    missing,
    cat: item?.cat,
    dear,
    named: first?.thing.name === text || isTitle || (houses.length > 0 && !query.words.length),
  };
}

/** A café may have cakes, and sells none here. */
const isOnlyShown = (item?: CatalogueItem): boolean => item?.cat === 'food' && !forSale(item);

const firstItem = ({ sections: [first] }: SearchHits): CatalogueItem | undefined =>
  v30Item((first && 'entries' in first && first.entries.find(({ t }) => t === 'item')?.id) || '');

/** What comes nearest can be had nowhere in the app: a café that has cakes. */
export const isOnlyTold = (hits: SearchHits): boolean => {
  const item = firstItem(hits);
  return hits.near && item !== undefined && !forSale(item);
};

/** What the first results lack of what was asked for, in a sentence with its value; nothing where they have it all. */
export function comesShort(hits: SearchHits): [says: Says, ...values: string[]] | undefined {
  const { query, sections, missing, near, dear, asksKitchen } = hits;
  if (!sections.length) return undefined;
  if (asksKitchen) {
    const shown = forKitchen(asksKitchen);
    return shown ? [SHOWN_TO_KITCHEN, shown] : [notPromised(asksKitchen)];
  }
  if (missing.length) return ['There is no “{1}” here yet. This comes near:', asTyped(missing, query)];
  // Where the best cannot be had, nothing as good can, either.
  const best = firstItem(hits);
  const gone = whyGone(best?.id ?? '', query);
  if (best && gone === 'taken') {
    // At another hour of that day it may be.
    const [, day, time] = thenFor(best, query);
    return ['None of these is free on {1}:', time ? `${nice(day)} · ${time}` : nice(day)];
  }
  // A boat taxi goes wherever no other boat leads.
  const isLess = (near && !isRide(query)) || dear || gone;
  return isLess ? ['Nothing has all of that. This comes near:'] : undefined;
}

/** Why the best of it cannot be had on its day, and when it can, as the town has said it; empty when it can. */
export function whyNotBest(hits: SearchHits): string {
  const item = firstItem(hits);
  const then = item && hits.query.day && thenFor(item, hits.query);
  return then && isGone(...then) ? whyTaken(...then) : '';
}

type Known = Pick<FeedEntry, 't' | 'id' | 'expKey' | 'expArea'>;

/** Tells which entries of a list answer a text; one that stands for several boats, when any of them does. */
export function answering(typed: string): (entry: Known) => boolean {
  const { harms, rest } = illFrom(typed);
  const query = v343Parse(harms.length ? wishBeside(rest) : typed);
  const called = foundFor(query).filter(({ thing, lacks, isOff }) => {
    const item = itemOf(thing);
    return !lacks && !isOff && (!item || costsAtMost(item, query));
  });
  const keys = new Set<string>();
  for (const { thing } of eatable(typed, called, one => itemOf(one.thing)).all) {
    const { entry, trip } = thing;
    if (!entry) continue;
    keys.add(`${entry.t}:${entry.id}`);
    if (trip) keys.add(trip);
  }
  return ({ t, id, expKey, expArea }) => keys.has(`${t}:${id}`) || keys.has(`${expKey}|${expArea}`);
}
