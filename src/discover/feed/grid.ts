import './grid.css';
import { v31K } from '../../places/card/social';
import { V341_N } from '../../places/categories/category-names';
import { type CategoryKey, V45_ORD } from '../../places/categories/category-tabs';
import { qzfOn } from '../../places/feed/filter';
import { foldList } from '../../places/feed/folding';
import { nothingFits } from '../../places/feed/nothing-fits';
import { v30Filter } from '../../places/feed/tags';
import { V30 } from '../../places/state';
import type { FeedEntry } from '../../places/types';
import { fetchPictures, whenNear } from '../../shell/ahead';
import { wait } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, join, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { storedText } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { v31Soc } from '../comments/counts';
import { V40 } from '../state';
import { cardMarkup, tileMarkup } from './card';
import { ofCategory, visibleFeed } from './feed-screen';

/** The endless grid, and the rows of the best of each category before it. */

const view = storedText('qz30-view', 'grid2');
const smallGrid = (): boolean => view.get() === 'grid3';

/** What the grid shows, and how much of it is drawn. */
const shown = { list: [] as FeedEntry[], many: 0 };

/** The grid grows by so many cards when its end comes near, */
const BATCH = 48;
/** in parts, each painted as one when it comes near: often a little costs more than seldom a lot. */
const PART = 16;
/** So many are written at once; */
const SOME = 4;
/** between them the page is free for so long, ms. */
const PAUSE = 100;

/** Some tiles are two rows high, so that the eye never finds a line to rest on. */
const tall = (at: number): boolean => [2, 5].includes(at % 10);

const none = (): Html => {
  if (qzfOn()) return html`<div class="xt-empty">${nothingFits()}</div>`;
  const about = V30.q.trim() || V30.tag;
  const narrow = V40.dtab !== 'all' || V30.tag !== 'all';
  return html`<div class="xt-empty">${html`Nothing here yet`} ${
    narrow && html`<button class="dg-ask" ${tap('v40DTab', 'all')}>Look in everything</button>`
  } <button class="dg-ask" ${tap('xYavo', k29T('{1} in Zandrel', about), false, 'found', about)}>Ask Yavo</button></div>`;
};

/** The front shows while nothing was chosen or typed. */
const atFront = (): boolean => V40.dtab === 'all' && V30.tag === 'all' && !V30.q.trim() && !smallGrid();

let drawing = 0;

/** Draws the grid, piece by piece so that the page stays free; a newer call takes over. */
export const v30Grid = hookPoint('v30Grid', async (): Promise<void> => {
  const grid = $('v30G');
  if (!grid) return;
  const mine = ++drawing;
  watch();
  shown.list = v30Filter(visibleFeed());
  shown.many = 0;
  if (!shown.list.length) return draw(grid, none());
  draw(
    grid,
    html`<div id="v30F"></div><div id="v31Cards" data-cards class="${smallGrid() && 'dg small'}"></div><i id="v31More"></i>`,
  );
  if (atFront()) await drawFront(mine);
  if (mine !== drawing) return;
  await v31GridMore();
  const mark = $('v31More');
  if (mark && mine === drawing) end!.observe(mark);
});

/**
 * Draws the next cards. The first come into the page as they are written; later ones together, when somebody may be
 * scrolling and each change of the page costs a frame.
 */
async function v31GridMore(): Promise<void> {
  const mine = drawing;
  const from = shown.many;
  const next = shown.list.slice(from, from + BATCH);
  const small = smallGrid();
  shown.many += next.length;
  const area = $('v31Cards');
  // The screen has been drawn anew meanwhile.
  if (!area) return;
  const into = from ? document.createElement('div') : area;
  for (let at = 0; at < next.length; at += SOME) {
    const some = next.slice(at, at + SOME);
    if (small) insert(into, 'append', join(some.map((entry, i) => tileMarkup(entry, tall(from + at + i)))));
    else {
      if (at % PART === 0) insert(into, 'append', html`<div class="dg"></div>`);
      const part = into.lastElementChild!;
      insert(part, 'append', join(some.map(cardMarkup)));
      if (part.childElementCount === PART || at + SOME >= next.length) near!.observe(part);
    }
    await wait(from ? PAUSE : 0);
    if (mine !== drawing) return;
  }
  if (from) area.append(...into.children);
  if (!small) void v31Soc(next.map(v31K));
}

// ---- what comes near the screen ----

/** Pictures are asked for so far ahead of the screen, and the grid goes on so far, px. */
const AHEAD = 2000;
const FAR_AHEAD = 3000;
/** Of a row that is swiped sideways so many cards are seen at first. */
const SEEN = 3;
let near: IntersectionObserver | undefined;
let end: IntersectionObserver | undefined;

/** Cards that come near get their pictures, the end of the grid gets more cards. */
function watch(): void {
  near?.disconnect();
  end?.disconnect();
  const view = $('v-discover');
  near = whenNear(view, AHEAD, part => {
    // Laid out now, it only has to be painted when its turn comes.
    part.firstElementChild!.getBoundingClientRect();
    fetchPictures(part, part.matches('.dg-row') ? SEEN : PART);
  });
  end = whenNear(view, FAR_AHEAD, goOn);
}

async function goOn(mark: Element): Promise<void> {
  await v31GridMore();
  // The end may still be near: it is looked at anew.
  if (mark.isConnected && shown.many < shown.list.length) end!.observe(mark);
}

// ---- the best of each category ----

const OF_EACH = 8;

/** What can be seen and had comes first. */
const inviting = ({ imgs, price }: FeedEntry): number => (imgs.length ? 2 : 0) + (price ? 1 : 0);

const bestOf = (category: CategoryKey): FeedEntry[] =>
  foldList(ofCategory(category).toSorted((a, b) => inviting(b) - inviting(a) || b.s - a.s)).slice(0, OF_EACH);

const frontRow = (category: CategoryKey, entries: readonly FeedEntry[]): Html =>
  html`<section class="dg-row"><h3 class="dg-h">${label(V341_N[category]!)}<button ${tap('v40DTab', category)}>See all</button></h3><div class="hscroll">${entries.map(
    cardMarkup,
  )}</div></section>`;

async function drawFront(mine: number): Promise<void> {
  const front = $('v30F')!;
  const entries: FeedEntry[] = [];
  // Who swipes a row wants the rest of its pictures.
  front.addEventListener('scroll', ({ target }) => fetchPictures(target as Element), {
    capture: true,
    passive: true,
  });
  for (const category of V45_ORD) {
    const best = bestOf(category);
    entries.push(...best);
    if (best.length) near!.observe(insert(front, 'append', frontRow(category, best)));
    await wait(0);
    if (mine !== drawing) return;
  }
  if (entries.length) insert(front, 'append', html`<h3 class="dg-h">Everything</h3>`);
  void v31Soc(entries.map(v31K));
}
