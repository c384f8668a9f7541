import './home.css';
import { type CategoryKey, tabStore, V39, V45_ORD } from '../../places/categories/category-tabs';
import { nothingFits } from '../../places/feed/nothing-fits';
import { type Block, putAfter, xsH, xsPos, xsSnap } from '../../shell/explore/explore-sheet';
import { type SheetPosition, XS } from '../../shell/explore/explore-state';
import { hookPoint, loadWhole } from '../../shell/hooks';
import { laidOut } from '../../shell/laid-out';
import { untilItComes } from '../../shell/line';
import { html } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { $, draw, insert } from '../../shell/page';
import { whenIdle } from '../../shell/storage/offline';
import { V45 } from '../state';
import { quickTiles, v45Ask } from './ask';
import { tabBar } from './tabs';

/** The home feed of the explore sheet: a bar that stays on top, and under it the sections of the town. */

/** The sections are written once and put back whenever the sheet is drawn again. */
let home: HTMLElement | undefined;

const bar = (): HTMLElement | null => document.querySelector('#v39 .v45-stick');

export function withHomeFeed(blocks: Block[]): Block[] | undefined {
  if (XS.mode !== 'home') return;
  const markup = html`<div id="v39"><div class="v45-stick"></div></div>`;
  return putAfter(blocks, 'head', { name: 'home feed', markup, stays: true });
}

/** What the bar shows. To move the sections would lay out all of them anew, so it alone is drawn when that changes. */
let barNow = '';

function drawBar(stick: HTMLElement): void {
  // Each category has its question and its quick tiles; the bar shows those of one.
  const markup = html`${V45_ORD.map(v45Ask)}${tabBar()}${V45_ORD.map(quickTiles)}`;
  if (stick.firstChild && barNow === markup.text) return;
  barNow = markup.text;
  draw(stick, markup);
  // What was just drawn is measured later.
  whenIdle(() => {
    const chosen = stick.querySelector<HTMLElement>('[aria-selected="true"]');
    if (chosen) slideTo(chosen, outOfView(chosen));
  });
}

/** After the sheet was drawn: its sections come back as they were. */
export function keepSections(): void {
  const block = $('v39');
  if (!block) return;
  drawBar(bar()!);
  home ??= insert(
    block,
    'append',
    html`<div class="v45-all"><section id="k37me"></section><section class="v45-sec" id="v45-now"></section><section class="v45-sec v45-few" id="v45-col"></section><section class="v45-sec v45-few" id="v45-top"></section>${V45_ORD.map(
      key => html`<section class="v45-sec" id="v45-${key}" data-k="${key}"></section>`,
    )}<div class="xt-empty" id="v45none" hidden></div></div>`,
  );
  if (home.parentElement !== block) block.append(home);
  draw($('v45none'), nothingFits());
  V45.on = '';
  v45Set(V39.tab);
  void laidOut().then(keepBarWhole);
  refresh();
}

/** A line over the bar came or went: the resting sheet still shows the bar whole. */
function keepBarWhole(): void {
  const rests = XS.y > 0 && XS.state === 'peek' && !XS.dragging;
  if (rests && xsH() > 0 && Math.abs(xsPos('peek') - XS.y) > 2) xsSnap('peek');
}

// ---- drawing the sections, when the page has time ----

const SOON = 60;
let waiting: ReturnType<typeof setTimeout> | undefined;

/** The map comes first: the sections wait until the first screen stands, or somebody opens the sheet. */
let begun = false;

export function beginSections(): void {
  if (begun) return;
  begun = true;
  refresh();
}

let sections: Promise<typeof import('./sections')> | undefined;

/** Draws the sections anew where something has changed. */
export function refresh(): void {
  if (!begun) return;
  clearTimeout(waiting);
  waiting = setTimeout(async () => {
    if (!home?.isConnected) return;
    sections ??= untilItComes(() => import('./sections'));
    const { drawSections } = await loadWhole(() => sections!);
    await drawSections(home);
    sectionsDrawn();
  }, SOON);
}

/** Called when new cards stand in the sheet. */
export const sectionsDrawn = hookPoint('sectionsDrawn', (): void => {}, [
  'now strip',
  'around me',
  'like counts',
  'pictures',
  'card films',
]);

// ---- the bar follows the section in view ----

/** Storing takes a moment that a page that scrolls does not have, ms. */
const STORED_AFTER = 2000;
let storing: ReturnType<typeof setTimeout> | undefined;

/** Shows a category in the bar: its tab, its question, its quick tiles. */
export function v45Set(category: CategoryKey): void {
  if (V45.on === category) return;
  const anew = !V45.on;
  V45.on = category;
  V39.tab = category;
  clearTimeout(storing);
  storing = setTimeout(() => tabStore.set(V39.tab), STORED_AFTER);
  const stick = bar();
  const tab = stick?.querySelector<HTMLElement>(`[role="tab"][data-k="${category}"]`);
  if (!stick || !tab) return;
  // What is read comes before what is written.
  const aside = anew ? undefined : outOfView(tab);
  // To slide something that has just changed would lay out the whole sheet at once.
  slideTo(tab, aside);
  stick.querySelector('[aria-selected="true"]')?.setAttribute('aria-selected', 'false');
  tab.setAttribute('aria-selected', 'true');
  for (const part of stick.querySelectorAll<HTMLElement>('[data-for]'))
    part.hidden = part.dataset.for !== category;
}

const rowOf = (button: HTMLElement): HTMLElement => button.closest<HTMLElement>('.hscroll')!;

function slideTo(tab: HTMLElement, left?: number): void {
  if (left !== undefined) rowOf(tab).scrollTo({ left, behavior: 'smooth' });
}

/** Where its row has to be scrolled to, so that a button stands in the middle; nothing when it shows whole. */
export function outOfView(button: HTMLElement): number | undefined {
  const row = rowOf(button);
  const left = button.offsetLeft - row.offsetLeft;
  const before = left - row.scrollLeft;
  const behind = row.clientWidth - before - button.offsetWidth;
  // The last button of the bar lies over its end.
  const covered = row.querySelector<HTMLElement>('.k28mb')?.offsetWidth ?? 0;
  return Math.min(before, behind) >= covered ? undefined : left - (before + behind) / 2;
}

/** What scrolls: beside the map the whole panel, else its body. */
const scroller = (): HTMLElement => $(xIsWide() ? 'xs' : 'xsBody')!;

/** The line that a section has to reach lies so far under the bar. */
const UNDER_BAR = 24;

let watched: IntersectionObserver | undefined;

/** Watches which section lies at the line under the bar. */
export function watchSections(): void {
  watched?.disconnect();
  const stick = bar();
  if (!home || !stick) return;
  const root = scroller();
  const line = stick.offsetHeight + UNDER_BAR;
  const rest = Math.max(0, root.clientHeight - line - 1);
  watched = new IntersectionObserver(
    seen => {
      const here = seen.find(({ isIntersecting }) => isIntersecting)?.target as HTMLElement | undefined;
      if (here && XS.state === 'full') v45Set(here.dataset.k as CategoryKey);
    },
    { root, rootMargin: `-${line}px 0px -${rest}px 0px` },
  );
  for (const section of home.querySelectorAll('.v45-sec[data-k]')) watched.observe(section);
}

// ---- how much of the sheet shows at rest ----

/** So much of the first cards, px. */
const CARDS = 88;

/** At rest the sheet shows the bar whole and the top of the first cards, where the map keeps enough room. */
export function peekAtBar(y: number, position: SheetPosition): number {
  // The filter over the map can be seen and reset while the sheet is open.
  if (position === 'full') return y + ($('qzfTop')?.offsetHeight ?? 0);
  const stick = position === 'peek' && XS.mode === 'home' ? bar() : null;
  const body = $('xsBody');
  if (!stick || !body) return y;
  const shown = body.offsetTop + $('v39')!.offsetTop + stick.offsetHeight + CARDS;
  return xsH() - Math.min(shown, 0.468 * xsH());
}
