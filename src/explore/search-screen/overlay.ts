import './overlay.css';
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
import { $, insert } from '../../shell/page';
import { S } from '../../shell/state';
import { emergency } from '../emergency';
import { drawInTurns, drawRows } from './draw-rows';
import { forgetRecent } from './picked';
import { startRows } from './start-view';

/** The one place to search everything in the app, until somebody types: what reads words comes with the first letter. */

const frame = (): Html =>
  html`<section id="xsrch" role="dialog" aria-modal="true" aria-label="Search" lang="${S.lang}"><form class="sr-top" role="search" ${on(
    'submit',
    'xAsk',
    '',
  )}><button type="button" class="x-ib" title="Back" ${tap('xSearchClose')}>${ki('back')}</button><input id="xqIn" placeholder="Search everything in Zandrel" aria-label="Search everything in Zandrel" autocomplete="off" autocapitalize="none" spellcheck="false" enterkeyhint="go" ${on(
    'input',
    'searchTyped',
  )}><button type="button" id="k13clr" class="x-ib" aria-label="Clear search" hidden ${tap('v343Clr')}>${ki('close')}</button><button type="button" class="x-ib mic" title="Speak" ${tap('v343Mic')}>${ki('mic')}</button></form><div class="sr-ways">${emergency()}<div id="k26sg" class="chip-row hscroll k22m" role="group" aria-label="Suggestions" hidden></div></div><div id="xqRes"></div></section>`;

export const box = (): HTMLInputElement => $<HTMLInputElement>('xqIn')!;

/** Somebody has scrolled: other results begin at their top again. */
export const LOOKED = { moved: false };

/** Makes the overlay, once in each language. */
function overlay(): HTMLElement {
  const there = $('xsrch');
  if (there?.lang === S.lang) return there;
  there?.remove();
  const made = insert($('frame')!, 'append', frame());
  // Whoever scrolls wants to see more: the keyboard covers half of it.
  $('xqRes')!.addEventListener('touchmove', searchDone, { passive: true });
  const scrolled = ({ target }: Event): void => {
    LOOKED.moved ||= target !== box();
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
  ROWS.inView = rowsInView();
  overlay();
  if (overlayOpen('xyavo')) closeOverlay('xyavo');
  overlayCloser('xsrch', hide);
  stepsAside('xsrch', aside);
  showOverlay('xsrch');
  cover();
  write(text);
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
export const searchDone = (): void => box().blur();

/** Puts a text into the field, and shows what it finds. */
export function write(text: string): void {
  box().value = text;
  box().focus({ preventScroll: true });
  if (text) void run(call('xSearchRun'));
  else drawStart();
}

export const v343Clr = (): void => write('');

/** What the search shows before anything is typed; features put their rows above. */
export const startScreen = hookPoint('startScreen', startRows, ['ready-made plans', 'wishes']);

export function drawStart(): void {
  $('k13clr')!.hidden = true;
  const row = $('k26sg')!;
  row.hidden = true;
  drawRows(row, []);
  const results = $('xqRes')!;
  // What stands there with a text has nothing in common with it.
  if (SHOWN.text) results.replaceChildren();
  SHOWN.text = '';
  drawInTurns(results, startScreen().values(), {
    atOnce: Number.POSITIVE_INFINITY,
    inView: ROWS.inView,
    above: () => {},
  });
}

/** The text whose results are shown. */
export const SHOWN = { text: '' };

/** A row is about so high, px. */
const ROW = 60;

/** So many rows are in view. It is measured when the search opens: while typing that would cost a layout. */
export const ROWS = { inView: 0 };

/** The keyboard of a phone covers the lower half. */
const rowsInView = (): number => Math.ceil((xIsWide() ? innerHeight : innerHeight / 2) / ROW);

/** Forgets one of the things that were picked before, or all. */
export function v343RecDel(name?: string): void {
  forgetRecent(name);
  drawStart();
}
