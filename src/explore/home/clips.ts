import './clips.css';
import { MC } from '../../map/mc';
import { v327Mk } from '../../places/card/card-films';
import { now } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { saving } from './pictures';

/** The cards of the explore sheet come to life one after another: a slow zoom, and the film where there is one. */

const ML = {
  /** The card picture that plays now. */
  cur: null as HTMLElement | null,
  /** When the person last touched a card or scrolled. */
  hold: 0,
};

const TURN = 3300;
const HELD = 3200;
const PICTURE = '.v39-m, .xcard-m';

function stop(card: HTMLElement | null): void {
  card?.classList.remove('playing');
  card?.querySelector('video')?.pause();
}

function filmOf(card: HTMLElement): HTMLVideoElement | null {
  const { clip } = card.dataset;
  const known = card.querySelector('video');
  if (known || !clip || saving()) return known;
  return v327Mk(card, 'none');
}

/** Plays one card; the one before it stops. */
function mlPlay(card: HTMLElement): void {
  stop(ML.cur);
  ML.cur = card;
  requestAnimationFrame(() => card.classList.toggle('playing', ML.cur === card));
  const film = filmOf(card);
  if (!film) return;
  film.currentTime = 0;
  // A phone that saves power refuses: the picture stays.
  film.play().catch(() => {});
}

/** Rows of cards that are on the screen. */
const rows = new Set<Element>();

const watch = new IntersectionObserver(seen => {
  for (const { target, isIntersecting } of seen) {
    if (isIntersecting) rows.add(target);
    else rows.delete(target);
  }
});

/** Of a card so much may lie beside the screen. */
const BESIDE = 0.4;

function wellSeen(card: Element): boolean {
  const { top, bottom, left, right, width } = card.getBoundingClientRect();
  const over = width * BESIDE;
  return width > 40 && top > 60 && bottom < innerHeight - 40 && left > -over && right < innerWidth + over;
}

/** The card pictures that may play. */
const mlVisible = (): HTMLElement[] =>
  S.tab === 'ramani'
    ? [...rows].flatMap(row => [...row.querySelectorAll<HTMLElement>(PICTURE)]).filter(wellSeen)
    : [];

/** Passes the turn to the next card. */
function mlTick(): void {
  if (document.hidden || MC.moving || now() - ML.hold < HELD) return;
  const cards = mlVisible();
  const next = cards[(cards.indexOf(ML.cur!) + 1) % cards.length];
  if (next) return mlPlay(next);
  stop(ML.cur);
  ML.cur = null;
}

/** Watches the rows that were just drawn. */
function watchRows(): void {
  watch.disconnect();
  rows.clear();
  for (const row of $('xsBody')?.querySelectorAll('.xs-row') ?? []) watch.observe(row);
}

/** Nothing plays while the person scrolls: the page has enough to do. */
function rest(): void {
  ML.hold = now();
  stop(ML.cur);
  ML.cur = null;
}

/** A finger that goes on to scroll wakes no card. */
const RESTING = 120;

function touched({ target }: Event): void {
  const card = (target as Element).closest<HTMLElement>(PICTURE);
  if (!card) return;
  const at = now();
  ML.hold = at;
  setTimeout(() => {
    if (ML.hold === at) mlPlay(card);
  }, RESTING);
}

export function startClips(): void {
  $('xs')?.addEventListener('scroll', rest, { capture: true, passive: true });
  $('xsBody')?.addEventListener('pointerdown', touched, { passive: true });
  after('xsRender', 'card films', watchRows);
  after('sectionsDrawn', 'card films', watchRows);
  watchRows();
  setInterval(mlTick, TURN);
}
