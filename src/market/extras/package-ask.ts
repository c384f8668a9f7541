/*
 * Asks businesses for one price for a house together with chosen extras. k32Pkg loads the extras
 * and opens a form with a box for each; submitting it calls k32PkgGo, which checks the choice and
 * the sign-in before it sends the request. The two share no state but the form and the house's
 * server id.
 */
import type { Extra } from './types';
import './extras.css';
import { itemBySrv } from '../../places/catalogue/find';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { extrasNow, k32Extras } from './extras-of';

/** One price for a house and all that goes with it: the guest asks, the businesses answer. */

const wish = ({ key, label }: Extra): Html =>
  html`<label class="check"><input type="checkbox" name="extra" value="${key}"> ${serverText(label)}</label>`;

export async function k32Pkg(srvId: number): Promise<void> {
  // The answer is not used directly: waiting fills the store from which extrasNow reads while the
  // sheet is drawn.
  await k32Extras({ srvId });
  openSheet(
    html`${sheetHead(html`Ask for a package price`, {
      sub: html`The businesses can answer with one price for the whole package. If they do, it becomes a listing at that same price for everyone.`,
    })}<form novalidate ${on('submit', 'k32PkgGo', srvId, self)}>${field('whole', 'nights', 'Nights', { value: '7', more: html`min="1" max="60"` })}<fieldset class="pk-x">${extrasNow(
      srvId,
    )?.extras.map(
      wish,
    )}</fieldset><label class="field">Anything else (optional)<textarea name="note" rows="2" maxlength="200"></textarea></label><button class="btn gold wide">Send</button></form>`,
  );
}

export async function k32PkgGo(srvId: number, form: HTMLFormElement): Promise<void> {
  // FormData holds ticked boxes only, so this is the list of chosen keys, such as "cook".
  const extras = new FormData(form).getAll('extra').map(String);
  if (!extras.length) return toast(html`Pick what you want in the package`);
  // Stops before anything is sent and leaves the package form unsent.
  if (!SV.user) {
    toast(html`Sign in first, so the answer reaches you`);
    return void run(call('openAccount', 'in'));
  }
  // An empty field gives 0 and a text NaN; both become one night.
  const nights = Number(typed(form, 'nights')) || 1;
  await sendForm(form, 'nights', async () => {
    const asked = { item_id: srvId, nights, extras, note: typed(form, 'note') };
    const sent = await oneTap('package-requests', asked, {
      what: html`A package price for ${itemBySrv(srvId)?.name}`,
      says: true,
    });
    // Undefined means that it was not sent: the sheet stays open with what was typed, and no
    // success is told.
    if (sent === undefined) return;
    closeSheet();
    toast(html`Sent. You will hear back here.`);
  });
}
