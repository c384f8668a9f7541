import '../../shell/calendar/calendar.css';
import './calendar.css';
import { hideOverlay, overlayCloser, overlayOpen, showOverlay } from '../../shell/back/overlays';
import { type Html, html, label } from '../../shell/markup';
import { $, insert, redraw } from '../../shell/page';
import { leaveOverlay } from '../../shell/sheets/unsent';
import type { Word } from '../../words';

/** The calendar lies over the app, and what is on lies over the calendar. */
type Layer = 'v30Cal' | 'v30Pop';

/** Where the keyboard was before each of them. */
const from: Partial<Record<Layer, HTMLElement>> = {};

function made(id: Layer, name: Word): HTMLElement {
  const layer = insert(
    document.body,
    'append',
    html`<div id="${id}" class="cl-l" role="dialog" aria-modal="true" aria-label="${label(name)}" tabindex="-1"><div class="cl"></div></div>`,
  );
  layer.addEventListener('click', ({ target }) => target === layer && leaveOverlay(id));
  return layer;
}

/** Shows a layer with this content, or draws it again where it stands. */
export function showLayer(id: Layer, name: Word, content: Html, close: () => void): void {
  const layer = $(id) ?? made(id, name);
  redraw(layer.firstElementChild, html`<div class="cl">${content}</div>`);
  if (overlayOpen(id)) return;
  overlayCloser(id, close);
  from[id] = document.activeElement as HTMLElement;
  showOverlay(id);
  $('frame')?.toggleAttribute('inert', true);
  layer.firstElementChild!.scrollTop = 0;
  layer.focus({ preventScroll: true });
}

export function hideLayer(id: Layer): void {
  if (!overlayOpen(id)) return;
  hideOverlay(id);
  $('frame')?.toggleAttribute('inert', overlayOpen('v30Cal') || overlayOpen('v30Pop'));
  from[id]?.focus({ preventScroll: true });
}
