import './explore-banner.css';
import { MC } from '../map/mc';
import { html } from '../shell/markup';
import { setActions } from '../shell/operations-table';
import { insert } from '../shell/page';
import { mount } from './banner/banner';
import { countView } from './counted';
import { entriesFor, readNews } from './entries';
import { promoLoad } from './promos';

/** The moving banner at the end of Explore: one advert after the other, for as long as it is seen. */

const TURN = 4500;

let place: HTMLElement | undefined;
let turning: ReturnType<typeof setInterval> | undefined;
/** Whose turn it is. */
let turn = 0;

function show(by: number): void {
  if (!place) return;
  const entries = entriesFor('top');
  turn = (turn + by + entries.length) % entries.length;
  const entry = entries[turn]!;
  const button = place.querySelector('button') ?? insert(place, 'append', html`<button></button>`);
  setActions(button, entry.f);
  mount(button, entry, by < 0);
  if (entry.pid) countView(entry.pid);
}

function goOn(): void {
  clearInterval(turning);
  turning = setInterval(() => {
    // Whoever has reached it with the keyboard reads it in peace.
    if (!document.hidden && !MC.moving && !place?.querySelector(':focus-visible')) show(1);
  }, TURN);
}

export function play(where: HTMLElement): void {
  place = where;
  place.classList.remove('rests');
  step(0);
  void Promise.all([promoLoad(), readNews()]);
}

export function rest(): void {
  clearInterval(turning);
  place?.classList.add('rests');
  place = undefined;
}

/** A swipe leads on or back. */
export function step(by: number): void {
  show(by);
  goOn();
}
