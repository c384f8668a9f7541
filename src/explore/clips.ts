import { now } from '../shell/clock';
import { after } from '../shell/hooks';
import { $ } from '../shell/page';
import { S } from '../shell/state';

/** The cards of the explore sheet come to life one after another: a slow zoom, and the film where there is one. */

export const ML = {
  /** The card picture that plays now. */
  cur: null as HTMLElement | null,
  /** When a card was last touched. */
  hold: 0,
};

const TURN = 3300;
const HELD = 3200;
const PICTURES = '.xs-row :is(.v39-m, .xcard-m)';

/** Pictures that are on the screen, all but a little of them. */
const visible = new Set<Element>();

function stop(card: HTMLElement | null): void {
  card?.classList.remove('playing');
  card?.querySelector('video')?.pause();
}

function filmOf(card: HTMLElement): HTMLVideoElement | null {
  const { clip } = card.dataset;
  const known = card.querySelector('video');
  if (known || !clip) return known;
  const film = document.createElement('video');
  Object.assign(film, { muted: true, loop: true, playsInline: true, preload: 'none', src: clip });
  card.prepend(film);
  return film;
}

/** Plays one card; the one before it stops. */
export function mlPlay(card: HTMLElement): void {
  stop(ML.cur);
  ML.cur = card;
  requestAnimationFrame(() => card.classList.add('playing'));
  const film = filmOf(card);
  if (!film) return;
  film.currentTime = 0;
  // A phone that saves power refuses: the picture stays.
  film.play().catch(() => {});
}

const inPageOrder = (a: Element, b: Element): number =>
  a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1;

/** Passes the turn to the next card. */
export function mlTick(): void {
  if (document.hidden || now() - ML.hold < HELD) return;
  const cards = S.tab === 'ramani' ? [...visible].sort(inPageOrder) : [];
  const next = cards[(cards.indexOf(ML.cur!) + 1) % cards.length] as HTMLElement | undefined;
  if (next) return mlPlay(next);
  stop(ML.cur);
  ML.cur = null;
}

const watch = new IntersectionObserver(
  seen => {
    for (const { target, isIntersecting } of seen) {
      if (isIntersecting) visible.add(target);
      else visible.delete(target);
    }
  },
  { rootMargin: '-60px 0px -40px', threshold: 0.6 },
);

/** Watches the cards that were just drawn. */
export function watchCards(): void {
  watch.disconnect();
  visible.clear();
  for (const card of $('xsBody')?.querySelectorAll(PICTURES) ?? []) watch.observe(card);
}

export function startClips(): void {
  $('xsBody')?.addEventListener(
    'pointerdown',
    ({ target }) => {
      const card = (target as Element).closest<HTMLElement>(PICTURES);
      if (!card) return;
      ML.hold = now();
      mlPlay(card);
    },
    { passive: true },
  );
  after('xsRender', 'card films', watchCards);
  after('sectionsDrawn', 'card films', watchCards);
  watchCards();
  setInterval(mlTick, TURN);
}
