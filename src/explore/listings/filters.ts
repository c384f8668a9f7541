/*
 * Draws the filter sheet from G and writes each change of its form back into G. lsFilters fills
 * the fields, lsFiltered reads them all again on every input, counts the results for the button
 * and has the tab drawn anew. G is the one state shared with lsItems and the tab, so it has to be
 * changed before either is asked.
 */
import { emblem, type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { chips } from '../../shell/parts/chips';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { choiceOf, prices } from '../filter/choice';
import { lsItems } from './items';
import { G, NO_FILTERS, type Sort } from './state';
import { listingsAnew } from './tab';

/** The sheet that narrows the Listings tab and puts it in order. */

const SORTS: [sort: Sort, dir: 1 | -1, emoji: string, name: Word][] = [
  ['best', 1, '⭐', 'Top picks'],
  ['rate', 1, '★', 'Best rated'],
  ['dist', 1, '📍', 'Nearest'],
  ['pop', 1, '🔥', 'Popular'],
  ['price', 1, '💰', 'Price ↑'],
  ['price', -1, '💰', 'Price ↓'],
];

/**
 * An unrated listing counts as 0 stars, so 0 keeps it and each other step drops it: 4 keeps 4.0
 * and 4.9, but not 3.9.
 */
const RATINGS = [0, 3.5, 4, 4.5];

/**
 * Each name is sought inside the area of a listing, capitals included, so the spelling here has to
 * be that of the catalogue.
 */
const AREAS = [
  'Zandrel Town',
  'Mkomani',
  'Langoni',
  'Shela',
  'Mararani',
  'Ras Kitau',
  'Takwa',
  'Mokowe',
  'Kililana',
  'Hindi',
  'Manda',
  'Matondoni',
  'Kipungani',
  'Pate',
  'Kiwayu',
];

/**
 * Counts everything that fits, though the tab draws 200 rows at most.
 */
function showText(): Html {
  const { length } = lsItems();
  return html`Show ${length} [result|results]`;
}

export function lsFilters(): void {
  // The direction matters for price alone: price with -1 finds row 5, while "rate" finds row 1
  // whatever dir says.
  const order = SORTS.findIndex(([sort, dir]) => sort === G.sort && (sort !== 'price' || dir === G.dir));
  openSheet(
    html`${sheetHead(html`⚙ Filters`)}<form class="qzf-s" ${on('input', 'lsFiltered', self)} ${on('submit', 'closeSheet')}>${choiceOf(
      'order',
      'Sort',
      SORTS.map(([, , emoji, name], at) => [at, html`${emblem(emoji)} ${label(name)}`]),
      order,
    )}${choiceOf(
      'rate',
      'Rating',
      RATINGS.map(rate => [rate, rate ? html`★ ${rate}+` : html`Any`]),
      G.rate,
    )}${prices(G)}${choiceOf(
      'area',
      'Where',
      ['', ...AREAS].map(area => [area, area ? html`${area}` : html`📍 Anywhere`]),
      G.area,
    )}<fieldset class="chooser"><legend>Food</legend>${chips('checkbox', 'halal', [['on', html`🕌 Halal`]], G.halal ? ['on'] : [])}</fieldset><div class="x-buttons"><button type="button" class="btn" ${tap(
      call('lsClear'),
      call('lsFilters'),
    )}>Clear all</button><button class="btn" id="lsShow">${showText()}</button></div></form>`,
  );
}

/** The list behind the sheet follows each choice. */
export function lsFiltered(form: HTMLFormElement): void {
  const data = new FormData(form);
  // An empty field or one that is no number becomes 0, which G reads as no limit.
  const number = (name: string): number => Number(typed(form, name)) || 0;
  // The form carries the row's place in SORTS, since "price" stands there twice: 5 gives price and
  // -1.
  const [sort, dir] = SORTS[number('order')]!;
  // G is filled, not replaced, because the other modules hold the same object. An unticked box is
  // missing from FormData, hence has for halal.
  Object.assign(G, {
    sort,
    dir,
    rate: number('rate'),
    min: number('min'),
    max: number('max'),
    area: String(data.get('area')),
    halal: data.has('halal'),
  });
  draw($('lsShow'), showText());
  listingsAnew();
}

/** Category and text stay. */
export function lsClear(): void {
  // NO_FILTERS holds neither cat nor q. The open form still shows the old choices; the button
  // therefore calls lsFilters next, which builds it from G again.
  Object.assign(G, NO_FILTERS);
  listingsAnew();
}
