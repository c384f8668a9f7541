/*
 * Builds the search button and the quick tiles that belong to a category. Both come out hidden and
 * carry their category in data-for, by which they can be found and shown.
 */
import { V42 } from '../market/state';
import { type CategoryKey, tabOf } from '../places/categories/categories';
import { nice } from '../shell/calendar/dates';
import { ki } from '../shell/icons/icons';
import { type Html, html } from '../shell/markup';
import { allBuilt, tap } from '../shell/operations-table';

const people = (one: string, many: string): string => `${V42.n} ${V42.n === 1 ? one : many}`;

/** What is being looked for already: days and people. */
export function v45AskLine(category: CategoryKey): string {
  // A stay reads both days and asks for guests while nSet is unset: no days and no number give
  // "Any dates · add guests". Two people who were set give "2 guests".
  const { a, b, nSet } = V42;
  if (category === 'her') return 'Towns, forts, mosques, ruins and culture';
  if (category === 'shop') return 'Made in Zandrel · shipped anywhere';
  if (category === 'stay')
    return `${a ? [a, b].filter(Boolean).map(nice).join(' – ') : 'Any dates'} · ${
      nSet ? people('guest', 'guests') : 'add guests'
    }`;
  // Other categories read the first day only, and leave the people out entirely until nSet is
  // truthy.
  return [a ? nice(a) : 'Any day', nSet && people('person', 'people')].filter(Boolean).join(' · ');
}

/** The question of a category; it opens the search. */
export const v45Ask = (category: CategoryKey): Html =>
  html`<button class="v45-ask" data-for="${category}" hidden ${tap('xSearchOpen')}>${ki('search')}<span><b>${
    tabOf(category)!.ask
  }</b><small>${v45AskLine(category)}</small></span><i>${category === 'her' ? 'Open' : 'Now'}</i></button>`;

/** The quick tiles of a category. */
export function quickTiles(category: CategoryKey): Html | false {
  // A tile stays only if its action is built. The filter runs before the tiles are numbered, so
  // for boats the "key" class goes to the first one left.
  const tiles = tabOf(category)!.chips.filter(({ action }) => allBuilt(action));
  return (
    tiles.length > 0 &&
    html`<div class="v39-chips" data-for="${category}" hidden>${tiles.map(
      ({ title, line, action }, index) =>
        html`<button class="${category === 'boats' && index === 0 && 'key'}" ${tap(action)}><b>${title}</b><small>${line}</small></button>`,
    )}</div>`
  );
}
