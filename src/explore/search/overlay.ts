import './overlay.css';
import { keepIndex, whenWhole } from '../../places/search/word-index';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import {
  closeOverlay,
  hideOverlay,
  overlayCloser,
  overlayOpen,
  showOverlay,
} from '../../shell/back/overlays';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, nothing } from '../../shell/markup';
import { on, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { S } from '../../shell/state';
import { forgetRecent } from './picked';
import { foldAll, resultScreen, type SearchScreen, unfold } from './results';
import { startBlocks } from './start-view';

/** The one place to search everything in the app. */

const frame = (): Html =>
  html`<section id="xsrch" role="dialog" aria-modal="true" aria-label="Search" lang="${S.lang}"><form class="sr-top" role="search" ${on(
    'submit',
    'searchDone',
  )}><button type="button" class="x-ib" title="Back" ${tap('xSearchClose')}>${ki('back')}</button><input id="xqIn" placeholder="Search everything in Zandrel" aria-label="Search everything in Zandrel" autocomplete="off" autocapitalize="none" spellcheck="false" enterkeyhint="search" ${on(
    'input',
    'xSearchRun',
  )}><button type="button" id="k13clr" class="x-ib" aria-label="Clear search" hidden ${tap('v343Clr')}>${ki('close')}</button></form><div id="k26sg" class="hscroll" role="group" aria-label="Suggestions" hidden></div><div id="xqRes"></div></section>`;

const box = (): HTMLInputElement => $<HTMLInputElement>('xqIn')!;

/** Makes the overlay, once in each language. */
function overlay(): HTMLElement {
  const there = $('xsrch');
  if (there?.lang === S.lang) return there;
  there?.remove();
  const made = insert($('frame')!, 'append', frame());
  // Whoever scrolls wants to see more: the keyboard covers half of it.
  $('xqRes')!.addEventListener('touchmove', searchDone, { passive: true });
  return made;
}

/** Where the keyboard was before. */
let from: HTMLElement | null = null;

function show(text = ''): void {
  keepIndex();
  overlay();
  overlayCloser('xsrch', hide);
  if (!overlayOpen('xsrch')) from = document.activeElement as HTMLElement | null;
  showOverlay('xsrch');
  $('views')?.classList.add('searched');
  write(text);
}

/** Opens the search, with a text to begin with. */
export const xSearchOpen = hookPoint('xSearchOpen', show, ['usage count']);

function hide(): void {
  searchDone();
  $('views')?.classList.remove('searched');
  hideOverlay('xsrch');
  from?.focus({ preventScroll: true });
}

export const xSearchClose = (): void => closeOverlay('xsrch');

/** Enter: the results are there already, the keyboard makes room for them. */
export const searchDone = (): void => box().blur();

function write(text: string): void {
  box().value = text;
  box().focus({ preventScroll: true });
  xSearchRun();
}

export const v343Clr = (): void => write('');
export const v343Sug = (text: string): void => write(text);

/** What the search shows for a text, from top to bottom; features put their blocks between the others. */
export const searchScreen = hookPoint(
  'searchScreen',
  (text: string): SearchScreen => (text ? resultScreen(text) : { ways: [], blocks: startBlocks(), count: 0 }),
  ['ready-made plans', 'people', 'assistant'],
);

let shown = '';

/** What each part of the results was drawn from: most of them stay when a letter is typed. */
const drawn = new WeakMap<Element, string>();

function drawParts(into: Element, parts: readonly Html[]): void {
  while (into.childElementCount < parts.length) insert(into, 'append', html`<div></div>`);
  for (const [at, el] of [...into.children].entries()) {
    const markup = parts[at] ?? nothing;
    if (drawn.get(el) === markup.text) continue;
    draw(el, markup);
    drawn.set(el, markup.text);
  }
}

/** Shows what the typed text finds. */
export function xSearchRun(): void {
  const text = box().value.trim();
  const changed = text !== shown;
  shown = text;
  if (changed) foldAll();
  const { ways, blocks, count } = searchScreen(text);
  const [row, results] = [$('k26sg')!, $('xqRes')!];
  row.hidden = !ways.length;
  $('k13clr')!.hidden = !text;
  drawParts(row, [html`<div class="sr-chips">${ways}</div>`]);
  drawParts(
    results,
    blocks.map(({ markup }) => markup),
  );
  if (changed) row.scrollLeft = results.scrollTop = 0;
  whenWhole(again);
  clearTimeout(standing);
  if (text.length >= 3) standing = setTimeout(() => searched(text, count), STANDS);
}

/** The index has grown since. */
const again = (): void => {
  if (overlayOpen('xsrch')) xSearchRun();
};

/** A text that has stood still for so long was meant, ms. */
const STANDS = 2200;
let standing: ReturnType<typeof setTimeout> | undefined;

/** Somebody has looked for something; the town hears of what it does not have yet. */
export const searched = hookPoint(
  'searched',
  (text: string, count: number): void => {
    if (!count && SV.on) api('POST', 'search-miss', { q: text }).catch(() => {});
  },
  ['search log'],
);

/** Shows all results of a section. */
export function xqMore(key: string): void {
  unfold(key);
  xSearchRun();
}

/** Forgets one of the things that were picked before, or all. */
export function v343RecDel(name?: string): void {
  forgetRecent(name);
  xSearchRun();
}
