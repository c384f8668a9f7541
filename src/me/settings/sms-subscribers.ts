/*
 * Lets a business write one SMS to its subscribers. xShopAlert opens a sheet with a form that
 * remembers which business it was opened for, and submitting it leads to xShopAlertGo. That one
 * asks for confirmation, sends the text, closes the sheet and says how many phones were reached.
 */
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { dotted, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';

/** A business writes one short SMS to everybody who wants to hear of such things. */

export const xShopAlert = (of = workedOn()): void =>
  openSheet(
    html`${sheetHead(html`📣 SMS your subscribers`, {
      sub: dotted(
        whichBusiness(of),
        html`Goes to everyone subscribed to fish arrivals (fish sellers) or shop offers. Up to 3 a day. Your phone number is added.`,
      ),
    })}<form novalidate ${on('submit', 'xShopAlertGo', of, self)}><label class="field">Your message<textarea name="text" rows="3" maxlength="200" placeholder="Changu fresh now, KES 600 a kilo"></textarea></label><button class="btn gold wide">Send</button></form>`,
  );

/**
 * The business arrives as an argument from the form, so the message goes out for the one named in
 * the sheet's heading, even if workedOn() would give another by now.
 */
export async function xShopAlertGo(of: string, form: HTMLFormElement): Promise<void> {
  const text = typed(form, 'text');
  // A message to many people cannot be called back, so a text goes on only when sure() agrees;
  // until then the submit ends here. An empty text skips the question, as there is nothing to
  // confirm, and goes straight on to sendForm.
  if (text && !sure(form.querySelector('button')!, 'Send it to everybody?')) return;
  await sendForm(form, 'text', async () => {
    const { sent } = await api<{ sent: number }>('POST', ofBusiness(of, 'provider/alert'), { text });
    // Reached only after the server has answered. When the request fails the sheet stays open, and
    // the written text is still there to send again.
    closeSheetOf(form);
    toast(html`📣 Sent to ${sent} [phone|phones]`);
  });
}
