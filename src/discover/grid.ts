import { v39Is } from '../places/belongs';
import { V45_ORD, V341_N } from '../places/categories';
import { feedNow } from '../places/feed';
import { isHidden, v31K } from '../places/social';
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
import { V40 } from './state';

/** The endless grid, and the rows of the best of each category before it. */

const view = storedText('qz30-view', 'grid2');
const smallGrid = (): boolean => view.get() === 'grid3';

/** What the grid shows, and how much of it is drawn. */
const shown = { list: [] as FeedEntry[], many: 0 };

const BATCH = 36;
const AHEAD = 600;

/** Some tiles are two rows high, so that the eye never finds a line to rest on. */
const tall = (at: number): boolean => [2, 5].includes(at % 10);

const none = (): Html => {
  const about = V30.q.trim() || V30.tag;
  return html`<div class="xt-empty">Nothing here yet <button class="dg-ask" ${tap('xYavo', `${about} in Zandrel`)}>Ask Yavo</button></div>`;
};

/** The front shows while nothing was chosen or typed. */
const atFront = (): boolean => V40.dtab === 'all' && V30.tag === 'all' && !V30.q.trim() && !smallGrid();

export const visibleFeed = (): FeedEntry[] => feedNow().filter(entry => !isHidden(entry));

export const v30Grid = hookPoint('v30Grid', (): void => {
  const grid = $('v30G');
  if (!grid) return;
  shown.list = v30Filter(visibleFeed());
  shown.many = 0;
  if (!shown.list.length) return draw(grid, none());
  const front = atFront() ? frontRows() : [];
  draw(
    grid,
    html`${front}${front.length > 0 && html`<h2 class="dg-h">Everything</h2>`}<div class="dg ${smallGrid() && 'small'}" id="v31Cards"></div><i id="v31More"></i>`,
  );
  v31GridMore();
  watchEnd();
}, ['tag chips']);

/** Draws the next cards. */
export function v31GridMore(): void {
  const area = $('v31Cards');
  const next = shown.list.slice(shown.many, shown.many + BATCH);
  if (!area || !next.length) return;
  const write = smallGrid() ? tileMarkup : cardMarkup;
  insert(area, 'append', join(next.map((entry, at) => write(entry, tall(shown.many + at)))));
  shown.many += next.length;
  if (!smallGrid()) void v31Soc(next.map(v31K));
}

let end: IntersectionObserver | undefined;

function watchEnd(): void {
  end?.disconnect();
  const mark = $('v31More')!;
  end = new IntersectionObserver(
    seen => {
      if (!seen.some(({ isIntersecting }) => isIntersecting)) return;
      v31GridMore();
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

const best = (category: string): FeedEntry[] =>
  visibleFeed()
    .filter(entry => v39Is(entry, category))
    .sort((a, b) => Number(b.imgs.length > 0) - Number(a.imgs.length > 0) || b.s - a.s)
    .slice(0, OF_EACH);

const frontRows = (): Html[] =>
  V45_ORD.flatMap(category => {
    const entries = best(category);
    if (!entries.length) return [];
    return html`<section class="dg-row"><h2 class="dg-h">${V341_N[category]}<button ${tap('v40DTab', category)}>See all</button></h2><div class="hscroll">${entries.map(
      entry => cardMarkup(entry),
    )}</div></section>`;
  });
