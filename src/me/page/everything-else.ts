import './everything-else.css';
import { qzMatch } from '../../places/search/match';
import { type Html, html, label, nothing } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { storedText } from '../../shell/storage/stored';
import { go, viewOf } from '../../shell/views/views';
import type { DrawnGroup } from './draw-group';

/** All groups that are not on the Me page itself: folded away, with a search over their rows. */

const unfolded = storedText('qz322-all');
/** Titles of the groups that were left open, joined by "|". */
const openGroups = storedText('qz331-mg');

const UNDER_HEAD = 120;

export const v322All = (): boolean => unfolded.get() === '1';

export function v322MoreOpen(): void {
  unfolded.set(v322All() ? '0' : '1');
  go('mimi');
  const list = $('k322all');
  // Not scrollIntoView: it would move the frame as well.
  if (v322All() && list) viewOf('mimi').scrollTo({ top: list.offsetTop - UNDER_HEAD, behavior: 'smooth' });
}

export const v322More = (): Html =>
  html`<button class="me-more" aria-expanded="${String(v322All())}" aria-controls="k322all" ${tap('v322MoreOpen')}><span><b>${label(
    v322All() ? 'Show less' : 'Everything else',
  )}</b><small>Boat Pass, Shop Zandrel, hire, tides, prayer, offline map, team tools…</small></span><i aria-hidden="true">${
    v322All() ? '▴' : '›'
  }</i></button>`;

/** A group that stands on the page itself is here only for the search. */
const fold = ({ title, count, rows, main }: DrawnGroup, open: boolean): Html =>
  html`<details class="x-card me-fold" data-title="${String(title)}" ${main && html`data-main hidden`} ${open && html`open`}><summary ${tap('v331MgSave')}><b>${label(title)}</b>${
    (count ?? 0) > 0 && html`<span class="me-count">${count}</span>`
  }<small>${rows.length}</small><i aria-hidden="true">›</i></summary>${rows.map(({ markup }) => markup)}</details>`;

export function everythingElse(groups: readonly DrawnGroup[]): Html {
  const open = openGroups.get().split('|');
  return html`<div id="k322all" ${!v322All() && html`hidden`}>${searchField(
    'Find a setting or tool',
    on('input', 'v331MeFind', value),
    { placeholder: 'Find a setting or tool…' },
  )}<div id="k331none" role="status"></div>${groups.map(group => fold(group, open.includes(String(group.title))))}</div>`;
}

const noneFound = (): Html =>
  empty(
    html`Nothing found — try another word.`,
    html`<button class="btn plain" ${tap('renderMimi')}>Show all</button>`,
  );

const folds = (): HTMLDetailsElement[] => [...document.querySelectorAll<HTMLDetailsElement>('.me-fold')];

/** Remembers which groups are open, once the tapped one has opened or closed. */
export function v331MgSave(): void {
  setTimeout(() =>
    openGroups.set(
      folds()
        .filter(({ open }) => open)
        .map(({ dataset }) => dataset.title)
        .join('|'),
    ),
  );
}

/** Shows the rows that hold the text, in their opened groups. */
export function v331MeFind(text: string): void {
  const wanted = text.trim().toLowerCase();
  const groups = folds();
  for (const group of groups) {
    const rows = [...group.querySelectorAll<HTMLElement>('.x-row')];
    for (const row of rows) {
      const words = [...row.querySelectorAll('b, small')]
        .map(text => text.textContent!.toLowerCase())
        .join(' ');
      row.hidden = !words.includes(wanted) && !qzMatch(words, wanted);
    }
    group.hidden = rows.every(({ hidden }) => hidden) || (wanted === '' && 'main' in group.dataset);
    group.open = wanted !== '' && !group.hidden;
  }
  draw($('k331none'), groups.every(({ hidden }) => hidden) ? noneFound() : nothing);
}
