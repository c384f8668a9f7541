import './card-films.css';
import { S } from '../../shell/state';
import { saverOn } from '../../shell/storage/data-saver';
import { QZVid, v327Lite } from '../../shell/storage/light-copies';
import { shownView } from '../../shell/views/views';

/** Of the cards on a page that have a film, the one seen best plays it; the next one gets ready. */

/** So much of a card must be seen for it to play, or to get ready. */
const PLAYS = 0.59;
const NEAR = 0.04;

/** The film of a card's picture, made when it is first needed. */
export function v327Mk(card: HTMLElement, preload: 'none' | 'auto'): HTMLVideoElement {
  const known = card.querySelector('video');
  if (known) return known;
  const film = document.createElement('video');
  const src = QZVid(card.dataset.clip!);
  Object.assign(film, { className: 'k327v', muted: true, loop: true, playsInline: true, preload, src });
  film.tabIndex = -1;
  film.addEventListener('playing', () => film.classList.add('on'));
  film.addEventListener('pause', () => film.classList.remove('on'));
  // Over the picture, under what is written on it.
  if (card.firstElementChild) card.firstElementChild.after(film);
  else card.append(film);
  return film;
}

function seenShare(card: Element): number {
  const { top, bottom, left, right, width, height } = card.getBoundingClientRect();
  const wide = Math.min(right, innerWidth) - Math.max(left, 0);
  const high = Math.min(bottom, innerHeight) - Math.max(top, 0);
  return width && height ? (Math.max(0, wide) * Math.max(0, high)) / (width * height) : 0;
}

/** The explore sheet gives its cards turns of its own, and the reels play alone. */
const mayPlay = (): boolean => !document.hidden && !['ramani', 'reels'].includes(S.tab) && !saverOn();

export function v327Pick(): void {
  const cards = [...(shownView()?.querySelectorAll<HTMLElement>('[data-clip]') ?? [])]
    .map(card => ({ card, share: seenShare(card) }))
    .filter(({ share }) => share > NEAR)
    .sort((a, b) => b.share - a.share);
  const best = mayPlay() ? cards.find(({ share }) => share > PLAYS)?.card : undefined;
  for (const film of document.querySelectorAll<HTMLVideoElement>('#views .k327v'))
    if (!best?.contains(film)) film.pause();
  if (!best) return;
  // The phone may refuse to play: the picture stands.
  v327Mk(best, 'auto')
    .play()
    .catch(() => {});
  const next = cards.find(({ card }) => card !== best && !card.querySelector('video'));
  if (next && !v327Lite()) v327Mk(next.card, 'auto');
}

const SETTLED = 160;
let settling: ReturnType<typeof setTimeout> | undefined;

function soon(): void {
  clearTimeout(settling);
  settling = setTimeout(v327Pick, SETTLED);
}

/** Looks again whenever a list stands still, and when the picture of a card has come. */
export function startCardFilms(): void {
  const options = { capture: true, passive: true };
  document.addEventListener('scroll', soon, options);
  document.addEventListener('visibilitychange', soon);
  document.addEventListener(
    'load',
    ({ target }) => {
      if ((target as Element).parentElement?.dataset.clip) soon();
    },
    options,
  );
}
