import './dialog.css';
import {
  closeOverlay,
  hideOverlay,
  type OverlayId,
  overlayCloser,
  overlayOpen,
  showOverlay,
} from '../back/overlays';
import { type Html, html } from '../markup';
import { insert } from '../page';

/** Asks something that stands over everything until it is answered. Back and Escape leave it without an answer. */
export function answered<T>(
  id: OverlayId,
  title: Html,
  body: Html,
  drawn: (dialog: HTMLDialogElement, done: (answer?: T) => void) => void,
): Promise<T | undefined> {
  // Of two that are asked one right after the other, the last is meant.
  if (overlayOpen(id)) closeOverlay(id);
  const dialog = insert(
    document.body,
    'append',
    html`<dialog id="${id}" class="x-dialog" aria-labelledby="${id}T"><h2 id="${id}T">${title}</h2>${body}</dialog>`,
  ) as HTMLDialogElement;
  return new Promise(resolve => {
    const done = (answer?: T): void => {
      // Only now can the keyboard go back to where it was.
      dialog.close();
      hideOverlay(id);
      dialog.remove();
      resolve(answer);
    };
    const back = (): void => done();
    dialog.oncancel = back;
    overlayCloser(id, back);
    drawn(dialog, done);
    showOverlay(id);
    dialog.showModal();
  });
}
