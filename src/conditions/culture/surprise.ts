/*
 * Turns a short form about an occasion into one English sentence and hands it on in one of two
 * ways. Submitting closes the sheet and passes the sentence to Yavo with a request for a timeline;
 * the other button opens a request form for businesses, already filled in. Both build on
 * `surpriseText`, so a change to its wording reaches both.
 */
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { field, filled, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';

/** An occasion becomes a plan: Yavo puts it together. */

const OCCASIONS: readonly Word[] = ['Birthday', 'Anniversary', 'Proposal', 'Honeymoon', 'Just because'];

/**
 * The value stays the word from the list whatever the label shows, because it goes into the
 * English sentence.
 */
const occasions = (): Html =>
  html`<label class="field">Occasion<select name="occasion">${OCCASIONS.map(
    one => html`<option value="${String(one)}">${label(one)}</option>`,
  )}</select></label>`;

/**
 * The second button has `type="button"`, so it does not submit the form to Yavo; it passes itself
 * and reaches the fields through its form.
 */
export const funSurprise = (): void =>
  openSheet(
    html`${sheetHead(html`🎁 Surprise planner`, {
      sub: html`Tell us the occasion — Yavo builds a plan from Zandrel’s real listings, and you can send it to local businesses to quote.`,
    })}<form novalidate ${on('submit', 'funSurpriseGo', self)}>${occasions()}<label class="field">When<input type="date" name="day" min="${townDay()}"></label>${field('whole', 'people', 'People', { value: '2' })}${field('whole', 'budget', 'Budget (KES)', { placeholder: html`30000` })}<label class="field">They love…<input name="love" maxlength="200" placeholder="the sea, good food, quiet, music…"></label><div class="x-stack"><button class="btn gold wide">✨ Ask Yavo for a plan</button><button type="button" class="btn wide" ${tap(
      'surpriseOffers',
      self,
    )}>🙋 Ask businesses</button></div></form>`,
  );

/** The occasion in one sentence; Yavo reads English. */
function surpriseText(form: HTMLFormElement): string {
  // Each of these may be empty, and then its part of the sentence falls away.
  const [day, budget, love] = ['day', 'budget', 'love'].map(name => typed(form, name));
  // An empty or zero number counts as one person.
  const people = Number(typed(form, 'people')) || 1;
  // A birthday for 2 with budget 30000, no day and the wish "music" gives "Birthday surprise in
  // Zandrel for 2 people, budget KES 30000. They love music." It ends with a full stop either way,
  // so callers can add a sentence.
  return `${typed(form, 'occasion')} surprise in Zandrel${day && ` on ${day}`} for ${people} people${
    budget && `, budget KES ${budget}`
  }.${love && ` They love ${love}.`}`;
}

export function funSurpriseGo(form: HTMLFormElement): void {
  // The fields are read before the sheet that holds them closes.
  const wish = surpriseText(form);
  closeSheetOf(form);
  run(
    call(
      'xYavo',
      `Plan a ${wish} Suggest a timeline (sail, dinner, stay, extras like henna or musicians) from real Marhalo Zandrel listings, and keep it a surprise.`,
    ),
  );
}

/** The same wish as a request to the town; its sender reads it before it goes. */
export const surpriseOffers = (button: HTMLButtonElement): void => {
  const form = button.form!;
  if (!filled(form)) return;
  // Day and budget go along as separate values too, so that the request form gets them apart from
  // the text.
  void run(
    call('reqForm', {
      cat: 'experience',
      body: `Planning a ${surpriseText(form)} Please offer what you can arrange.`,
      when: typed(form, 'day'),
      budget: typed(form, 'budget'),
    }),
  );
};
