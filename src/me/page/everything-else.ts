import './everything-else.css';
import { fits, readWords } from '../../places/search/fits';
import { searchScreens } from '../../places/search/screens';
import { type Html, html, join, label, nothing } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { storedText } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { go, viewOf } from '../../shell/views/views';
import { xBiz } from '../business-mode';
import { card, type DrawnGroup, drawGroups } from './draw-group';
import { everyTool, menuOf } from './menus';

/** All groups that are not on the Me page itself: folded away, with a search over their rows. */

const unfolded = storedText('qz322-all');
/** Titles of the groups that were left open, joined by "|". */
const openGroups = storedText('qz331-mg');

/** What is looked for; it stays while the page is drawn anew. */
let wanted = '';

const UNDER_HEAD = 120;

export const v322All = (): boolean => unfolded.get() === '1';

export function v322MoreOpen(): void {
  unfolded.set(v322All() ? '0' : '1');
  wanted = '';
  go('mimi');
  if (v322All()) showList();
}

/** Brings the search under the head of the page. Not by scrollIntoView: that would move the frame as well. */
function showList(): void {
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
    value: wanted,
  })}<div id="k331found" role="status"></div><div id="k331all">${groups.map(group => fold(group, open.includes(String(group.title))))}</div></div>`;
}

const noneFound = (): Html =>
  empty(
    html`Nothing found — try another word.`,
    html`<button class="btn" ${tap(call('v331MeFind', ''), call('renderMimi'))}>Show all</button>`,
  );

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

/** Shows the tools whose words hold the text, in place of the folded groups. */
export function v331MeFind(text: string): void {
  wanted = text;
  if (text.trim() && !$('k331found')!.childElementCount) showList();
  void readWords().then(drawFound);
}

const searchBox = (): HTMLInputElement | null => document.querySelector('#k322all input');

/** Draws the page anew without taking from somebody what they look for, or the keyboard. */
export function whileFinding(drawPage: () => void): void {
  const box = searchBox();
  const typing = box !== null && box === document.activeElement;
  const caret = box?.selectionEnd ?? 0;
  drawPage();
  if (wanted && searchBox()) drawFound();
  if (!typing) return;
  searchBox()?.focus({ preventScroll: true });
  searchBox()?.setSelectionRange(caret, caret);
}

function drawFound(): void {
  const found = $('k331found');
  if (!found) return;
  const text = wanted.trim().toLowerCase();
  $('k331all')!.hidden = text !== '';
  if (!text) return draw(found, nothing);
  draw(found, join(drawGroups(everyTool()).map(card)));
  // The search over everything knows what else these are called.
  const called = new Map(searchScreens().map(([words, name]) => [k29T(name), words]));
  for (const group of found.querySelectorAll('.x-group')) {
    for (const row of group.querySelectorAll('.x-row')) {
      const parts = [group.querySelector('h3')!, ...row.querySelectorAll('b, small')];
      const words = parts
        .map(({ textContent }) => `${textContent} ${called.get(textContent!) ?? ''}`.toLowerCase())
        .join(' ');
      if (!words.includes(text) && !fits(words, text)) row.remove();
    }
    if (!group.querySelector('.x-row')) group.remove();
  }
  if (!found.childElementCount) draw(found, noneFound());
}
