/*
 * Lets a person put one question to local businesses: a sheet with a topic and a text, then one
 * request, then the server's reply as a toast. v5Ask draws the form and binds its submit by name
 * to sendLocalQuestion, which checks the text before anything is sent. The sheet closes only once
 * an answer has come.
 */
import { LETTERS } from '../../places/limits';
import { needName } from '../../server/account/need-account';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html, label } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';

/** One question for three businesses that know. */

const ABOUT: [cat: string, name: Word][] = [
  ['experience', 'Sails & experiences'],
  ['stay', 'Places to stay'],
  ['food', 'Food'],
  ['transport', 'Boats'],
  ['shop', 'Crafts'],
  ['service', 'Services'],
];

/** A question that goes to three businesses. */
export function v5Ask(): void {
  // Comes before the question for a name, so that nobody fills that in while nothing can be sent.
  if (!SV.on) return void xOffline();
  // needName is given this same call, so that asking can be taken up again once the name is there.
  if (!needName(call('v5Ask'))) return;
  openSheet(
    html`${sheetHead(html`❓ Ask a local`, {
      sub: html`Your question goes to up to 3 local businesses. Their answers come to Messages.`,
    })}<form novalidate ${on(
      'submit',
      'sendLocalQuestion',
      self,
    )}><label class="field">${label('About|topic')}<select name="cat">${ABOUT.map(
      ([cat, name]) => html`<option value="${cat}">${label(name)}</option>`,
    )}</select></label><label class="field">Your question<textarea name="body" rows="3" maxlength="${LETTERS.question}" placeholder="Sunset sail for 6 people on Saturday — what does it cost?"></textarea></label><button class="btn gold wide">Send</button></form>`,
  );
}

export function sendLocalQuestion(form: HTMLFormElement): Promise<void> | void {
  const question = { cat: typed(form, 'cat'), body: typed(form, 'body') };
  // Only the text is checked, because the list of topics has no blank choice.
  if (!question.body) return fieldError(form, 'body', 'Write your question');
  return sendForm(form, 'body', async () => {
    const sent = await oneTap<{ message: string }>('ask', question);
    // No answer leaves the sheet open with what was written still in it.
    if (!sent) return;
    closeSheetOf(form);
    toast(html`${serverText(sent.message)}`, 5000);
  });
}
