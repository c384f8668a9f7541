/*
 * Tells one tap from two. A pointerdown notes first whether a finger is used; the click that
 * follows is then held back in the capture phase, and either a second one likes the thing or the
 * button's own actions run after 280 ms.
 */
import { k22Calm, k22Tick } from '../../shell/motion';
import { actionsOf, call, run, runTapped, self } from '../../shell/operations-table';
import { K30 } from '../pop/pop-card';

/** With a finger, the picture of a list card waits a moment before it opens: a second tap likes the thing instead. */

const WAIT = 280;

let finger = false;
let held: { button: Element; opening: ReturnType<typeof setTimeout> } | undefined;

function pressed({ pointerType, target }: PointerEvent): void {
  finger = pointerType === 'touch';
  K30.from = finger ? (target as Element).closest('[data-card]') : null;
}

function tapped(event: MouseEvent): void {
  const button = (event.target as Element).closest<HTMLElement>('[data-twice]');
  // A click from the keyboard has a detail of 0 and goes on untouched, even when the last pointer
  // was a finger.
  if (!button || !finger || event.detail === 0 || event.defaultPrevented) return;
  event.stopPropagation();
  // A tap on another button within the wait also drops the first one's opening, so only the later
  // one opens.
  clearTimeout(held?.opening);
  if (held?.button === button) {
    held = undefined;
    return like(button, event);
  }
  const opening = setTimeout(() => {
    held = undefined;
    runTapped(actionsOf(button), button);
  }, WAIT);
  held = { button, opening };
}

function like(button: HTMLElement, { clientX, clientY }: MouseEvent): void {
  k22Tick(12);
  void run(call('v31Like', button.dataset.twice!, self, true), button);
  if (!k22Calm()) void import('./flying-heart').then(({ flyHeart }) => flyHeart(clientX, clientY));
}

export function installDoubleTap(): void {
  document.addEventListener('pointerdown', pressed, { capture: true, passive: true });
  document.addEventListener('click', tapped, true);
}
