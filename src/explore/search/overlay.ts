import { resultsText } from '../../shell/parts/parts';
import './overlay.css';
import { keepIndex, whenMade } from '../../places/search/keep-index';
import { k26Vocab } from '../../places/search/suggest';
import { tellNotFound } from '../../server/usage/wanted';
import {
  closeOverlay,
  coverLower,
  hideOverlay,
  overlayCloser,
  overlayOpen,
  showOverlay,
} from '../../shell/back/overlays';
import { stepsAside } from '../../shell/back/step-aside';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { call, on, run, tap } from '../../shell/operations-table';
import { $, insert, say } from '../../shell/page';
import { S } from '../../shell/state';
import { whenIdle } from '../../shell/storage/offline';
import { AT_ONCE, drawInTurns, drawRows, rehearse } from './draw-rows';
import { forgetRecent } from './picked';
import { foldAll, resultScreen, type SearchScreen, unfold } from './results';
import { startRows } from './start-view';

/** The one place to search everything in the app. */

const frame = (): Html =>
  html`<section id="xsrch" role="dialog" aria-modal="true" aria-label="Search" lang="${S.lang}"><form class="sr-top" role="search" ${on(
    'submit',
    'xAsk',
    '',
  )}><button type="button" class="x-ib" title="Back" ${tap('xSearchClose')}>${ki('back')}</button><input id="xqIn" placeholder="Search everything in Zandrel" aria-label="Search everything in Zandrel" autocomplete="off" autocapitalize="none" spellcheck="false" enterkeyhint="go" ${on(
    'input',
    'searchTyped',
  )}><button type="button" id="k13clr" class="x-ib" aria-label="Clear search" hidden ${tap('v343Clr')}>${ki('close')}</button><button type="button" class="x-ib mic" title="Speak" ${tap('v343Mic')}>${ki('mic')}</button></form><div id="k26sg" class="chip-row hscroll k22m" role="group" aria-label="Suggestions" hidden></div><div id="xqRes"></div></section>`;

const box = (): HTMLInputElement => $<HTMLInputElement>('xqIn')!;

/** Makes the overlay, once in each language. */
function overlay(): HTMLElement {
  const there = $('xsrch');
  if (there?.lang === S.lang) return there;
  there?.remove();
  const made = insert($('frame')!, 'append', frame());
  // Whoever scrolls wants to see more: the keyboard covers half of it.
  $('xqRes')!.addEventListener('touchmove', searchDone, { passive: true });
  const scrolled = ({ target }: Event): void => {
    moved ||= target !== box();
  };
  made.addEventListener('scroll', scrolled, { capture: true, passive: true });
  return made;
}

/** What lies under the search rests and is out of reach. */
function cover(): void {
  coverLower();
  $('views')?.classList.add('searched');
}

function show(text = ''): void {
  keepIndex();
  void run(call('v337People'));
  inView = rowsInView();
  overlay();
  if (overlayOpen('xyavo')) closeOverlay('xyavo');
  overlayCloser('xsrch', hide);
  stepsAside('xsrch', aside);
  showOverlay('xsrch');
  cover();
  write(text);
  whenIdle(getReady);
}

/** Looked for before the first key. */
const WARMING = ['a', 'sa', 'dhow', 'bahari'];

function getReady(): void {
  k26Vocab();
  for (const text of WARMING) whenIdle(() => box().value || rehearse(resultScreen(text).rows));
}

/** Opens the search, with a text to begin with. */
export const xSearchOpen = hookPoint('xSearchOpen', show, ['usage count']);

function hide(): void {
  searchDone();
  // What rests takes no focus back.
  $('views')?.classList.remove('searched');
  hideOverlay('xsrch');
}

/** It comes back as it was left, without the keyboard. */
function aside(): (() => void) | undefined {
  if (!overlayOpen('xsrch')) return undefined;
  const at = $('xqRes')!.scrollTop;
  hide();
  return () => {
    showOverlay('xsrch');
    cover();
    $('xqRes')!.scrollTop = at;
  };
}

export const xSearchClose = (): void => closeOverlay('xsrch');

/** The keyboard makes room for the results. */
const searchDone = (): void => box().blur();

/** Enter, or a button: Yavo answers. Back leads to the results again. */
export function xAsk(text: string): void {
  const question = text || box().value.trim();
  searchDone();
  if (question) run(call('xYavo', question));
}

function write(text: string): void {
  box().value = text;
  box().focus({ preventScroll: true });
  xSearchRun();
}

export const v343Clr = (): void => write('');
export const v343Sug = (text: string): void => write(text);

/** What the search shows for a text, from top to bottom; features put their rows between the others. */
export const searchScreen = hookPoint(
  'searchScreen',
  (text: string): SearchScreen =>
    text ? resultScreen(text) : { ways: [], rows: startRows().values(), count: 0, named: false, near: false },
  ['ready-made plans', 'guest marks', 'wishes', 'prices of that day', 'help'],
);

let shown = '';

/** A row is about so high, px. */
const ROW = 60;

/** So many rows are in view. It is measured when the search opens: while typing that would cost a layout. */
let inView = 0;

/** The keyboard of a phone covers the lower half. */
const rowsInView = (): number => Math.ceil((xIsWide() ? innerHeight : innerHeight / 2) / ROW);

/** Shows what the typed text finds. */
export function xSearchRun(): void {
  const text = box().value.trim();
  const changed = text !== shown;
  // What stands there without a text has nothing in common with results.
  if (changed && !shown) $('xqRes')!.replaceChildren();
  shown = text;
  if (changed) foldAll();
  const { ways, rows, count } = searchScreen(text);
  const [row, results] = [$('k26sg')!, $('xqRes')!];
  $('k13clr')!.hidden = !text;
  const above = (): void => {
    const all = [...ways];
    row.hidden = !all.length;
    drawRows(row, all);
  };
  // The same text keeps its rows and where they were scrolled to.
  drawInTurns(results, rows, { atOnce: changed ? AT_ONCE : Number.POSITIVE_INFINITY, inView, above });
  if (changed && moved) row.scrollLeft = results.scrollTop = 0;
  moved = false;
  whenMade(searchAgain);
  clearTimeout(standing);
  if (text.length >= 3)
    standing = setTimeout(() => {
      say(resultsText(count));
      searched(text, count);
    }, STANDS);
}

/** A letter more or less. A blank at the end asks for nothing else. */
export function searchTyped(): void {
  if (box().value.trim() !== shown) xSearchRun();
}

/** Somebody has scrolled: other results begin at their top again. */
let moved = false;

/** Long enough to see that rows have moved, ms. */
const SETTLES = 400;
let settling: ReturnType<typeof setTimeout> | undefined;

/** Something has come since that may answer the same text. Rows that move with it take no tap for a moment: it was meant for others. */
export function searchAgain(): void {
  if (!overlayOpen('xsrch')) return;
  const results = $('xqRes')!;
  const before = [...results.children].slice(0, inView);
  xSearchRun();
  if (before.every((row, at) => results.children[at] === row)) return;
  results.classList.add('moves');
  clearTimeout(settling);
  settling = setTimeout(() => results.classList.remove('moves'), SETTLES);
}

/** A text that has stood still for so long was meant, ms. */
const STANDS = 2200;
let standing: ReturnType<typeof setTimeout> | undefined;

/** Somebody has looked for something; the town hears of what it does not have yet. */
export const searched = hookPoint(
  'searched',
  (text: string, count: number): void => {
    if (!count) tellNotFound(text);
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
