import { xIsWide } from '../motion';
import { $ } from '../page';
import { end, HANDLE, move, start } from './explore-drag';
import { xsSnap } from './explore-sheet';
import { XS } from './explore-state';

/** The explore sheet for whoever comes by mouse, wheel or keyboard. */

const NOT_BY_MOUSE = 'button, .card, input, select, textarea, a';

export function startNoFingers(): void {
  $('xs')!.addEventListener('mousedown', event => {
    const target = event.target as Element;
    if (event.button === 0 && !xIsWide() && !target.closest(NOT_BY_MOUSE))
      start(target, event.clientX, event.clientY);
  });
  addEventListener('mousemove', event => {
    if (event.buttons === 1) move(event.clientX, event.clientY);
  });
  addEventListener('mouseup', end);
  const body = $('xsBody')!;
  // What lies below the screen, or under the cards of the resting sheet, gets to be seen.
  body.addEventListener('focusin', event => {
    const target = event.target as Element;
    const below = target.getBoundingClientRect().bottom > $('nav')!.getBoundingClientRect().top;
    const hidden = below || (XS.state === 'peek' && !target.closest(HANDLE));
    if (!xIsWide() && XS.state !== 'full' && hidden && target.matches(':focus-visible')) xsSnap('full');
  });
  body.addEventListener('wheel', event => {
    if (xIsWide() || XS.state === 'full' || event.deltaY <= 0) return;
    event.preventDefault();
    xsSnap(XS.state === 'peek' ? 'half' : 'full');
  });
}
