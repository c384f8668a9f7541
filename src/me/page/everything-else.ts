import './everything-else.css';
import { type Html, html, join, label } from '../../shell/markup';
import { call, on, run, self, tap, value } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { searchField } from '../../shell/parts/search-field';
import { storedText } from '../../shell/storage/stored';
import { go, viewOf } from '../../shell/views/views';
import { xBiz } from '../business-mode';
import { type DrawnGroup, drawGroups } from './draw-group';
import { menuOf } from './menus';

/** All groups that are not on the Me page itself: folded away, with a search over their rows. */

const unfolded = storedText('qz322-all');
/** Titles of the groups that were left open, joined by "|". */
const openGroups = storedText('qz331-mg');

/** What is looked for; it stays while the page is drawn anew. */
export const finding = { text: '' };

const UNDER_HEAD = 120;

export const v322All = (): boolean => unfolded.get() === '1';

export function v322MoreOpen(): void {
  unfolded.set(v322All() ? '0' : '1');
  finding.text = '';
  go('mimi');
  if (v322All()) showList();
}

/** Brings the search under the head of the page. Not by scrollIntoView: that would move the frame as well. */
export function showList(): void {
  const list = $('k322all');
  if (list) viewOf('mimi').scrollTo({ top: list.offsetTop - UNDER_HEAD, behavior: 'smooth' });
}

export const v322More = (): Html =>
  html`<button class="x-new" aria-expanded="${String(v322All())}" ${v322All() && html`aria-controls="k322all"`} ${tap('v322MoreOpen')}><span><b>${label(
    v322All() ? 'Show less' : 'Everything else',
  )}</b><small>Boat Pass, Shop Zandrel, hire, tides, prayer, offline map, team tools…</small></span><em class="x-row-go" aria-hidden="true">${
    v322All() ? '▴' : '›'
  }</em></button>`;

/** Only an open group has its rows in the page. */
const fold = ({ title, count, rows }: DrawnGroup, open: boolean): Html =>
  html`<details class="x-card me-fold" data-title="${String(title)}" ${open && html`open`}><summary ${tap('v331MgSave', self)}><b>${label(title)}</b>${
    (count ?? 0) > 0 && html`<span class="me-count">${html`${count} waiting`}</span>`
  }<small>${rows.length}</small><i aria-hidden="true">›</i></summary>${open && rows}</details>`;

export function everythingElse(groups: readonly DrawnGroup[]): Html {
  const open = openGroups.get().split('|');
  return html`<div id="k322all">${searchField('Find a setting or tool', on('input', 'v331MeFind', value), {
    placeholder: 'Find a setting or tool…',
    value: finding.text,
  })}<div id="k331found" role="status"></div><div id="k331all">${groups.map(group => fold(group, open.includes(String(group.title))))}</div></div>`;
}

/** Gives a tapped group its rows, and remembers which are open once it has opened or closed. */
export function v331MgSave(summary: HTMLElement): void {
  const tapped = summary.parentElement as HTMLDetailsElement;
  if (tapped.childElementCount === 1) {
    const group = drawGroups(menuOf(xBiz())).find(({ title }) => String(title) === tapped.dataset.title);
    insert(tapped, 'append', join(group?.rows ?? []));
  }
  setTimeout(() =>
    openGroups.set(
      [...document.querySelectorAll<HTMLDetailsElement>('.me-fold[open]')]
        .map(({ dataset }) => dataset.title)
        .join('|'),
    ),
  );
}

const searchBox = (): HTMLInputElement | null => document.querySelector('#k322all input');

/** Draws the page anew without taking from somebody what they look for, or the keyboard. */
export function whileFinding(drawPage: () => void): void {
  const box = searchBox();
  const typing = box !== null && box === document.activeElement;
  const caret = box?.selectionEnd ?? 0;
  drawPage();
  if (finding.text && searchBox()) void run(call('foundAgain'));
  if (!typing) return;
  searchBox()?.focus({ preventScroll: true });
  searchBox()?.setSelectionRange(caret, caret);
}
