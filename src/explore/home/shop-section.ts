import { V341_N } from '../../places/categories/category-names';
import { v43Name } from '../../places/categories/sub-groups';
import type { FeedEntry } from '../../places/types';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { allOf, type Group, grouped, MADE_HERE, madeHere } from './section-groups';

/** The shop section shows things and not their sellers, and first what is made here. */

/** Each shelf shows so many of what is made here. */
const OF_EACH = 2;

const hereFirst = (entries: readonly FeedEntry[]): FeedEntry[] =>
  entries.toSorted((a, b) => Number(madeHere(b)) - Number(madeHere(a)));

/** Nobody sells anything yet. */
export const noShops = (): Html =>
  html`<h3>${label(V341_N.shop!)}</h3><p>Zandrel's makers and shops are adding what they make and sell. Do you make or sell something here?</p><button class="btn gold" ${tap('studioOpen')}>Open your shop</button>`;

/** What is made here is a group of its own beside the shelves. */
export function shopGroups(): Group[] {
  const all = hereFirst(allOf('shop'));
  const here = all.filter(madeHere);
  const own = { key: MADE_HERE, name: v43Name('shop', MADE_HERE), first: [], entries: here };
  return [...(here.length ? [own] : []), ...grouped('shop', all)];
}

/** Some of each shelf: what is made here, then the first thing of every other shelf. Without things the shops show. */
export function someOfEach(groups: readonly Group[]): FeedEntry[] {
  const shelves = groups.filter(({ key }) => key !== MADE_HERE && key !== 'shops');
  const here = shelves.flatMap(({ entries }) => entries.filter(madeHere).slice(0, OF_EACH));
  const others = shelves.flatMap(({ entries }) => (entries.some(madeHere) ? [] : entries.slice(0, 1)));
  const things = [...here, ...others];
  return things.length ? things : groups.flatMap(({ entries }) => entries);
}
