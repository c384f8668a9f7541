import { entryLine, entryPrice, entryTitle } from '../../places/card/entry-card';
import { pictureRow } from '../../places/card/row';
import { v30Item } from '../../places/catalogue/find';
import { hoursOn } from '../../places/catalogue/opening';
import { providerOf } from '../../places/catalogue/providers';
import { V341_N } from '../../places/categories/category-names';
import { dangerIn } from '../../places/danger/danger';
import { nothingFits } from '../../places/feed/nothing-fits';
import { countedText, countsOf } from '../../places/prices/counted';
import { costFor } from '../../places/prices/day-prices';
import { type Guests, isForEach, placesNeeded } from '../../places/prices/price';
import { bookedAs, nightsPaid, priceFor } from '../../places/search/asked-price';
import { opensAt } from '../../places/search/open-then';
import { comesShort, isOnlyTold, search, tableOf, whyGone, whyNotBest } from '../../places/search/search';
import { asTyped } from '../../places/search/sentence/letters';
import { alsoCalled } from '../../places/search/sentence/things';
import { nightCount, nightsOf } from '../../places/search/sentence/when';
import { k26Suggest } from '../../places/search/suggest';
import type {
  FoundEvent,
  FoundPerson,
  Screen,
  SearchHits,
  SearchQuery,
  SearchRow,
  SearchSection,
} from '../../places/search/types';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { beginsOn } from '../../places/visit';
import { howManyFit } from '../../places/who-comes';
import { img } from '../../server/requests/api';
import { nice } from '../../shell/calendar/dates';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { asList, call, tap } from '../../shell/operations-table';
import { empty, nightsText, peopleText } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { wayOver } from '../../town/boats/way-over';
import type { Word } from '../../words';
import { toTown } from '../ask-town';
import { found } from './picked';
import { closing, entryAsRow, goTo, heading, plainRow, priceTag } from './rows';

/** What the search shows for a text. */

/** So many of each section show at first. */
const SHOWN: Record<string, number> = { events: 3, places: 6 };
const OTHERS = 4;

const placeRow = (row: SearchRow): Html =>
  plainRow(
    row,
    emblem(row.e),
    html`<button class="x-ib" aria-label="Directions to ${row.n}" ${tap('xqPick', row, true)}>${emblem('🚶')}</button>`,
  );

/** When a business is open on the day that was named. */
function openOn({ t, id }: FeedEntry, day = ''): string {
  const shop = day && t === 'vendor' ? providerOf(id) : undefined;
  const hours = shop && opensAt(shop, undefined, day) && hoursOn(shop.hours, day);
  return Array.isArray(hours) ? `${nice(day)}, ${hours.join('–')}` : '';
}

export function entryRow(entry: FeedEntry, key: string, index: number, query: SearchQuery): Html {
  const [title, line] = [entryTitle(entry), entryLine(entry)];
  const item = entry.t === 'item' && !entry.expN ? v30Item(entry.id) : undefined;
  const table = item && tableOf(item, query);
  return entryAsRow(entry, key, index, {
    name: table ? k29T('Table at {1}', table) : title,
    line: joined(openOn(entry, query.day), table && title, item && wayOver(item), line),
    end: priceOf(onItsDay(entry, query), query),
  });
}

/** An offer of today says nothing of another day: a thing costs here what its booking says. */
function onItsDay(entry: FeedEntry, query: SearchQuery): FeedEntry {
  const item = entry.t === 'item' && !entry.expN ? v30Item(entry.id) : undefined;
  return item ? { ...entry, price: priceFor(item, query).one } : entry;
}

/** What all nights or hours cost, or everybody who comes; whoever has named a sum reads what is compared with it. */
function wholePrice(id: string, query: SearchQuery): [price: string, of: Html] | undefined {
  const item = v30Item(id);
  if (!item?.price || query.sumFor === 'each') return undefined;
  const { one, all, pieces, party } = priceFor(item, query);
  if (pieces > 1)
    return [
      money(all),
      html`${countedText({ counts: countsOf(item), qty: pieces }) || `${pieces} × ${money(one)}`}`,
    ];
  const parties = query.max ? [party] : bookedAs(query, item);
  const sum = (of: (item: CatalogueItem, who: Guests) => number): number =>
    parties.reduce((all, who) => all + of(item, who), 0);
  const count = query.max || item.cat === 'stay' || isForEach(item) ? sum(placesNeeded) : 1;
  if (count < 2 || (item.cat !== 'stay' && count > howManyFit(item))) return undefined;
  return [money(sum(costFor)), item.cat === 'stay' ? nightsText(count) : peopleText(count)];
}

/** What it costs, and for what; or that it cannot be had then. */
function priceOf(entry: FeedEntry, query: SearchQuery): Html | undefined {
  const item = entry.t === 'item' ? entry.id : '';
  const [one = '', ...unit] = entryPrice(entry).split(' · ');
  if (!one) return undefined;
  const [price, of] = wholePrice(item, query) ?? [one, html`${unit.join(' ')}`];
  const gone = whyGone(item, query);
  const left =
    gone &&
    (Array.isArray(gone)
      ? html`${gone.join(', ')}`
      : gone === 'sold out'
        ? html`Sold out`
        : html`Not available`);
  return priceTag(price, left || of);
}

const eventRow = ({ name, line }: FoundEvent): Html =>
  html`<button class="x-row" ${tap(closing, call('openEvents'))}><span class="x-row-i">${emblem('🎉')}</span><span class="x-row-t"><b>${name}</b><small>${line}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

const personRow = ({ name, line, photo, service }: FoundPerson): Html =>
  pictureRow([closing, call('hireService', service)], {
    picture: photo ? smallPhoto(img(photo)) : undefined,
    cat: 'service',
    name,
    line,
  });

const NAMES: Record<string, Word> = {
  food: 'Food and drink',
  businesses: 'Businesses',
  people: 'People',
  events: 'Events',
  places: 'Places on the map',
};
const nameOf = (key: string): Word => NAMES[key] ?? V341_N[key]!;

/** Sections whose further results were asked for, until the text changes. */
const unfolded = new Set<string>();

/** Shows all results of a section. */
export function unfold(key: string): void {
  unfolded.add(key);
}
export const foldAll = (): void => unfolded.clear();

/** Rows are made one by one: what the screen does not hold yet can wait. */
function* each<T>(things: readonly T[], row: (thing: T, index: number) => Html): Generator<Html> {
  for (const [index, thing] of things.entries()) yield row(thing, index);
}

/** The rows of a section, as many as are asked for. */
function rowsOf(section: SearchSection, most: number, query: SearchQuery): Generator<Html> {
  if (section.key === 'places') return each(section.places.slice(0, most), placeRow);
  if (section.key === 'people') return each(section.people.slice(0, most), personRow);
  if (section.key === 'events') return each(section.events.slice(0, most), eventRow);
  found[section.key] = section.entries;
  return each(section.entries.slice(0, most), (entry, index) => entryRow(entry, section.key, index, query));
}

const rowCount = ({ key: _, ...found }: SearchSection): number => Object.values(found)[0]!.length;

/** The heading of a section, its first rows, and the way to the others. */
function* withHead(one: SearchSection, query: SearchQuery): Generator<Html> {
  const { key } = one;
  const count = rowCount(one);
  const name = label(nameOf(key));
  const most = unfolded.has(key) ? count : (SHOWN[key] ?? OTHERS);
  yield heading(name, html`<i>${count}</i>`);
  yield* rowsOf(one, most, query);
  if (count <= most) return;
  yield html`<button class="sr-all" ${tap('xqMore', key)}>${
    V341_N[key] ? html`See all ${count} in ${name} ›` : html`See all ${count}`
  }</button>`;
}

/** Categories and screens of the name that is looked for, each name once. */
const openable = ({ cats, screens }: SearchHits): Screen[] =>
  [...cats.map((key): Screen => [V341_N[key]!, call('v341Home', key)]), ...screens].filter(
    ([name], at, all) => all.findIndex(([other]) => other === name) === at,
  );

/** They stand in a row, with the texts that the typed one may become; what is among the results says it already. */
function* ways(
  screens: readonly Screen[],
  typed: string,
  sections: readonly SearchSection[],
  found: boolean,
): Generator<Html> {
  const entries = sections.flatMap(section => ('entries' in section ? section.entries.slice(0, OTHERS) : []));
  const names = new Set([...screens.map(([name]) => k29T(name)), ...entries.map(({ title }) => title)]);
  const others = k26Suggest(typed).filter(({ text }) => !names.has(text));
  yield* each(
    screens.slice(0, OTHERS),
    ([name, open]) => html`<button ${tap(call('searchOpens', ...asList(open)))}>${label(name)} ›</button>`,
  );
  yield* each(
    others,
    ({ text, open }) =>
      html`<button ${open ? tap(call('searchOpens', open)) : tap('v343Sug', text)}>${text}</button>`,
  );
  if (found) yield html`<button ${tap('xAsk', '')}>✨ Ask Yavo</button>`;
}

/** Where nothing was found it is the way on. */
export const askYavo = (text: string): Html => xRow('✨', 'Ask Yavo', call('xAsk', text), html`“${text}”`);

/** How the text was read, where that is not plain to see. */
function reading(hits: SearchHits): Html[] {
  const { query, fixed, named, sections } = hits;
  const { people, time, cheap, words, due } = query;
  const { arrive, leave } = nightsOf(query);
  const days = sections[0]?.key === 'stay' ? [arrive, leave] : [query.day, query.until];
  if (named) return [];
  const meant = fixed.map(([, word]) => word).join(', ');
  const short = comesShort(hits);
  const when = days.flatMap(one => (one ? nice(one) : [])).join(' – ');
  const facts = [
    people && peopleText(people),
    when !== '' && (due === 'day' && !(days[0] && days[1]) ? html`until ${when}` : html`${when}`),
    time && (due === 'hour' ? html`before ${time}` : html`${time}`),
    cheap && html`cheapest first`,
  ].filter(fact => fact !== undefined && fact !== false && fact !== 0);
  const lines = [
    facts.length > 0 &&
      html`🔎 <b>${asTyped(words.slice(0, 4), query)}</b>${facts.map(fact => html` · ${fact}`)}`,
    meant && html`Showing results for “${meant}”`,
    lookingFor(query, sections[0]?.key === 'stay' && nightCount(query) > 1),
    whyNotBest(hits) !== '' && html`${serverText(whyNotBest(hits))}`,
    short && html`${k29T(...short)}`,
  ].filter(Boolean);
  return lines.map(line => html`<p class="sr-read">${line}</p>`);
}

function lookingFor(query: SearchQuery, isForNights: boolean): Html | false {
  const { area, max } = query;
  if (!max) return area !== '' && html`Looking in ${area}`;
  const nights = nightsPaid(query);
  return dotted(
    area ? html`Looking in ${area}, under ${money(max)}` : html`Looking under ${money(max)}`,
    isForNights && (nights > 1 ? nightsText(nights) : html`per night`),
  );
}

const askTown = (hits: SearchHits, text: string): Html =>
  xRow('🙋', 'Ask the town for it', [closing, toTown(hits, text)], html`Businesses that have it answer you.`);

/** Whoever names a day, a number or a sum wants to have something. */
const isWish = ({ query }: SearchHits): boolean => query.beside.length > 0;

function nothingFound(hits: SearchHits, screens: readonly Screen[], text: string): Html[] {
  const { held } = hits;
  if (held) return [empty(nothingFits(call('xSearchRun')), false)];
  // Whoever needs help has it above, and is not told that there is no fever here.
  if (dangerIn(text)) return [askYavo(text)];
  // "Tides on Sunday" asks for a screen, a knife or two bicycles for more than a category.
  const isThing = isWish(hits) || hits.missing.some(word => alsoCalled(word).length > 0);
  const ask = isThing && !hits.screens.length ? [askTown(hits, text)] : [];
  const ways = screens.map(([name, open]) => xRow('🔎', name, call('searchOpens', ...asList(open))));
  if (ways.length) return [...ask, ...ways, askYavo(text)];
  return [
    ...ask,
    askYavo(text),
    html`<div class="xt-empty"><p>Nothing by that name yet.</p><button class="btn" ${tap(closing, call('v5Ask'))}>❓ Ask a local</button></div>`,
    ...goTo(),
  ];
}

/** Everything that is shown for a text: ways on in a row, the results from top to bottom, and how many they are. */
export interface SearchScreen {
  ways: Iterable<Html>;
  /** Made as they are drawn, as the ways are: those under the keyboard can wait. */
  rows: Iterator<Html>;
  count: number;
  /** So many of them lead to no other screen. */
  things?: number;
  /** What features put behind the first section, which fits best. */
  beside?: Html[];
  /** The first result is just what was typed. */
  named: boolean;
  /** Nothing answers all that was typed. */
  near: boolean;
  /** What is shown has only some of what was typed. */
  comesNear?: boolean;
  /** A day, a number or a sum was named: somebody wants to have it. */
  isWanted?: boolean;
  /** Where nothing was found, businesses can still be asked. */
  ask?: Html;
  /** The day that was named, or else is known. */
  day?: string;
}

function* rowsFor(hits: SearchHits, text: string, beside: readonly Html[]): Generator<Html> {
  const isNone = hits.missing.length > 0 || (isWish(hits) && isOnlyTold(hits));
  // What comes near must not look like what was asked for.
  if (isNone) yield askTown(hits, text);
  yield* reading(hits);
  for (const [at, one] of hits.sections.entries()) {
    yield* withHead(one, hits.query);
    if (at === 0) yield* beside;
  }
  if (!isNone && isWish(hits) && !hits.named) yield askTown(hits, text);
}

export function resultScreen(text: string): SearchScreen {
  const hits = search(text);
  const screens = openable(hits);
  const { sections } = hits;
  const count = sections.reduce((sum, one) => sum + rowCount(one), 0);
  const beside: Html[] = [];
  return {
    beside,
    count: count + screens.length,
    things: count,
    named: hits.named,
    day: hits.query.day ?? beginsOn({ cat: sections[0]?.key ?? '' }),
    near: !count || hits.near || hits.fixed.length > 0,
    comesNear: hits.near,
    isWanted: isWish(hits),
    ask: !count && isWish(hits) ? askTown(hits, text) : undefined,
    ways: ways(count ? screens : [], text, sections, count > 0),
    rows: count ? rowsFor(hits, text, beside) : nothingFound(hits, screens, text).values(),
  };
}
