import './dialog.css';
import { hideOverlay, type OverlayId, overlayCloser, showOverlay } from '../back/overlays';
import { type Html, html } from '../markup';
import { insert } from '../page';

/** Asks something that stands over everything until it is answered. Back and Escape leave it without an answer. */
export function answered<T>(
  id: OverlayId,
  title: Html,
  body: Html,
  drawn: (dialog: HTMLDialogElement, done: (answer?: T) => void) => void,
): Promise<T | undefined> {
  const dialog = insert(
    document.body,
    'append',
    html`<dialog id="${id}" class="x-dialog" aria-labelledby="${id}T"><h2 id="${id}T">${title}</h2>${body}</dialog>`,
  ) as HTMLDialogElement;
  return new Promise(resolve => {
    const done = (answer?: T): void => {
      hideOverlay(id);
      dialog.remove();
      resolve(answer);
    };
    const back = (): void => done();
    dialog.oncancel = back;
    overlayCloser(id, back);
    drawn(dialog, done);
    dialog.showModal();
    showOverlay(id);
  });
}
