import { type CategoryKey, V45_ORD, V341_N } from '../places/categories';
import { v31K } from '../places/social';
import { v30Filter } from '../places/tags';
import type { FeedEntry } from '../places/types';
import { V30 } from '../places/v30';
import { hookPoint } from '../shell/hooks';
import { type Html, html, join } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { $, draw, insert } from '../shell/page';
import { storedText } from '../shell/stored';
import { cardMarkup, tileMarkup } from './card';
import { v31Soc } from './counts';
import { ofCategory, visibleFeed } from './feed-screen';
import { V40 } from './state';

/** The endless grid, and the rows of the best of each category before it. */

const view = storedText('qz30-view', 'grid2');
const smallGrid = (): boolean => view.get() === 'grid3';

/** What the grid shows, and how much of it is drawn. */
const shown = { list: [] as FeedEntry[], many: 0 };

/** Cards are drawn so many at a time, and a part of them in each turn. */
const BATCH = 36;
const TURN = 12;
const AHEAD = 600;

/** Some tiles are two rows high, so that the eye never finds a line to rest on. */
const tall = (at: number): boolean => [2, 5].includes(at % 10);

const none = (): Html => {
  const about = V30.q.trim() || V30.tag;
  return html`<div class="xt-empty">Nothing here yet <button class="dg-ask" ${tap('xYavo', `${about} in Zandrel`)}>Ask Yavo</button></div>`;
};

/** The front shows while nothing was chosen or typed. */
const atFront = (): boolean => V40.dtab === 'all' && V30.tag === 'all' && !V30.q.trim() && !smallGrid();

const breath = (): Promise<void> => new Promise(done => setTimeout(done));

let drawing = 0;

/** Draws the grid, piece by piece so that the page stays free; a newer call takes over. */
export const v30Grid = hookPoint('v30Grid', async (): Promise<void> => {
  const grid = $('v30G');
  if (!grid) return;
  const mine = ++drawing;
  end?.disconnect();
  shown.list = v30Filter(visibleFeed());
  shown.many = 0;
  if (!shown.list.length) return draw(grid, none());
  draw(
    grid,
    html`<div id="v30F"></div><div class="dg ${smallGrid() && 'small'}" id="v31Cards"></div><i id="v31More"></i>`,
  );
  for (const category of atFront() ? V45_ORD : []) {
    frontRow(category);
    await breath();
    if (mine !== drawing) return;
  }
  if ($('v30F')?.childElementCount) insert($('v30F')!, 'append', html`<h2 class="dg-h">Everything</h2>`);
  await v31GridMore();
  if (mine === drawing) watchEnd();
}, ['tag chips']);

/** Draws the next cards. */
export async function v31GridMore(): Promise<void> {
  const mine = drawing;
  const last = Math.min(shown.list.length, shown.many + BATCH);
  const write = smallGrid() ? tileMarkup : cardMarkup;
  while (shown.many < last && mine === drawing) {
    const from = shown.many;
    const next = shown.list.slice(from, Math.min(last, from + TURN));
    const area = $('v31Cards');
    if (!area) return;
    shown.many += next.length;
    insert(area, 'append', join(next.map((entry, at) => write(entry, tall(from + at)))));
    if (!smallGrid()) void v31Soc(next.map(v31K));
    await breath();
  }
}

let end: IntersectionObserver | undefined;

function watchEnd(): void {
  end?.disconnect();
  const mark = $('v31More')!;
  end = new IntersectionObserver(
    async seen => {
      if (!seen.some(({ isIntersecting }) => isIntersecting)) return;
      await v31GridMore();
      // The mark may still be near: it is looked at anew.
      end!.unobserve(mark);
      if (shown.many < shown.list.length) end!.observe(mark);
    },
    { root: $('v-discover'), rootMargin: `${AHEAD}px` },
  );
  end.observe(mark);
}

// ---- the best of each category ----

const OF_EACH = 8;

const byPictureThenScore = (a: FeedEntry, b: FeedEntry): number =>
  Number(b.imgs.length > 0) - Number(a.imgs.length > 0) || b.s - a.s;

function frontRow(category: CategoryKey): void {
  const entries = ofCategory(category).toSorted(byPictureThenScore).slice(0, OF_EACH);
  const rows = $('v30F');
  if (!entries.length || !rows) return;
  insert(
    rows,
    'append',
    html`<section class="dg-row"><h2 class="dg-h">${V341_N[category]}<button ${tap('v40DTab', category)}>See all</button></h2><div class="hscroll">${entries.map(
      entry => cardMarkup(entry),
    )}</div></section>`,
  );
}
