import type { Word } from '../../words';
import { html, label } from '../markup';
import { $, clear, insert } from '../page';
import { cover, uncover } from './cover';
import { hideOverlay, type OverlayId, overlayCloser, overlayOpen, showOverlay } from './overlays';

/** Pictures over the whole screen, through which one leafs. */

/** The layer of a viewer, made when it is first needed; the arrow keys leaf in it. */
export function viewerLayer(
  id: OverlayId,
  name: Word,
  leaf: (by: 1 | -1) => void,
  close: () => void,
): HTMLElement {
  const there = $(id);
  if (there) return there;
  const layer = insert(
    document.body,
    'append',
    html`<div id="${id}" role="dialog" aria-modal="true" aria-label="${label(name)}" tabindex="-1"></div>`,
  );
  layer.addEventListener('keydown', ({ key, target }) => {
    // In a text they move the cursor.
    if (/^Arrow(Left|Right)$/.test(key) && !(target instanceof HTMLInputElement))
      leaf(key === 'ArrowLeft' ? -1 : 1);
  });
  overlayCloser(id, close);
  return layer;
}

export function openViewer(id: OverlayId): void {
  const layer = $(id)!;
  if (!overlayOpen(id)) cover(layer);
  showOverlay(id);
  layer.focus({ preventScroll: true });
}

/** Emptying it also stops a film. */
export function closeViewer(id: OverlayId): void {
  const layer = $(id);
  if (!layer || !overlayOpen(id)) return;
  clear(layer);
  hideOverlay(id);
  uncover(layer);
}
