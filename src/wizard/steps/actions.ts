import { openExt } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { closeOverlay } from '../../shell/back/overlays';
import { html } from '../../shell/markup';
import { qzwStatus } from '../../shell/panel/panel';
import { isSure } from '../../shell/parts/ask';
import { toast } from '../../shell/toast';
import { forgetMedia } from '../media/sending';
import { forgetDraft, heldOf, isShown, keepDraft, readDraft, saveHeld } from '../queue';
import { qzwSess } from '../state';
import type { ListingDraft } from '../types';
import { act } from './act';
import { qzwRender } from './render';
import { named } from './title';

/** What can be done with a whole listing: look at it as guests will, copy it, hide it, delete it. */

/** Begins only when the server has every change; what waits for its button is not put in force by another one. */
const actSaved = (button: HTMLElement, work: (draft: ListingDraft) => Promise<void>): Promise<void> =>
  act(button, async draft => {
    if (isShown(draft) && heldOf(draft)) qzwStatus('Not saved yet', true);
    else if (await saveHeld(draft)) await work(draft);
  });

/** Opens the page that guests will see, or sends it to the owner. */
export const qzwPreview = (send: 0 | 1, button: HTMLElement): Promise<void> =>
  actSaved(button, async ({ id }) => {
    const { url } = await api<{ url: string }>('POST', `wiz/items/${id}/preview-link`, { send });
    if (send) toast(html`Sent to the business by WhatsApp/SMS`);
    else openExt(url);
  });

export const qzwDup = (button: HTMLElement): Promise<void> =>
  actSaved(button, async draft => {
    const copy = keepDraft(await api<ListingDraft>('POST', `wiz/items/${draft.id}/duplicate`, {}));
    if (qzwSess?.it !== draft) return;
    Object.assign(qzwSess, { it: copy, step: 2 });
    qzwRender();
    qzwStatus('Copy made — change what is different');
  });

export const qzwHide = (button: HTMLElement, hide: 0 | 1): Promise<void> =>
  actSaved(button, async draft => {
    await api('PATCH', `items/${draft.id}`, { status: hide ? 'hidden' : 'live' });
    await readDraft(draft.id);
    if (qzwSess?.it !== draft) return;
    qzwRender();
    qzwStatus(
      hide ? 'Hidden from guests' : draft.status === 'live' ? 'Shown again ✓' : 'Sent for approval ✓',
    );
  });

/** Throws a draft away. */
export async function qzwDel(button: HTMLElement): Promise<void> {
  if (!(await isSure(html`Delete this draft?`, { yes: html`Delete it` }))) return;
  await act(button, async draft => {
    await api('DELETE', `items/${draft.id}`);
    gone(draft);
  });
}

/** Deletes a listing for good; one with bookings is hidden instead. */
export async function qzwDelLive(button: HTMLElement): Promise<void> {
  const title = named(qzwSess!.it!.title);
  if (
    !(await isSure(html`Delete "${title}" for good? If it has bookings it is hidden instead.`, {
      yes: html`Delete it`,
    }))
  )
    return;
  await act(button, async draft => {
    const { hidden_instead } = await api<{ hidden_instead?: boolean }>(
      'POST',
      `wiz/items/${draft.id}/delete`,
      {},
    );
    toast(hidden_instead ? html`It has bookings, so it is hidden instead` : html`Deleted for good`);
    gone(draft);
  });
}

/** There is nothing left to be edited. */
function gone(draft: ListingDraft): void {
  forgetDraft(draft);
  forgetMedia(draft);
  if (qzwSess?.it !== draft) return;
  qzwSess.it = null;
  closeOverlay('qzw');
}
