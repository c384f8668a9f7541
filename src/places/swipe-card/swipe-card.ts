/*
 * Puts one business and its nearest neighbours into a card over the map and lets a finger or the
 * arrow keys step through them. Opening fills the shared list and index in `pop`, builds the
 * elements once and draws; each step moves the index and draws again, which also flies the map and
 * moves the ring. The buttons read the current entry back from `pop` by way of shownNow. Closing
 * hides the card but leaves `pop` as it is, so the same entry can be shown again.
 */
import './swipe-card.css';
import { animateVB } from '../../map/moving/transitions';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { mk, vb } from '../../map/view';
import { hideOverlay, overlayCloser, overlayOpen, showOverlay } from '../../shell/back/overlays';
import { stepsAside } from '../../shell/back/step-aside';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { before } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { apart } from '../../town/streets/distance';
import { PV, providerOf } from '../catalogue/providers';
import { fullPage } from '../page/full-page';
import { type PlaceData, xPlaceData } from '../page/place-data';
import { shelaPlaces } from '../village/printed-map';
import { showPlace } from '../village/printed-state';

/** A business on the map, in a card at its foot; a swipe leads on to its neighbours. */

interface Candidate {
  kind: 'shop' | 'sm';
  /**
   * The slug of a business for "shop", the id of a printed place for "sm".
   */
  id: string;
  at: MapPoint;
}

/** The open card: what it can show, and which of it stands there. */
const pop = { list: [] as Candidate[], i: 0 };
/**
 * Counts the business itself, so at most 59 neighbours follow it.
 */
const MOST = 60;

/** The business, then the places and businesses around it, the nearest first. */
function v34Cands(slug: string, from: MapPoint): Candidate[] {
  // The printed place that this business stands for is left out below, or it would turn up again
  // as its own neighbour.
  const own = providerOf(slug)?.ref;
  const printed = shelaPlaces();
  // A business tied to a printed place is passed over, since that place is already in the list.
  const known = new Set(printed.map(({ id }) => id));
  const near: Candidate[] = [
    ...printed
      .filter(({ id }) => id !== own)
      .map(({ id, x, y }): Candidate => ({ kind: 'sm', id, at: [x, y] })),
    ...(PV.list ?? [])
      .filter(
        shop => shop.slug !== slug && shop.lat != null && shop.lng != null && !known.has(shop.ref ?? ''),
      )
      .map((shop): Candidate => ({ kind: 'shop', id: shop.slug, at: llXY(shop.lat!, shop.lng!) })),
  ];
  // Sorted before the cut, so that the farthest ones are dropped.
  near.sort((a, b) => apart(from, a.at) - apart(from, b.at));
  return [{ kind: 'shop', id: slug, at: from }, ...near.slice(0, MOST - 1)];
}

/** Shows a business on the map, with those around it to swipe through. */
export function v34OnMap(slug: string): void {
  const at = xPlaceData('shop', slug)?.xy;
  // Without a position, or on a wide screen, the place is opened by xPlace and no card is shown.
  if (!at || xIsWide()) return void run(call('xPlace', 'shop', slug));
  closeSheet('sheet2');
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  // List and index change together: an old index of 5 on a new list of 3 would point at nothing.
  Object.assign(pop, { list: v34Cands(slug, at), i: 0 });
  // Once only: a second run would add another card with the same id and another hook on "go".
  if (!$('v34Pop')) build();
  overlayCloser('v34Pop', v34PopClose);
  // Closes an open card and hands back the function that shows it again at the same entry; a
  // closed card gives undefined.
  stepsAside('v34Pop', () => {
    if (!overlayOpen('v34Pop')) return undefined;
    v34PopClose();
    return showCard;
  });
  showCard();
}

function showCard(): void {
  xsSnap('hide');
  showOverlay('v34Pop');
  $('views')!.toggleAttribute('data-card', true);
  v34PopDraw(0);
}

function build(): void {
  const view = $('v-ramani')!;
  insert(view, 'append', html`<i id="v34Ring" aria-hidden="true"></i>`);
  wire(insert(view, 'append', html`<article id="v34Pop" tabindex="-1"></article>`));
  before('go', 'swipe card', tab => {
    if (tab !== 'ramani' && overlayOpen('v34Pop')) v34PopClose();
  });
  $('mapwrap')!.addEventListener('pointerdown', () => $('v34Ring')!.classList.remove('on'));
}

/** What the card shows now. */
export function shownNow(): { kind: string; id: string; place: PlaceData } | undefined {
  // The list is empty until a card is first opened; the fallback keeps the destructuring from
  // throwing.
  const { kind, id } = pop.list[pop.i] ?? { kind: '', id: '' };
  const place = xPlaceData(kind, id);
  return place ? { kind, id, place } : undefined;
}

const LONGEST = 110;
/**
 * A text of 110 characters stays whole; one of 111 loses its last and gets the ellipsis.
 */
const short = (text = ''): string => (text.length > LONGEST ? `${text.slice(0, LONGEST)}…` : text);

/**
 * The count at the foot is read from `pop`, not from the place given, so the index must be set
 * before this runs.
 */
const content = ({ photos, emo, art, name, sub, rate, line, desc, book, xy }: PlaceData): Html =>
  html`<button class="x-close" aria-label="Close" ${tap('v34PopClose')}>${ki('close')}</button><button class="sw-t" ${tap(
    'v34PopOpen',
  )}><span class="sw-m">${art ?? emo}${
    photos[0] && html`<img src="${photos[0].f}" alt="" data-lost="remove">`
  }</span><span class="sw-b"><b>${name}</b><small>${sub} ${rate && html`<span class="sw-r">${rate}</span>`}</small>${line && html`<small>${line}</small>`}${
    desc && html`<span>${short(desc)}</span>`
  }</span></button><div class="sw-a"><button class="btn" ${tap('v34PopOpen')}>View</button>${
    book && html`<button class="btn gold" aria-label="Book ${name}" ${tap('bookFromCard')}>Book</button>`
  }${
    xy && html`<button class="btn" ${tap('v34PopWalk')}>${ki('walk')} Way there</button>`
  }<button class="btn" aria-label="Report a wrong pin or a closed place" ${tap('v37Report')}>${ki('flag')}</button></div><p class="mut">${pop.i + 1} / ${
    pop.list.length
  } nearby · swipe</p>`;

const VIEW_W = 12;
const HELD = 30;
const FLIGHT = 420;

type Way = -1 | 0 | 1;

function v34PopDraw(way: Way): void {
  const shown = shownNow();
  const card = $('v34Pop')!;
  if (!shown) return;
  draw(card, content(shown.place));
  card.ariaLabel = shown.place.name;
  // The next one comes in from 60 px to the right, the one before from the left; 0 does not slide
  // at all.
  slide(card, way * 60);
  const { at } = pop.list[pop.i]!;
  // A view up to 30 wide keeps its width, a wider one closes in to 12: 20 stays 20, 45 becomes 12.
  const width = vb[2] <= HELD ? vb[2] : VIEW_W;
  // Above the middle: the card lies over the foot of the map.
  animateVB(mk(at[0], at[1] + 0.1 * mk(...at, width)[3], width), FLIGHT);
  showPlace(shown.kind === 'sm' ? shown.id : null);
  const ring = $('v34Ring')!;
  ring.classList.remove('on');
  // Waits until the flight is over, and looks at the card only then: one closed on the way gets no
  // ring.
  setTimeout(() => ring.classList.toggle('on', card.classList.contains('on')), FLIGHT + 40);
}

/** Comes in from one side. */
const slide = (card: HTMLElement, from: number): unknown =>
  from &&
  card.animate([{ transform: `translateX(${from}px)`, opacity: 0.4 }, {}], {
    duration: 200,
    easing: 'ease-out',
  });

/** On to the next one; past the ends the card only nods. */
function v34PopStep(way: -1 | 1): void {
  const next = pop.i + way;
  // The index stays. At the last entry the card starts 14 px to the left and glides back, at the
  // first 14 px to the right.
  if (!pop.list[next]) return void slide($('v34Pop')!, way * -14);
  pop.i = next;
  v34PopDraw(way);
}

export function v34PopClose(): void {
  hideOverlay('v34Pop');
  $('views')!.toggleAttribute('data-card', false);
  $('v34Ring')?.classList.remove('on');
  showPlace(null);
  // Brings the sheet back only if it is still hidden; whatever else has moved it meanwhile keeps
  // its state.
  if (XS.state === 'hide') xsSnap('peek');
}

export function v34PopOpen(): void {
  const shown = shownNow();
  // The card of a business stays open when its page is called; for a printed place, or when
  // nothing is shown, it closes first.
  if (shown?.kind !== 'shop') v34PopClose();
  if (shown) void run(fullPage(shown.kind, shown.id));
}

export function bookFromCard(): void {
  const book = shownNow()?.place.book;
  v34PopClose();
  if (book) void run(book);
}

export function v34PopWalk(): void {
  const place = shownNow()?.place;
  v34PopClose();
  // Apostrophes are taken out of the name before it goes into the call: "Ali's" becomes "Alis".
  if (place?.xy) void run(call('xRoute', ...place.xy, place.name.replaceAll("'", '')));
}

// ---- fingers and keys ----

const DOWN = 40;
const SIDE = 8;
/**
 * The card must have moved more than this many pixels when the finger lifts: 60 turns it, 56 does
 * not.
 */
const TURNED = 56;

function wire(card: HTMLElement): void {
  let from: { x: number; y: number } | undefined;
  let dx = 0;
  const rest = (): void => {
    // A move to the left, such as -70, leads on to the next. After a pull down `from` is unset, so
    // lifting the finger turns nothing.
    if (from && Math.abs(dx) > TURNED) v34PopStep(dx < 0 ? 1 : -1);
    from = undefined;
    dx = 0;
    card.style.transform = '';
  };
  card.addEventListener(
    'touchstart',
    ({ touches: [finger] }) => {
      from = { x: finger!.clientX, y: finger!.clientY };
    },
    { passive: true },
  );
  card.addEventListener(
    'touchmove',
    event => {
      const [finger] = event.touches;
      if (!from) return;
      const [across, down] = [finger!.clientX - from.x, finger!.clientY - from.y];
      // Closes only while no sideways move has begun: 41 px down and 5 across closes, but a card
      // already following the finger stays.
      if (!dx && down > DOWN && Math.abs(across) < 20) {
        from = undefined;
        return v34PopClose();
      }
      if (!dx && Math.abs(across) < SIDE) return;
      // Keeps the page from scrolling along; this works only because the listener is registered as
      // not passive.
      if (event.cancelable) event.preventDefault();
      dx = across;
      card.style.transform = `translateX(${dx}px) rotate(${dx / 60}deg)`;
    },
    { passive: false },
  );
  card.addEventListener('touchend', rest);
  card.addEventListener('touchcancel', () => {
    // A touch that the system breaks off must not turn the card, so the distance is cleared before
    // it is put back.
    dx = 0;
    rest();
  });
  // Heard only while the focus is on the card or on something inside it.
  card.addEventListener('keydown', ({ key }) => {
    if (key === 'ArrowRight') v34PopStep(1);
    if (key === 'ArrowLeft') v34PopStep(-1);
  });
}
