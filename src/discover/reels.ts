/*
 * Plays the entries of V36.flat as a column of pages, one article for each entry. openAt makes the
 * articles and rolls to one of them; from then on each scroll event runs v36Fill, which draws and
 * empties pages, and settled follows with the slower work once scrolling has paused. v336Show
 * changes the slide of a page and with it the media, the like button and the counts. V36.cur holds
 * the index of the page in view, or -1 after closing, and drawn holds the indexes whose pages have
 * markup; both must be kept in step with the document.
 */
import { V31, v31K, v31N } from '../places/social';
import type { FeedEntry } from '../places/types';
import { syncHistory } from '../shell/history';
import { hookPoint } from '../shell/hooks';
import { ki } from '../shell/icons';
import { type Html, html, join } from '../shell/markup';
import { k22Calm } from '../shell/motion';
import { drawNav } from '../shell/nav';
import { call, self, setActions, tap } from '../shell/operations-table';
import { hideOverlay, overlayOpen, showOverlay } from '../shell/overlays';
import { $, clear, draw, insert } from '../shell/page';
import { S } from '../shell/state';
import { storedJson, storedText } from '../shell/stored';
import { toast } from '../shell/toast';
import { shownView } from '../shell/views';
import { loadCounts, v31Paint, v31View } from './counts';
import { v36Seen } from './news';
import { hidePanel } from './panel';
import { groupAt, v36Build, v36Find } from './reel-groups';
import { V36_DEF, v36CatName } from './reel-kinds';
import { entryText, slideText, v336Page } from './reel-page';
import { v336Media } from './slides';
import { V36, V336 } from './state';
import type { ReelEntry } from './types';

/** Reels: one thing a screen, one flick each. Only the one in view and its neighbours are drawn. */

const lastSeen = storedJson<Pick<FeedEntry, 't' | 'id'> | null>('qz36-at', null);
const hinted = storedText('qz336-hint');

export const v36Open = (): boolean => overlayOpen('v30R');

/**
 * Needs the frame that openAt inserts, so other callers check v36Open first or run from inside the
 * reels.
 */
const pages = (): HTMLElement => $('v30RP')!;
/**
 * The place among the children equals the index in V36.flat, because openAt draws one article for
 * each entry in order. An index outside the list gives undefined.
 */
const pageAt = (k: number): HTMLElement | undefined => pages().children[k] as HTMLElement | undefined;
export const shownPage = (): HTMLElement | undefined => (v36Open() ? pageAt(V36.cur) : undefined);
/**
 * Relies on data-k, which openAt writes from entry.k, being the index of the entry in V36.flat.
 */
export const entryOf = (page: HTMLElement): ReelEntry => V36.flat[Number(page.dataset.k)]!;

// ---- opening ----

const frame = (): Html =>
  html`<section id="v30R" role="dialog" aria-modal="true" aria-label="Reels"><header class="rl-h"><button aria-label="Back" ${tap('qzBack')}>${ki(
    'back',
  )}</button><div id="krPath"></div><button aria-label="Back to categories" ${tap('v36Pick', 0)}>${ki(
    'grid',
  )}<i id="krFn" hidden></i></button><button id="krSnd" aria-label="Sound" ${tap('v36Mute')}></button></header><div id="v30RP" tabindex="-1"></div><button id="krHint" hidden ${tap(
    'v36HintGo',
  )}></button><p id="k6x" role="status"></p></section>`;

/** The main screen under the reels. */
let from = 'ramani';

/** Opens the reels at a place of the list; false when there is nothing to play. */
export function openAt(k: number): boolean {
  if (!V36.flat.length) {
    toast(html`Nothing to show here yet`);
    return false;
  }
  // The frame stays in the document after closing, so the listeners are added once and not at each
  // opening.
  if (!$('v30R')) {
    insert($('frame')!, 'append', frame());
    listenToReels(pages());
  }
  // With -1 the next v36Fill takes even the same index for a new page. The set is cleared too,
  // since the draw below replaces all articles with empty ones.
  V36.cur = -1;
  drawn.clear();
  draw(pages(), join(V36.flat.map(entry => html`<article class="v30-media" data-k="${entry.k}"></article>`)));
  paintSound();
  // When the reels are open already and just get another list, the tab to return to must not be
  // overwritten with 'reels'.
  if (!v36Open()) {
    from = S.tab;
    S.tab = 'reels';
    showOverlay('v30R');
    drawNav();
    $('views')!.inert = true;
  }
  // The index is held within the list: with 5 entries 9 becomes 4, and the -1 of a thing not found
  // becomes 0. The overlay has to be shown before this, because settled does nothing while it is
  // closed.
  v336Roll(Math.min(Math.max(0, k), V36.flat.length - 1), true);
  pages().focus({ preventScroll: true });
  showHint();
  v36Seen('discover');
  return true;
}

/** Opens the reels at an entry of a group. */
export function v36Reels(group = 0, at = 0): boolean {
  const groups = v36Build();
  const chosen = groups[Math.min(Math.max(0, group), groups.length - 1)];
  // The group's start plus the place within it: a group that starts at 10 with 4 entries, asked
  // for place 7, opens 10 + 3 = 13. Without any group this is 0, and openAt reports the empty
  // list.
  return openAt((chosen?.first ?? 0) + Math.min(Math.max(0, at), (chosen?.entries.length ?? 1) - 1));
}

/** Opens the reels where they were left. */
export function v31ReelsTab(): void {
  v36Build();
  const last = lastSeen.get();
  // A thing that has left the list is not found, and openAt then begins at the first page.
  openAt(last ? v36Find(last) : 0);
}

/** Opens the reels at a thing; false when it has none. */
export function openEntry(entry: Pick<FeedEntry, 't' | 'id'>): boolean {
  v36Build();
  const k = v36Find(entry);
  return k >= 0 && openAt(k);
}

export const v30RClose = hookPoint('v30RClose', (): void => {
  if (!v36Open()) return;
  // The place is stored before the index is reset below, or there would be no entry to remember.
  const entry = V36.flat[V36.cur];
  if (entry) lastSeen.set({ t: entry.t, id: entry.id });
  hidePanel('krPick');
  // empty removes the index from the set during the loop, which a Set allows.
  for (const k of drawn) empty(k);
  clear(pages());
  V36.cur = -1;
  // If the tab was 'reels' before opening, the view on screen decides: the id "v-discover" without
  // its first two letters gives "discover".
  S.tab = from === 'reels' ? (shownView()?.id.slice(2) ?? 'ramani') : from;
  $('views')!.inert = false;
  hideOverlay('v30R');
  drawNav();
}, ['reel bar']);

// ---- the pages ----

/** Places of the list whose pages hold their markup. */
const drawn = new Set<number>();

/** Lets go of everything that a page holds. */
function empty(k: number): void {
  // Films are released and animations ended while their elements are still in the page; after
  // clear they could not be found.
  const page = pageAt(k);
  drawn.delete(k);
  if (!page) return;
  for (const film of page.querySelectorAll('video')) letGo(film);
  for (const picture of page.querySelectorAll('img')) rest(picture);
  clear(page);
  page.removeAttribute('data-i');
  page.classList.remove('open', 'now');
}

/**
 * Pausing alone keeps the media loaded. Without src, load() makes the browser drop what it holds.
 */
function letGo(film: HTMLVideoElement): void {
  film.pause();
  film.removeAttribute('src');
  film.load();
}

/**
 * Does nothing for a page that is drawn already or lies outside the list, so callers may pass any
 * neighbour. A new page stays inert until v36Fill makes it the current one.
 */
function drawPage(k: number): void {
  const page = pageAt(k);
  if (!page || drawn.has(k)) return;
  drawn.add(k);
  page.inert = true;
  draw(page, v336Page(V36.flat[k]!));
  v336Show(page, 0);
}

/**
 * Rounding turns the page at the halfway point: with pages 800 high, a scrollTop of 1300 gives 1.6
 * and so page 2. A height of 0 is replaced by 1 to avoid a division by zero.
 */
const inView = (): number => {
  const { scrollTop, clientHeight } = pages();
  return Math.min(V36.flat.length - 1, Math.round(scrollTop / (clientHeight || 1)));
};

/** Draws the page in view and its neighbours, and empties the others. */
export function v36Fill(): void {
  if (!v36Open()) return;
  const k = inView();
  // Scrolling within the same page ends here, which keeps the many scroll events cheap.
  if (k === V36.cur) return;
  const before = V36.cur;
  // Set before any drawing, because v336Show compares data-k with it to decide whether a film may
  // play.
  V36.cur = k;
  for (const old of drawn) if (Math.abs(old - k) > 1) empty(old);
  for (const near of [k, k + 1, k - 1]) drawPage(near);
  const left = pageAt(before);
  // After a jump of more than one page the old page was emptied above and has nothing left to
  // reset.
  if (left && drawn.has(before)) {
    left.inert = true;
    left.classList.remove('now', 'open');
    // A page that was left starts at its first slide when somebody comes back.
    if (left.dataset.i !== '0') v336Show(left, 0);
    for (const film of left.querySelectorAll('video')) film.pause();
    for (const picture of left.querySelectorAll('img')) rest(picture);
  }
  const page = pageAt(k)!;
  page.inert = false;
  page.classList.add('now');
  // The page was drawn as a neighbour, with its film at rest; showing the slide again as the
  // current one starts it and loads the slides beside it.
  v336Show(page, Number(page.dataset.i ?? 0));
  // On opening, the index before is -1, so there is no category and no tip.
  const category = V36.flat[before] && v36CatName(V36.flat[before].c);
  const now = v36CatName(V36.flat[k]!.c);
  if (category && category !== now) v336Tip(`Now in ${now}`);
}

/** What waits until the person has arrived. */
function settled(): void {
  // The timer may run out after the reels were closed.
  if (!v36Open()) return;
  v36Fill();
  const k = V36.cur;
  v36Path(k);
  readAhead(k + 1);
  countPages([k - 1, k, k + 1]);
  reelSeen(V36.flat[k]!);
}

/** Called for each reel at which somebody stays. */
export const reelSeen = hookPoint('reelSeen', (_entry: ReelEntry): void => {}, ['usage count', 'captions']);

const saving = (): boolean =>
  (navigator as { connection?: { saveData?: boolean } }).connection?.saveData === true;

/** The first film of the next page is there before the flick. */
function readAhead(k: number): void {
  const film = pageAt(k)?.querySelector<HTMLVideoElement>('[data-i="0"] video');
  // A film that already has its source is not loaded twice, and nothing is read ahead when the
  // browser asks to save data.
  if (!film || film.src || saving()) return;
  film.preload = 'auto';
  film.src = film.dataset.src!;
}

const KEYS_OF_A_PAGE = 12;

async function countPages(near: number[]): Promise<void> {
  // Also drops indexes before the first and after the last page, since these are never in drawn.
  const shown = near.flatMap(k => (drawn.has(k) ? [k] : []));
  const keysOf = (k: number): string[] =>
    v336Media(V36.flat[k]!)
      .slice(0, KEYS_OF_A_PAGE)
      .flatMap(({ k: key }) => key ?? []);
  const keys = shown.flatMap(keysOf);
  // Asks the server when at least one key has no counts yet; an empty list of keys passes as
  // complete.
  if (keys.every(key => V31.soc[key])) return;
  await loadCounts(keys);
  for (const k of shown) {
    // Looked up again after the wait: the page may have been emptied, and its slide may have
    // changed, which is why the key is read afresh too.
    const page = drawn.has(k) ? pageAt(k) : undefined;
    if (!page) continue;
    const key = slideKey(page);
    v31Paint(key);
    paintViews(page, key);
  }
}

// ---- the slides of a page ----

/** The likes of a page are those of the slide that it shows. */
export const slideKey = (page: HTMLElement): string => {
  const entry = entryOf(page);
  // The key of the thing itself stands in when the slide is missing or has no key.
  return v336Media(entry)[Number(page.dataset.i)]?.k ?? v31K(entry);
};

/** Shows one slide of a page. */
export function v336Show(page: HTMLElement, at: number): void {
  const entry = entryOf(page);
  const now = Number(page.dataset.k) === V36.cur;
  // Must come before slideKey below, which reads the slide from here.
  page.dataset.i = String(at);
  page.querySelector<HTMLElement>('.k6car')!.style.transform = `translateX(${-100 * at}%)`;
  for (const [index, mark] of page.querySelectorAll('.k6segs i').entries())
    mark.classList.toggle('on', index === at);
  page.querySelector('.k6ar.l')?.toggleAttribute('hidden', at === 0);
  for (const [index, slide] of page.querySelectorAll('.k6s').entries()) {
    slide.classList.toggle('on', index === at);
    // The current page loads the slide and those beside it, so slide 2 brings 1, 2 and 3. Any
    // other page brings just the slide itself, to spare the network.
    if (Math.abs(index - at) <= (now ? 1 : 0)) bring(slide, now && index === at);
    else slide.querySelector('video')?.pause();
  }
  draw(page.querySelector('.k6st'), slideText(entry, at));
  const key = slideKey(page);
  const like = page.querySelector<HTMLElement>('.k6lk')!;
  like.dataset.lk = key;
  // The button is bound anew at each slide, or a tap would like the slide shown before.
  setActions(like, call('v31Like', key, self));
  v31Paint(key);
  paintViews(page, key);
  if (now) v31View(key);
}

/** Gives a slide its picture, and plays its film when it is the one in view. */
function bring(slide: Element, play: boolean): void {
  const picture = slide.querySelector('img');
  // Markup carries the address in data-src, so a picture loads when its slide is first brought.
  if (picture && !picture.src) picture.src = picture.dataset.src!;
  if (picture && play) pan(picture);
  else if (picture) rest(picture);
  const film = slide.querySelector('video');
  if (!film) return;
  if (!film.poster && film.dataset.poster) film.poster = film.dataset.poster;
  film.muted = V336.muted;
  if (!play) return film.pause();
  // The source is set at the first play; until then a neighbouring film costs no more than its
  // poster, unless readAhead has fetched it.
  if (!film.src) film.src = film.dataset.src!;
  // The phone may refuse to play: the picture stands.
  film.play().catch(() => {});
}

function paintViews(page: HTMLElement, key: string): void {
  const views = V31.soc[key]?.views ?? 0;
  const line = page.querySelector('.k6vw');
  draw(line, views ? html`${ki('look')}<span title="${views} views">${v31N(views)}</span>` : html``);
}

/** Steps through the slides of a page, and past their ends to the next thing. */
export function step(page: HTMLElement, by: -1 | 1): void {
  const at = Number(page.dataset.i) + by;
  const many = page.querySelectorAll('.k6s').length;
  // From the last of 4 slides a step forward leads to the next page, and from the first a step
  // back leads to the page before.
  if (at < 0 || at >= many) v336Roll(Number(page.dataset.k) + by);
  else v336Show(page, at);
}

export const v336Step = (arrow: HTMLElement, by: -1 | 1): void =>
  step(arrow.closest<HTMLElement>('.v30-media')!, by);

// ---- moving ----

export function v336Roll(k: number, instant = false): void {
  if (k < 0) return;
  if (k >= V36.flat.length) return v336Tip('That is everything. Tap Categories to start again.');
  pages().scrollTo({ top: k * pages().clientHeight, behavior: instant ? 'instant' : 'smooth' });
  // An instant jump settles at once, so the page is drawn when openAt returns. A smooth one leaves
  // that to its scroll events.
  if (instant) settled();
}

const SETTLED = 70;
let arriving: ReturnType<typeof setTimeout> | undefined;

function scrolled({ target }: Event): void {
  if (target !== pages()) return;
  v36Fill();
  clearTimeout(arriving);
  // Each scroll event starts the wait again, so settled runs once, 70 ms after the last of them.
  arriving = setTimeout(settled, SETTLED);
}

// ---- pictures ----

/** A picture that is much wider than the screen moves slowly past while it is in view. */
function v336Fit(picture: HTMLImageElement): void {
  const slide = picture.closest<HTMLElement>('.k6s:not(.fit)');
  picture.classList.remove('wide');
  // Without a laid out slide or a loaded picture there are no sizes to compare.
  if (!slide?.offsetHeight || !picture.naturalHeight) return;
  // A picture of 1600 by 900 in a slide 400 wide and 800 high becomes 1422 wide. That is over 472,
  // so it counts as wide, overhangs by 1022 and starts centred at -511px.
  const width = (picture.naturalWidth / picture.naturalHeight) * slide.offsetHeight;
  if (width < slide.offsetWidth * 1.18) return;
  picture.classList.add('wide');
  picture.dataset.over = String(Math.round(width - slide.offsetWidth));
  picture.style.transform = `translateX(${-Number(picture.dataset.over) / 2}px)`;
  // The picture may arrive after bring has run, when pan still found no overhang and did nothing.
  if (slide.matches('.now .on')) pan(picture);
}

/** The browser moves it by itself: the page has no work with it. */
function pan(picture: HTMLImageElement): void {
  const over = Number(picture.dataset.over);
  // A picture that moves already is left as it is, since bring comes by again each time its slide
  // is shown.
  if (!over || picture.getAnimations().length || k22Calm()) return;
  // Share 0 shows the left edge, 1 the right edge and 0.5 the middle. Beginning and ending in the
  // middle lets the loop repeat without a jump.
  const at = (share: number, offset: number): Keyframe => ({
    transform: `translateX(${-over * share}px)`,
    offset,
  });
  // An overhang of 1022 takes about 64 seconds at 16 pixels a second; one of 200 would take 12.5
  // and is held at 14.
  picture.animate([at(0.5, 0), at(0, 0.3), at(1, 0.8), at(0.5, 1)], {
    duration: Math.max(14_000, (over / 16) * 1000),
    iterations: Number.POSITIVE_INFINITY,
    easing: 'ease-in-out',
  });
}

const rest = (picture: HTMLImageElement): void => {
  for (const moving of picture.getAnimations()) moving.cancel();
};

const refit = (): void => {
  if (!v36Open()) return;
  for (const picture of pages().querySelectorAll<HTMLImageElement>('.k6s img[src]')) {
    // The old movement has to end first, or pan would find it running and keep the old distance.
    rest(picture);
    v336Fit(picture);
  }
};

let resizing: ReturnType<typeof setTimeout> | undefined;

function resized(): void {
  if (!v36Open()) return;
  // The scroll position is the index times the height of a page, so a new height needs a new
  // position at once. Fitting the pictures waits until the size has been still for 250 ms.
  v336Roll(V36.cur, true);
  clearTimeout(resizing);
  resizing = setTimeout(refit, 250);
}

function listenToReels(list: HTMLElement): void {
  list.addEventListener('scroll', scrolled, { passive: true });
  // Load and error events do not bubble, so both are caught on their way down, which the last
  // argument asks for.
  list.addEventListener('load', ({ target }) => target instanceof HTMLImageElement && v336Fit(target), true);
  list.addEventListener(
    'error',
    ({ target }) => target instanceof HTMLImageElement && target.closest('.k6s')?.classList.add('bad'),
    true,
  );
  addEventListener('resize', resized);
  // The first finger waits for nothing: this small module comes with the reels.
  void import('./reel-gestures').then(({ listenToFingers }) => listenToFingers(list));
}

// ---- the bar on top ----

const crumb = (text: string, mode: number): Html => html`<button ${tap('v36Pick', mode)}>${text}</button>`;

/** Where the person is in the list. */
export function v36Path(k = V36.cur): void {
  const group = groupAt(k);
  const entry = V36.flat[k];
  if (!group || !entry) return;
  const category = v36CatName(group.c);
  // The kind is left out where it would repeat the category or say nothing more.
  const kind = ![category, V36_DEF[group.c], 'Sights', 'Places'].includes(group.sb);
  const area = group.area !== 'Zandrel' && group.sb !== 'Culture';
  draw(
    $('krPath'),
    html`<p>${crumb(category, 0)}${kind && html`<i>›</i>${crumb(group.sb, 1)}`}${area && html`<i>›</i>${crumb(group.area, 2)}`}</p><button class="rl-t" ${tap(
      'v36Pick',
      3,
    )}>${entry.title}</button>`,
  );
  const { min, max, top, book } = V36.f;
  // The price range counts as one filter, whether one end is set or both: min 10, max 50 and top
  // give 2.
  const active = Number(min > 0 || max > 0) + Number(top) + Number(book);
  const badge = $('krFn')!;
  badge.hidden = active === 0;
  badge.textContent = String(active);
}

let tipping: ReturnType<typeof setTimeout> | undefined;

export function v336Tip(text: string): void {
  const strip = $('k6x');
  if (!strip) return;
  strip.textContent = text;
  strip.classList.add('on');
  // Without this the timer of an earlier tip would hide the new one too soon.
  clearTimeout(tipping);
  tipping = setTimeout(() => strip.classList.remove('on'), 1900);
}

const HINTS = [
  ['← →', 'more photos of this place'],
  ['↑ ↓', 'the next place'],
  ['▦', 'Categories: jump anywhere'],
];

/** Tells once what fingers can do. */
function showHint(): void {
  // The hint appears only if the note that it was shown could be set.
  if (hinted.get() || !hinted.set('1')) return;
  const box = $('krHint')!;
  draw(box, join(HINTS.map(([sign, text]) => html`<span><b>${sign}</b>${text}</span>`)));
  box.hidden = false;
  setTimeout(v36HintGo, 4600);
}

export function v36HintGo(): void {
  const box = $('krHint');
  if (box) box.hidden = true;
}

function paintSound(): void {
  const button = $('krSnd')!;
  draw(button, ki(V336.muted ? 'mute' : 'sound'));
  // Pressed means that the sound is on.
  button.setAttribute('aria-pressed', String(!V336.muted));
}

export function v36Mute(): void {
  V336.muted = !V336.muted;
  // Reaches films already drawn; later ones take the setting in bring.
  for (const film of pages().querySelectorAll('video')) film.muted = V336.muted;
  paintSound();
}

// ---- the text of a page ----

const caption = (page: HTMLElement): HTMLElement => page.querySelector('.k9cap')!;

export const openText = (): HTMLElement | null =>
  v36Open() ? pages().querySelector<HTMLElement>('.v30-media.open') : null;

/** Opens the whole text of a reel; its pictures make room. */
export async function v339Open(inside: HTMLElement, toReviews: boolean): Promise<void> {
  const page = inside.closest<HTMLElement>('.v30-media');
  if (!page) return;
  const words = slideText(entryOf(page), Number(page.dataset.i));
  const none = html`<p>The owner has not written about this yet.</p>`;
  // The note about the owner appears when neither the slide nor the entry has a text.
  draw(page.querySelector('.k9full'), words.text || entryText(entryOf(page)) ? words : none);
  page.classList.add('open');
  caption(page).scrollTop = 0;
  // Has to follow the change of the class, because the history counts an open text as one layer.
  syncHistory();
  const holder = page.querySelector<HTMLElement>('.k9said')!;
  const { v339Said } = await import('./reviews');
  await v339Said(holder);
  // Scrolls after the reviews are in, leaving 60 pixels above them in view.
  if (toReviews) caption(page).scrollTo({ top: holder.offsetTop - 60, behavior: 'smooth' });
}

export function v339Close(): void {
  const page = openText();
  // With no open text the history stays untouched.
  if (!page) return;
  page.classList.remove('open');
  caption(page).scrollTop = 0;
  syncHistory();
}
