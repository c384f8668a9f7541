import './privacy.css';
import { forgetPerson } from '../../server/account/account';
import { accountGone } from '../../server/account/account-gone';
import { NOBODY, whose } from '../../server/account/person';
import { v310Put } from '../../server/copies/kept-values';
import { api } from '../../server/requests/api';
import { noNetwork, RequestFailure } from '../../server/requests/failure';
import { newKey, nextMoment, save } from '../../server/requests/outbox';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { forgetPages } from '../../shell/views/view-stack';
import { rerender } from '../../shell/views/views';
import { storyPlace } from '../stay/state';

/** The two ends of being signed in: for now, and for good. */

/** What has to end while the person is still signed in. */
export const signingOut = hookPoint('signingOut', async (): Promise<void> => {});

export async function signOut(): Promise<void> {
  closeSheet();
  await signingOut();
  // It goes out with the token that is about to be forgotten; without signal it waits for it.
  const end = { key: newKey(), headers: { 'X-QZ-Token': SV.token } };
  api('POST', 'auth/logout', {}, end).catch(error => {
    const { key, headers: h } = end;
    if (noNetwork(error)) save({ m: 'POST', p: 'auth/logout', d: {}, key, h, at: nextMoment(), who: NOBODY });
  });
  forgetPerson();
  forgetPages();
  toast(html`Signed out`);
  rerender();
}

/** Ends the account, after the person has typed that they mean it. */
export function careDelete(): void {
  openSheet(
    html`${sheetHead(html`🗑 Delete my account`)}<p>This removes your posts, comments, reactions, reviews and requests, and wipes your name, phone, email and photo. Your businesses are taken off the map. You will be signed out.</p
    ><p class="mut in-gap">Bookings and payments stay in Marhalo Zandrel's accounts (tax law), without your name. Paid bookings that aren't finished must be done first. Want a copy first? <button
    class="link" ${tap('careExport', self)}>Download my data</button>.</p><form novalidate ${on('submit', 'careDeleteGo', self)}>${field(
      'text',
      'confirm',
      'Type DELETE to confirm',
      { placeholder: 'DELETE', more: html`autocapitalize="characters" spellcheck="false"` },
    )}<div id="careLost" role="alert"></div><button class="btn wide danger">Delete my account for good</button></form>`,
  );
}

/** Something paid for that ends with the account: its person gives it up, or has it paid back first. */
function lost(what: string, given = false): Html {
  const says = serverText(what);
  return html`<section class="x-card care-lost"><p><b>${says}</b></p><button type="button" class="btn wide" ${tap(
    'waChat',
    `Hello Marhalo Zandrel, I want to delete my account. Please pay this back first: ${what}`,
  )}>Ask the team to pay it back</button><label class="check"><input type="checkbox" name="gives_up" value="${what}" ${
    given && 'checked'
  }>I give it up</label></section>`;
}

export const careDeleteGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'confirm', async () => {
    // The server alone decides whether this is a yes.
    const gives_up = new FormData(form).getAll('gives_up').map(String);
    try {
      await api('POST', 'me/delete', { confirm: input(form, 'confirm').value, gives_up });
    } catch (error) {
      if (!(error instanceof RequestFailure) || error.reason !== 'unspent') throw error;
      return draw($('careLost'), html`${gives_up.map(what => lost(what, true))}${lost(error.said)}`);
    }
    accountGone(whose());
    await v310Put(storyPlace(whose()), undefined);
    forgetPerson();
    forgetPages();
    closeSheetOf(form);
    toast(html`Your account is deleted. Kwaheri — you are always welcome back.`, 5000);
    rerender();
  });
