import './undo-bar.css';
import type { Word } from '../../words';
import { type Html, html, label } from '../markup';
import { tap } from '../operations-table';
import { $, draw, insert } from '../page';
import { toRead } from '../text/reading-time';

/** The bar over the foot of the screen with which something just done is taken back. */

let undo: (() => void) | undefined;
let hiding: ReturnType<typeof setTimeout> | undefined;
let comes = 0;

function show(text: Html, offer: Word | false, ms: number): void {
  const bar = $('k26un') ?? insert($('frame')!, 'append', html`<div id="k26un" role="status"></div>`);
  draw(bar, html`<span>${text}</span>${offer && html`<button ${tap('k26UndoGo')}>${label(offer)}</button>`}`);
  // From the next frame on it slides in, also when it was just made.
  comes = requestAnimationFrame(() => bar.classList.add('on'));
  clearTimeout(hiding);
  hiding = setTimeout(hideBar, toRead(bar.textContent, ms));
}

/** Makes way for something that lies there. */
export function hideBar(): void {
  cancelAnimationFrame(comes);
  clearTimeout(hiding);
  undo = undefined;
  $('k26un')?.classList.remove('on');
}

/** Says what was done and offers to take it back, for six seconds or as long as it takes to see what has changed. */
export function k26Undo(text: Html, action: () => void, ms = 6000): void {
  undo = action;
  show(text, 'Undo', ms);
}

/** The same bar with another offer, or none. */
export function k26Bar(text: Html, offer?: Word, action?: () => void, ms = 7000): void {
  undo = action;
  show(text, offer ?? false, ms);
}

/** A short word about what was done, which can be taken back when an action is given. */
export function k37Snack(text: Html, action?: () => void): void {
  undo = action;
  show(text, action !== undefined && 'Undo', action ? 4500 : 2600);
}

export function k26UndoGo(): void {
  const action = undo;
  hideBar();
  action?.();
}
