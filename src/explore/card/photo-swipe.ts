import { v30Item } from '../../places/catalogue/find';
import { photosOf } from '../../places/listing-art/listing-art';
import { steady } from '../../shell/clock';
import { k22Calm } from '../../shell/motion';
import { smallPhoto } from '../../shell/storage/light-copies';
import { takeTouch } from '../../shell/touch/touch';

/** Where cards stand in a grid, a swipe over the photo of a listing turns to its next one. */

const PHOTO = '.v39-grid [data-ph]';

/** The finger has set out for the side, and it has come far enough for the next photo, px. */
const ASIDE = 12;
const FAR = 36;
/** A finger that swipes again and again shall not open the card, ms. */
const AGAIN = 500;

/** Shows the next photo of a card, or the one before; behind the last comes the first. */
function k27Photo(button: HTMLElement, step: 1 | -1): void {
  const count = Number(button.dataset.ph);
  const at = (Number(button.dataset.i ?? 0) + step + count) % count;
  const item = v30Item(button.dataset.id!);
  const photo = item && photosOf(item)[at];
  if (!photo) return;
  button.dataset.i = String(at);
  button.style.setProperty('--i', String(at));
  const next = new Image();
  next.src = smallPhoto(photo);
  const show = (): void => {
    const shown = button.querySelector('img');
    if (!shown || button.dataset.i !== String(at)) return;
    shown.src = next.src;
    if (!k22Calm()) shown.animate({ transform: [`translateX(${step * 30}%)`, 'none'], opacity: [0, 1] }, 180);
  };
  // A photo that does not come leaves the one before.
  next.decode().then(show, () => {});
}

let photo: HTMLElement | null = null;
let from = { x: 0, y: 0 };
let aside = false;
let swiped = -Infinity;

function start({ touches, target }: TouchEvent): void {
  photo = touches.length === 1 ? (target as Element).closest<HTMLElement>(PHOTO) : null;
  from = { x: touches[0]!.clientX, y: touches[0]!.clientY };
  aside = false;
}

function move({ touches }: TouchEvent): void {
  if (!photo || aside) return;
  const dx = Math.abs(touches[0]!.clientX - from.x);
  const dy = Math.abs(touches[0]!.clientY - from.y);
  aside = dx > ASIDE && dx > 1.3 * dy && takeTouch('photo');
}

function end({ changedTouches }: TouchEvent): void {
  const dx = changedTouches[0]!.clientX - from.x;
  if (!photo || !aside || Math.abs(dx) < FAR) return;
  k27Photo(photo, dx < 0 ? 1 : -1);
  swiped = steady();
}

function click(event: MouseEvent): void {
  if (steady() - swiped > AGAIN || !(event.target as Element).closest(PHOTO)) return;
  event.stopPropagation();
  event.preventDefault();
}

export function startPhotoSwipe(): void {
  const early = { capture: true, passive: true };
  document.addEventListener('touchstart', start, early);
  document.addEventListener('touchmove', move, early);
  document.addEventListener('touchend', end, early);
  document.addEventListener('click', click, true);
}
