/*
 * Turns touches on the open card into actions. A touch starts a drag or a pinch, the first clear
 * movement settles the way of a drag, the card or its pictures follow the finger, and lifting it
 * puts them back before the action for that way runs. Clicks on the pictures go a separate path,
 * where the sound waits until a second tap can no longer come.
 */
import { steady } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { k22Calm, k22Tick } from '../../shell/motion';
import { call, run } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { k29T } from '../../shell/text/words';
import { flyHeart } from '../card/flying-heart';
import { k37Next } from './card-row';
import { k30PopClose } from './open-card';
import { leafsBy, shownPicture, slideEnds } from './pop-gallery';

/** Fingers on the open card: down carries it away, up tells more, sideways below the pictures or past the last one leads to the next card. */

type Way = 'down' | 'up' | 'side' | 'scroll';

/**
 * Places are in viewport pixels and the time comes from steady(). The way stays unset until the
 * finger has moved far enough, and is then kept until the end of the drag.
 */
interface Drag {
  x: number;
  y: number;
  at: number;
  onPicture: boolean;
  /** The card was scrolled to its top. */
  atTop: boolean;
  ends: { first: boolean; last: boolean };
  way?: Way;
}

interface Pinch {
  photo: HTMLElement;
  apart: number;
}

/**
 * Pixels a finger must pass before its way is settled.
 */
const DECIDED = 10;
const apart = ([a, b]: TouchList): number => Math.hypot(a!.clientX - b!.clientX, a!.clientY - b!.clientY);

/**
 * Upright wins when it is over 10 px and over 1.2 times the sideways part: 13 down and 10 across
 * is upright, 15 down and 20 across is sideways. With 11 and 10 neither holds, so the next
 * movement decides.
 */
function wayOf(drag: Drag, dx: number, dy: number, atTop: boolean): Way | undefined {
  if (Math.abs(dy) > DECIDED && Math.abs(dy) > 1.2 * Math.abs(dx)) {
    if (dy < 0) return drag.onPicture ? 'up' : 'scroll';
    // A drag that began in the text of a scrolled card goes on scrolling even when it reaches the
    // top; one that began on a picture needs the top just now.
    return atTop && (drag.atTop || drag.onPicture) ? 'down' : 'scroll';
  }
  return Math.abs(dx) > DECIDED ? 'side' : undefined;
}

/** Pulled far, or less far but fast. */
const carriedAway = (px: number, ms: number): boolean => px > 150 || (px > 60 && px / ms > 0.6);
const TOLD = 70;
const TURNED = 60;

export function listenToFingers(layer: HTMLElement): void {
  const card = layer.querySelector<HTMLElement>('.k30pc')!;
  const media = layer.querySelector<HTMLElement>('.k30pm')!;
  let drag: Drag | undefined;
  let pinch: Pinch | undefined;
  const move = (el: HTMLElement, transform: string, ms = 0): void => {
    el.style.transition = `transform ${ms}ms`;
    el.style.transform = transform;
  };
  // Sideways and scrolling have no entry, which leaves those movements to the browser.
  const follow: Partial<Record<Way, (by: number) => void>> = {
    down(by) {
      // Pulled 100 px, the card moves 92 px and shrinks to about 0.97, and --dark falls to about
      // 0.76. The shrinking ends at 0.94, from 180 px on.
      const px = Math.max(1, by);
      move(card, `translateY(${px * 0.92}px) scale(${Math.max(0.94, 1 - px / 3000)})`);
      layer.style.setProperty('--dark', String(Math.max(0.15, 1 - px / 420)));
    },
    // The pictures rise by a quarter of the way, 40 px at most, and don't go below their place.
    up: by => move(media, `translateY(${Math.max(-40, Math.min(0, by / 4))}px)`),
  };
  const rest = (): void => {
    if (card.style.transform) move(card, '', 240);
    if (media.style.transform) move(media, '', 200);
    layer.style.removeProperty('--dark');
  };
  const release: Partial<Record<Way, (drag: Drag, dx: number, dy: number) => void>> = {
    down({ at }, _, dy) {
      // 100 px in 150 ms is fast enough (0.67 px per ms), 100 px in 200 ms is not (0.5). A card
      // that isn't carried away is already on its way back through rest().
      if (!carriedAway(dy, steady() - at)) return;
      move(card, 'translateY(60vh)', 200);
      k30PopClose();
    },
    up(_, __, dy) {
      if (dy > -TOLD) return;
      k22Tick();
      run(call('k36More'));
    },
    // Both ends are true for a drag that began beside the pictures, so there either direction can
    // change the card.
    side({ ends }, dx) {
      if (dx < -TURNED && ends.last) k37Next(1);
      if (dx > TURNED && ends.first) k37Next(-1);
    },
  };

  layer.addEventListener(
    'touchstart',
    ({ touches, target }) => {
      const onPicture = media.contains(target as Element);
      const photo = (target as Element).closest<HTMLElement>('.k31s')?.querySelector('img');
      // A second finger ends the drag of the first, so a pinch can't also close or change the
      // card.
      drag = undefined;
      if (touches.length === 2 && photo) {
        const { left, top } = photo.getBoundingClientRect();
        const [a, b] = touches;
        // The photo grows from the middle between the fingers, counted from its own corner:
        // fingers at 100 and 200 with the photo's left edge at 20 give 130px.
        photo.style.transformOrigin = `${(a!.clientX + b!.clientX) / 2 - left}px ${(a!.clientY + b!.clientY) / 2 - top}px`;
        pinch = { photo, apart: apart(touches) };
      } else if (touches.length === 1) {
        const { clientX: x, clientY: y } = touches[0]!;
        // Beside the pictures there is none to leaf to first.
        const ends = onPicture ? slideEnds() : { first: true, last: true };
        drag = { x, y, at: steady(), onPicture, atTop: card.scrollTop <= 0, ends };
      }
    },
    { passive: true },
  );
  // Not passive, because preventDefault has to work here; the start of a touch needs no such
  // thing.
  layer.addEventListener(
    'touchmove',
    event => {
      const { touches, cancelable } = event;
      if (pinch && touches.length === 2) {
        if (cancelable) event.preventDefault();
        // Fingers 100 px apart at first and 250 now give 2.5. The photo gets no smaller than its
        // own size and no larger than three times that.
        const scale = Math.min(3, Math.max(1, apart(touches) / pinch.apart));
        return move(pinch.photo, `scale(${scale})`);
      }
      if (!drag) return;
      const [dx, dy] = [touches[0]!.clientX - drag.x, touches[0]!.clientY - drag.y];
      drag.way ??= wayOf(drag, dx, dy, card.scrollTop <= 0);
      const work = drag.way && follow[drag.way];
      // Past the pictures the browser would go back by itself.
      const past = drag.way === 'side' && (dx < 0 ? drag.ends.last : drag.ends.first);
      if (cancelable && (work || past)) event.preventDefault();
      work?.(dy);
    },
    { passive: false },
  );
  layer.addEventListener('touchend', ({ changedTouches }) => {
    const done = drag;
    drag = undefined;
    if (pinch) move(pinch.photo, '', 250);
    pinch = undefined;
    // Before the action, as a card that is carried away sets its own movement over this one.
    rest();
    const { clientX, clientY } = changedTouches[0]!;
    if (done?.way) release[done.way]?.(done, clientX - done.x, clientY - done.y);
  });
  layer.addEventListener('touchcancel', () => {
    drag = undefined;
    rest();
  });
  media.addEventListener('click', tapped);
}

// ---- taps on the picture ----

const DOUBLE = 300;
const NEAR = 40;
/**
 * Minus infinity makes the very first tap a single one.
 */
let last = { at: -Infinity, x: 0, y: 0 };
let sound: ReturnType<typeof setTimeout> | undefined;

/** Twice likes the thing; once turns the sound of a film on or off. Taps at the edges leaf. */
function tapped({ target, clientX: x, clientY: y }: MouseEvent): void {
  if ((target as Element).closest('button, a') || leafsBy(x)) return;
  const again = steady() - last.at < DOUBLE && Math.hypot(x - last.x, y - last.y) < NEAR;
  // A second tap stops the waiting change of sound, so liking a film leaves its sound alone.
  clearTimeout(sound);
  // After a pair the time goes back to 0, so a third quick tap begins anew instead of making
  // another pair.
  last = { at: again ? 0 : steady(), x, y };
  if (again) return likeCard(x, y);
  const film = shownPicture().slide?.querySelector('video');
  if (film) sound = setTimeout(() => turnSound(film), DOUBLE);
}

function likeCard(x: number, y: number): void {
  k37Heart(x, y);
  k22Tick(10);
  const like = document.querySelector<HTMLElement>('#k30pk .acts button');
  // Clicked just when not yet pressed: tapping twice again doesn't take the like away.
  if (like?.ariaPressed === 'false') like.click();
}

/** A heart flies up from where the picture was tapped. */
function k37Heart(x: number, y: number): void {
  if (!k22Calm()) flyHeart(x, y);
}

function turnSound(film: HTMLVideoElement): void {
  film.muted = !film.muted;
  // The badge must stand directly behind the film in the markup.
  const badge = film.nextElementSibling as HTMLElement;
  badge.title = film.muted ? k29T('No sound') : '';
  draw(badge, ki(film.muted ? 'mute' : 'sound'));
}
