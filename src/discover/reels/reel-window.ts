import { V31 } from '../../places/card/social';
import { V331, v331Boats } from '../../places/catalogue/boat-facts';
import { hookPoint } from '../../shell/hooks';
import { html, label } from '../../shell/markup';
import { clear, draw, say } from '../../shell/page';
import { QZVid } from '../../shell/storage/light-copies';
import { loadCounts, v31Paint, v31View } from '../comments/counts';
import { v336Geo, v336Media } from '../feed/slides';
import { rest } from '../feed/wide-picture';
import { V36 } from '../state';
import type { ReelEntry } from '../types';
import { v36Path, v336Tip } from './reel-bar';
import { v36CatName } from './reel-kinds';
import { crew, v336Page } from './reel-page';
import { entryOf, pageAt, pages, placeOf, shownPage, v36Open } from './reel-pages';
import { filmIn, letGo, paintViews, play, slideKey, stop, v336Show } from './reel-play';

/** Moves through the reels. Only the one in view and its neighbours are drawn. */

/** Places of the list whose pages hold their markup. */
const drawn = new Set<number>();

/** Lets go of everything that a page holds. */
function empty(k: number): void {
  drawn.delete(k);
  const page = pageAt(k);
  if (!page) return;
  for (const film of page.querySelectorAll('video')) letGo(film);
  clear(page);
  page.removeAttribute('data-i');
  page.className = 'v30-media';
  page.inert = true;
}

export function emptyAll(): void {
  rest();
  for (const k of drawn) empty(k);
  clear(pages());
}

function drawPage(k: number): void {
  const page = pageAt(k);
  if (!page || drawn.has(k)) return;
  drawn.add(k);
  page.inert = k !== V36.cur;
  draw(page, v336Page(entryOf(page)));
  v336Show(page, 0);
}

const inView = (): number => {
  const { scrollTop, clientHeight } = pages();
  return Math.min(V36.flat.length - 1, Math.round(scrollTop / (clientHeight || 1)));
};

/** Turns to the reel that has come into view. */
function v36Fill(): void {
  if (!v36Open()) return;
  const k = inView();
  const before = V36.cur;
  const page = pageAt(k);
  if (k === before || !page) return;
  V36.cur = k;
  const { title } = V36.flat[k]!;
  pages().ariaLabel = title;
  if (before >= 0) say(html`${title}`);
  const left = pageAt(before);
  if (left) left.inert = true;
  left?.classList.remove('now', 'open');
  page.inert = false;
  page.classList.add('now');
  if (!drawn.has(k)) drawPage(k);
  // The rest goes on while the finger lifts, each in a turn of its own.
  for (const work of [arrive, leave, () => drawNear(k + 1), () => drawNear(k - 1)])
    setTimeout(() => v36Open() && work(before));
}

function arrive(before: number): void {
  const page = shownPage();
  if (!page) return;
  play(page);
  v31View(slideKey(page));
  v36Path();
  const category = V36.flat[before] && v36CatName(V36.flat[before].c);
  const now = v36CatName(V36.flat[V36.cur]!.c);
  if (category && category !== now) v336Tip(html`Now in ${label(now)}`);
}

function leave(k: number): void {
  if (drawn.has(k) && k !== V36.cur) stop(pageAt(k)!);
}

function drawNear(k: number): void {
  if (Math.abs(k - V36.cur) > 1) return;
  for (const old of drawn) if (Math.abs(old - V36.cur) > 1) empty(old);
  drawPage(k);
}

// ---- what waits until the person stays ----

/** Called for each reel at which somebody stays. */
export const reelSeen = hookPoint('reelSeen', (_entry: ReelEntry): void => {}, [
  'usage count',
  'captions',
  'cart and kitchens',
]);

function settled(): void {
  v36Fill();
  const page = shownPage();
  if (!page) return;
  const k = V36.cur;
  const film = filmIn(page);
  if (film && film.readyState < film.HAVE_ENOUGH_DATA)
    film.addEventListener('canplaythrough', () => readAhead(k), { once: true });
  else readAhead(k);
  void learnNear();
  reelSeen(entryOf(page));
}

const saving = (): boolean =>
  (navigator as { connection?: { saveData?: boolean } }).connection?.saveData === true;

/** Fetch the first pictures of the reels that have no page yet. */
const ahead = [new Image(), new Image()];

/** When a reel has all that it needs, the line is free for the film of the next one and the pictures after it. */
function readAhead(k: number): void {
  if (k !== V36.cur || saving()) return;
  const film = pageAt(k + 1)?.querySelector<HTMLVideoElement>('[data-i="0"] video');
  if (film && !film.src) {
    film.preload = 'auto';
    film.src = QZVid(film.dataset.src!);
  }
  for (const [at, picture] of ahead.entries()) {
    const entry = V36.flat[k + 2 + at];
    const [first] = entry ? v336Media(entry) : [];
    if (first) picture.src = first.u ?? first.p ?? '';
  }
}

const KEYS_OF_A_PAGE = 12;

/** What the server knows of the reels near by: their counts, and the boats and captains of trips. */
async function learnNear(): Promise<void> {
  const keys = [...drawn].flatMap(k =>
    v336Media(V36.flat[k]!)
      .slice(0, KEYS_OF_A_PAGE)
      .flatMap(({ k: key }) => key ?? []),
  );
  if (!keys.every(key => V31.soc[key])) void loadCounts(keys).then(paintCounts);
  if (V331.bAt) return;
  await v331Boats();
  for (const k of drawn) {
    const page = pageAt(k)!;
    draw(page.querySelector('.k9crew'), crew(v336Geo(entryOf(page)).item));
  }
}

function paintCounts(): void {
  for (const k of drawn) {
    const page = pageAt(k)!;
    v31Paint(slideKey(page));
    paintViews(page);
  }
}

// ---- moving ----

export function v336Roll(k: number, instant = false): void {
  if (k < 0) return;
  if (k >= V36.flat.length) return v336Tip(html`That is everything. Tap Categories to start again.`);
  pages().scrollTo({ top: k * pages().clientHeight, behavior: instant ? 'instant' : 'smooth' });
  if (!instant) return;
  v36Fill();
  scrolled();
}

/** Steps through the slides of a page, and past their ends to the next thing. */
export function step(page: HTMLElement, by: -1 | 1): void {
  const at = Number(page.dataset.i) + by;
  const many = page.querySelectorAll('.k6s').length;
  if (at < 0 || at >= many) v336Roll(placeOf(page) + by);
  else v336Show(page, at);
}

export const v336Step = (arrow: HTMLElement, by: -1 | 1): void =>
  step(arrow.closest<HTMLElement>('.v30-media')!, by);

const SETTLED = 70;
let arriving: ReturnType<typeof setTimeout> | undefined;

let looking = false;

/** Looks where the list is when the frame has been drawn: within it, asking would lay the page out once more. */
export function scrolled(): void {
  clearTimeout(arriving);
  arriving = setTimeout(settled, SETTLED);
  if (looking) return;
  looking = true;
  setTimeout(() => {
    looking = false;
    v36Fill();
  });
}
