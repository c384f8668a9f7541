/*
 * Asks what is wrong with the place on the card now shown, and sends the answer to the team as
 * feedback. The place's key and name are put into the form's submit operation when the sheet is
 * drawn, so the report doesn't look up the shown card again.
 */
import { settings } from '../../server/link/settings';
import { sendForm } from '../../server/requests/send-form';
import { send } from '../../server/usage/tell-team';
import { html, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { shownNow } from './swipe-card';

/** People tell the team that a pin is wrong or a place has closed. */

const WRONG: Word[] = [
  'The pin is in the wrong place',
  'It has closed',
  'The details are wrong',
  'Something else',
];

export function v37Report(): void {
  const shown = shownNow();
  // Without a shown card there is nothing to report on, and no sheet opens.
  if (!shown) return;
  const { kind, id, place } = shown;
  openSheet(
    html`${sheetHead(html`${place.name}`, {
      sub: html`What is wrong? The team checks every report.`,
    })}<form novalidate ${on('submit', 'sendPinReport', `${kind}:${id}`.slice(0, 30), place.name, self)}>${WRONG.map(
      (wrong, i) =>
        html`<label class="check"><input type="radio" name="wrong" value="${i}" ${i === 0 && html`checked`}>${label(wrong)}</label>`,
    )}<label class="field">More (optional)<textarea name="more" rows="3" maxlength="600" placeholder="e.g. it is two doors further along, by the blue door"></textarea></label><button class="btn gold wide">Send</button></form>`,
    'sheet2',
  );
}

export const sendPinReport = (at: string, name: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'more', () => {
    // The radio's value is an index into `WRONG`: "1" gives "It has closed". Reordering the list
    // changes form and report together.
    const [wrong, more] = [WRONG[Number(typed(form, 'wrong'))], typed(form, 'more')];
    // An empty `more` adds neither colon nor text.
    const text = `${wrong} — ${name}${more && `: ${more}`}`;
    const report = { kind: 'report', text, at, v: settings.version };
    return send('feedback', report, html`✅ Asante — the team has it`, 'sheet2');
  });
