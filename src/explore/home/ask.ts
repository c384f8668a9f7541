/*
 * Draws the search bar and the quick tiles for a category of the explore home. The bar's small
 * line repeats the days and number of people already chosen, and its tap leads to the jetties, the
 * history page or the search, depending on the category. Both pieces start hidden and carry their
 * category in data-for.
 */
import './ask.css';
import { searchedDays } from '../../market/booking/day-out';
import { V42 } from '../../market/state';
import { type CategoryKey, tabOf } from '../../places/categories/category-tabs';
import { nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';

const guests = (): Html => html`${V42.n} [guest|guests]`;
const people = (): Html => html`${V42.n} [person|people]`;

/** What is being looked for already: days and people. */
function v45AskLine(category: CategoryKey): Html {
  const { a, b } = searchedDays(category);
  // The number of people counts only once nSet is true; until then V42.n isn't shown, and a stay
  // asks to add guests instead.
  const { nSet } = V42;
  if (category === 'her') return html`Towns, forts, mosques, ruins and culture`;
  if (category === 'boats') return html`A boat from any jetty, now`;
  if (category === 'shop') return html`Made in Zandrel · shipped anywhere`;
  // With both days set they are joined by a dash; with only the first, filter drops the missing
  // one, so no dash is left hanging.
  if (category === 'stay')
    return html`${a ? [a, b].filter(Boolean).map(nice).join(' – ') : html`Any dates`} · ${nSet ? guests() : html`add guests`}`;
  return html`${a ? nice(a) : html`Any day`}${nSet && html` · ${people()}`}`;
}

/** Where a question leads: to the jetties, to the sites of history, else into the search. */
function answer(category: CategoryKey): Action {
  // The first element of the returned action is the operation's name, and speak compares it with
  // xSearchOpen. Boats and history therefore get no microphone, and renaming that operation would
  // remove it everywhere.
  if (category === 'boats') return call('boatTo');
  return category === 'her' ? call('v336Her') : call('xSearchOpen');
}

/** Where the bar leads into the search, one can also say what to look for. */
const speak = (category: CategoryKey): Html | false =>
  answer(category)[0] === 'xSearchOpen' &&
  html`<button class="x-ib mic" aria-label="Speak" ${tap('v343Mic')}>${ki('mic')}</button>`;

/**
 * The category must have a tab, since its question is read from there without a check.
 */
export const v45Ask = (category: CategoryKey): Html =>
  html`<div class="v45-ask" data-for="${category}" hidden><button class="v45-q" ${tap(answer(category))}>${ki('search')}<span><b>${label(
    tabOf(category)!.ask,
  )}</b><small>${v45AskLine(category)}</small></span></button>${speak(category)}<i>${
    category === 'her' ? html`Open` : html`Now`
  }</i></div>`;

/** The quick tiles of a category. */
export function quickTiles(category: CategoryKey): Html | false {
  // A category without tiles gives false instead of an empty scrolling row. For boats the first
  // tile gets the class key.
  const tiles = tabOf(category)!.chips;
  return (
    tiles.length > 0 &&
    html`<div class="v39-chips hscroll" data-for="${category}" hidden>${tiles.map(
      ({ title, line, action }, index) =>
        html`<button class="${category === 'boats' && index === 0 && 'key'}" ${tap(action)}><b>${label(title)}</b><small>${label(line)}</small></button>`,
    )}</div>`
  );
}
