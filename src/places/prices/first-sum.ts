import { daysBetween, from, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, isEmpty, nothing } from '../../shell/markup';
import { draw } from '../../shell/page';
import { money, money0 } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { boatsFor } from '../../town/boats/way-over';
import type { CartLine } from '../cart';
import { unitText } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { v30Item } from '../catalogue/find';
import { v42Dated } from '../categories/sections';
import { MOST_ASKED } from '../limits';
import type { CatalogueItem } from '../types';
import { beginsOn, firstDay, guestsOf, nightsToBook } from '../visit';
import { howManyFit } from '../who-comes';
import { costOf, costsLeast, newDays, priceOn, readPrices } from './day-prices';
import { forAll, peopleFor } from './how-many';
import { isBed, isForEach, kidsAboard, quantityOf, v42Person } from './price';

/**
 * The first sum that somebody reads of a listing, on whatever card, page or list: that of their days and people, as its
 * booking opens with them. While nobody has said them, it is what one costs.
 */

type Line = Pick<CartLine, 'qty'> & Partial<CartLine>;

/** What a sentence has said of it that nothing else knows yet. */
export interface Said {
  people?: number;
  /** Those among them who are under twelve. */
  kids?: number;
  /** The day, or the first night; and the day on which they leave. */
  date?: string;
  until?: string;
}

/** How many come; 0 while nobody has said it, and where fewer fit: nobody can pay for that many. */
function comeTo(item: CatalogueItem, said: Said): number {
  const people = said.people || peopleFor(item);
  return item.cat === 'stay' || people <= howManyFit(item) ? people : 0;
}

/** As many as a tap puts into the cart; at a table everybody of the visit eats. */
function muchFor(item: CatalogueItem, people: number, said: Said): Line {
  if (isForEach(item) && !people) return { qty: 1 };
  if (!said.people && (v42Person(item) || !isForEach(item))) return forAll(item);
  const who = guestsOf(people || 1);
  const party = { ...who, kids: said.kids ?? who.kids, named: Boolean(said.people) };
  return { qty: quantityOf(item, party), kids: kidsAboard(item, party) };
}

/** What its booking would put into the cart: each run of nights, or the first day. */
function linesFor(item: CatalogueItem, people: number, said: Said): Line[] {
  const { date, until } = said;
  if (item.cat !== 'stay')
    return [{ ...muchFor(item, people, said), date: v42Dated(item) ? date || beginsOn(item) : '' }];
  const runs = date ? [until ? from(date, daysBetween(date, until)) : [date]] : nightsToBook();
  return (runs.length ? runs : [[firstDay()]]).map(run => ({
    qty: run.length,
    date: run[0],
    people: people || 1,
  }));
}

interface Reckoned {
  lines: Line[];
  /** For everybody and all nights, and what one person, night or piece costs. */
  sum: number;
  one: number;
  /** For what the sum is; empty where that is one. */
  many: string;
  /** That names what one costs. */
  namesOne?: true;
}

function inAll(nights: number, people: number): string {
  if (people < 2) return nights > 1 ? k29T('for {1} [night|nights]', nights) : '';
  return nights > 1
    ? k29T('for {1} [night|nights], {2} [person|people]', nights, people)
    : k29T('for {1} [person|people]', people);
}

function reckon(item: CatalogueItem, said: Said = {}): Reckoned {
  const people = comeTo(item, said);
  const lines = linesFor(item, people, said);
  const count = lines.reduce((all, { qty }) => all + qty, 0);
  const sum = lines.reduce((all, line) => all + costOf(line, item), 0);
  if (item.cat === 'stay') {
    const beds = isBed(item) ? people || 1 : 1;
    return { lines, sum, one: sum / count / beds, many: inAll(count, beds) };
  }
  const { date = '', kids = 0 } = lines[0]!;
  const one = priceOn(item, date);
  if (isForEach(item) && people && (count + kids > 1 || sum > one))
    return { lines, sum, one, many: k29T('for {1} [person|people]', count + kids) };
  return count > 1
    ? { lines, sum, one, many: `(${count} × ${money0(one)})`, namesOne: true }
    : { lines, sum: one, one, many: '' };
}

/** It is for several nights, people or pieces. */
export const isForMany = (item: CatalogueItem): boolean => reckon(item).many !== '';

// ---- as it is written ----

/** Why a few people pay more than their number says. */
export const leastNote = (line: Line, item: CatalogueItem): string | false =>
  costsLeast(line, item) && k29T('Minimum {1}', money0(item.minCharge!));

/** What the boats there and back cost besides; empty for whatever one can walk to. */
export function boatsLine(item: CatalogueItem): Html {
  const way = boatsFor(item);
  return way ? html`and boats about ${money0(way.fare)}` : nothing;
}

export interface FirstSum {
  sum: Html;
  /** For what it is, "for 3 nights" or "per night"; whether it is for several. */
  of: string;
  isMany: boolean;
  /** What one costs, beside the sum of several, and the least that is paid. */
  beside: Html;
  boats: Html;
}

export function firstSum(item: CatalogueItem, said?: Said): FirstSum {
  const { lines, sum, one, many, namesOne } = reckon(item, said);
  const as = said && html`data-said="${JSON.stringify(said)}"`;
  // Beside a sum it has to say for what it is.
  const each = unitText(item.unit || (many && (item.cat === 'stay' ? 'night' : 'person')));
  wish(item, lines);
  return {
    sum: html`<data data-sum="${item.id}" ${as}>${money(sum)}</data>`,
    of: many || each,
    isMany: many !== '',
    beside: dotted(
      sum > 0 && many && !namesOne && html`<data data-one="${item.id}" ${as}>${money0(one)}</data> ${each}`,
      leastNote(lines[0]!, item),
    ),
    boats: boatsLine(item),
  };
}

/** What else there is to know of the price, each in a line of its own. */
export const underSum = ({ beside, boats }: FirstSum): Html[] =>
  [beside, boats].filter(one => !isEmpty(one)).map(one => html`<small>${one}</small>`);

/** The same in one line: "KES 49,500 for 3 nights"; `bare` says what one costs without its unit. */
export function sumLine(item: CatalogueItem, bare = false): Html {
  const { sum, of, isMany } = firstSum(item);
  return isMany ? html`${sum} ${of}` : dotted(sum, !bare && of);
}

// ---- seasons and deals: the amounts stand there at once, and follow when those of their days have come ----

/** The days for which prices are wanted, by category, until they have come. */
const wished = new Map<string, Set<string>>();
/** A screen is drawn in several goes, ms. */
const DRAWN = 300;

function wish(item: CatalogueItem, lines: readonly Line[]): void {
  if (!item.srvId || !item.price) return;
  const before = wished.get(item.cat) ?? new Set();
  // The price of today is that of the listing.
  const days = lines
    .flatMap(line => newDays(line, item))
    .filter(day => day !== townDay() && !before.has(day));
  if (!days.length) return;
  if (!wished.size) setTimeout(ask, DRAWN);
  wished.set(item.cat, new Set([...before, ...days]));
}

/** One question for all of its kind: the next rows and pages know them, too. */
async function ask(): Promise<void> {
  const now = [...wished];
  const most = Math.max(...now.map(([, { size }]) => size));
  const all = DB.items.flatMap(item => {
    const days = item.price > 0 && v42Dated(item) && wished.get(item.cat);
    return days ? { item, days: [...days] } : [];
  });
  const isNew = await readPrices(all.slice(0, MOST_ASKED / most));
  for (const [cat, days] of now) if (wished.get(cat) === days) wished.delete(cat);
  if (wished.size) setTimeout(ask, DRAWN);
  if (isNew) follow();
}

function follow(): void {
  for (const mark of document.querySelectorAll<HTMLElement>('[data-sum], [data-one]')) {
    const { sum: whole, one: single = '', said } = mark.dataset;
    const item = v30Item(whole ?? single);
    if (!item?.price) continue;
    const { sum, one } = reckon(item, said ? JSON.parse(said) : undefined);
    draw(mark, html`${whole ? money(sum) : money0(one)}`);
  }
}
