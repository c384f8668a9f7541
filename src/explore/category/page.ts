import './page.css';
import { setGridLook } from '../../places/card/grid-look';
import { V341_N } from '../../places/categories/category-names';
import { type CategoryKey, tabOf, V39 } from '../../places/categories/category-tabs';
import { endLooks, syncHistory } from '../../shell/back/history';
import { returning } from '../../shell/back/returning';
import { type Html, html, label } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { k27TopBtn } from '../../shell/parts/back-to-top';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { enter } from '../../shell/views/tab-keys';
import { openFromHere } from '../../shell/views/view-stack';
import { go, screen } from '../../shell/views/views';
import { fillRows } from '../card/card-row';
import { v341Prof } from '../for-you/taste';
import { v341Draw } from './draw';
import { k24Has } from './page-entries';
import { inGrid, V341, V349, type Visit } from './state';
import { intoView } from './top-bar';

export { drawTop } from './top-bar';

/** The page of a category: one page for all of them, which shows one at a time. */

/** While another category is swiped in there are two: the later one is drawn. */
export const page = (): HTMLElement | null => document.querySelector('#v-k11h > .k11page:last-child');
const body = (): HTMLElement | null => page()?.querySelector<HTMLElement>('.k11body') ?? null;

export const newPage = (): Html =>
  html`<div class="k11page"><div class="k11over"><nav class="k11path" aria-label="${label('Where you are|page')}"></nav><div class="k11kinds hscroll chip-row"></div></div><div class="k11body pad"></div></div>`;

/** Makes the page the first time. */
function pageView(): HTMLElement {
  const known = $('v-k11h');
  if (known) return known;
  const view = insert(
    $('views')!,
    'append',
    html`<section class="view" id="v-k11h"><header id="k11top"></header>${newPage()}</section>`,
  );
  fillRows(view);
  k27TopBtn(view.querySelector<HTMLElement>('.k11body'));
  screen('k11h', () => drawPage());
  return view;
}

// ---- drawing ----

/** So many blocks fill any screen. */
const FIRST = 6;
let opening = false;

export function drawPage(first = opening): void {
  v341Draw(page()!, first ? FIRST : undefined);
  watchGroups();
}

/** Something that the page shows has changed. */
export function v341Refresh(): void {
  if (S.tab === 'k11h') drawPage();
}

let watched: IntersectionObserver | undefined;

/** The kinds stand over the lists with a group chosen, and once the groups themselves have been scrolled away. */
function watchGroups(): void {
  const kinds = page()!.querySelector('.k11kinds')!;
  const groups = body()!.querySelector('[data-block="groups"]');
  const show = (on: boolean): void => {
    kinds.classList.toggle('on', on);
    kinds.toggleAttribute('inert', !on);
  };
  watched?.disconnect();
  kinds.classList.toggle('fix', V341.sub !== '');
  show(V341.sub !== '');
  if (V341.sub || !groups) return;
  watched = new IntersectionObserver(
    ([seen]) => show(!seen!.isIntersecting && seen!.boundingClientRect.top < seen!.rootBounds!.top),
    { root: body() },
  );
  watched.observe(groups);
}

// ---- opening ----

const KEEP = 12;

/** Another category is opened out of a page: back leads here again. */
function noteVisit(next: string): void {
  if (S.tab !== 'k11h') V349.hist = [];
  else if (next !== V341.k) keepVisit(visit());
  else return;
  V341.taste = v341Prof();
}

export const visit = (): Visit => {
  const { k, sub, area, taste } = V341;
  return { k, sub, area, taste, y: body()!.scrollTop };
};

export const keepVisit = (left: Visit): void => {
  V349.hist = [...V349.hist, left].slice(-KEEP);
};

/** The button that was pressed may be gone. */
function keepKeyboard(): void {
  const view = $('v-k11h')!;
  if (!view.contains(document.activeElement)) enter(view);
}

/** Shows the page for what `V341` says, at a scroll offset. */
function show(y: number): void {
  if (tabOf(V341.k)) V39.tab = V341.k as CategoryKey;
  if (isOpen('sheet')) closeSheet();
  pageView();
  opening = y === 0;
  go('k11h');
  opening = false;
  settle(y);
}

/** All that asks where things stand comes after all that draws. */
export function settle(y?: number): void {
  if (y !== undefined) body()!.scrollTop = y;
  for (const row of ['#k11top', '.k11kinds'])
    intoView(document.querySelector(`${row} :is([aria-current], [aria-pressed="true"])`));
  keepKeyboard();
  syncHistory();
}

/** Opens the page of a category, at one of its groups if that is given. */
export function v341Home(category: string, group?: string): void {
  const k = V341_N[category] ? category : 'stay';
  noteVisit(k);
  Object.assign(V341, {
    k,
    sub: group && k24Has(k, group) ? group : '',
    area: k === V341.k ? V341.area : '',
    q: '',
  });
  if (S.tab === 'k11h') show(0);
  else openFromHere(() => show(0));
}

/** Shows the page again as it was left. */
export const v341Again = (): void => show(body()?.scrollTop ?? 0);

/** How far down each group was left, px. */
const left = new Map<string, number>();
const group = (sub: string): string => `${V341.k}|${sub}`;

/** Chooses a group and an area; empty for all. */
export function chooseGroup(sub: string, area: string): void {
  left.set(group(V341.sub), body()!.scrollTop);
  // What was wanted on a day is the last group, not this one.
  if (V341.sub && sub !== V341.sub) endLooks(1 + Number(V341.area !== ''));
  const back = returning.on ? (left.get(group(sub)) ?? 0) : 0;
  const y = sub === V341.sub ? undefined : back;
  Object.assign(V341, { sub, area });
  drawPage();
  settle(y);
}

/** Back to the category that was looked at before. */
export function lastVisit(): void {
  const { y, ...visit } = V349.hist.pop()!;
  Object.assign(V341, visit, { q: '' });
  show(y);
}

/** Cards in rows, or in a grid. */
export function toggleGrid(): void {
  setGridLook(!inGrid());
  drawPage();
}

/** Scrolls to a block of the page. */
export function v349Jump(name: string): void {
  body()!.querySelector(`[data-block="${name}"]`)?.scrollIntoView({ behavior: 'smooth' });
}
