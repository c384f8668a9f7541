/*
 * Opens a sheet with a small form for the caption of the picture now showing on the open card, and
 * sends what was typed to the server. The form hands the listing's server id and the picture's key
 * on to k37CapSave, so saving asks nothing of the card.
 */
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { qzBack } from '../../shell/back/back';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { forgetRecord, knownRecord } from '../catalogue/item-record';
import { captionSaved, v331Key } from '../lightbox/captions';
import { captionOf } from './pop-caption';
import { K30 } from './pop-card';
import { shownPicture } from './pop-gallery';

/** Whoever looks after a listing says what its photo shows. */
export function k37CapEdit(): void {
  const { d } = K30.pop!;
  // Where the gallery gives no address, the first picture of the card stands in.
  const { i, address = d.pics[0] } = shownPicture();
  const id = d.it?.srvId;
  if (!id || !address) return;
  const now = captionOf(knownRecord(d.it!).attrs?.photo_caps, address);
  openSheet(
    html`${sheetHead(html`Caption`)}<img class="k37p" src="${address}" alt=""><form ${on('submit', 'k37CapSave', id, v331Key(address), self)}><label class="field">What the photo shows, in a few words<input name="text" maxlength="120" value="${now}"></label><button class="btn gold wide">Save</button></form>`,
  );
  // The card comes back with this photo.
  K30.picture = i + 1;
}

export const k37CapSave = (id: number, url: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'text', async () => {
    // Read before the request, since the sheet may be gone when the answer comes. If the request
    // fails, none of the steps after it run.
    const text = typed(form, 'text');
    await api('POST', `items/${id}/caption`, { url, text });
    captionSaved(url, text);
    forgetRecord(id);
    // Whoever closed the sheet while the request ran has already gone back; a second step would
    // leave the card too.
    if (form.isConnected) qzBack();
    toast(html`Saved`);
  });
