import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { sheetHead } from '../parts/parts';
import { toast } from '../toast';
import { openSheet } from './sheets';

/** Somebody came by a link, and has tapped nothing yet. */
let cameByLink = false;

/** Opens once more what the link has opened; nothing for whoever came without one. */
export let linkAgain = (): void => {};

const isTouched = (): void => {
  cameByLink = false;
};

export function openByLink(open: () => void): void {
  cameByLink = true;
  // A reader that speaks the screen only clicks.
  for (const touch of ['pointerdown', 'keydown', 'click'])
    addEventListener(touch, isTouched, { once: true, capture: true });
  linkAgain = () => openByLink(open);
  open();
}

/**
 * Something cannot be opened, for this reason. Whoever came by a link for it alone knows nothing of the screen behind it: there it
 * stays until they have read it.
 */
export function notOpened(why: Html): void {
  if (!cameByLink) return toast(why, 3500);
  openSheet(
    html`${sheetHead(html`This link does not open`)}<p role="status">${why}</p><p class="mut">Was it cut off in the message? Then ask whoever sent it for the whole link.</p><div class="x-stack"><button class="btn wide" ${tap('closeSheet')}>See the town</button></div>`,
  );
}
