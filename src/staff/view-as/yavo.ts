/*
 * Draws one sheet with two forms, for the assistant's guide and for the desks' phone numbers, and
 * saves each by itself. v9Yavo reads both and keeps them in known and desksNow, which the saves
 * hand to saveShared beside what was typed, so it has to run before them. After a save its result
 * becomes the new base and is written back into the fields.
 */
import { modAdmin } from '../../server/account/rights';
import { changesIn, type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { someWords } from '../../shell/parts/ask';
import { field, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { YavoGuide } from './types';

/** How the assistant talks and what it knows, and where guests reach a person. */

/** As it was read. */
let known: YavoGuide;
/**
 * Numbers are kept here without the plus that the fields show.
 */
let desksNow: Desks = {};

/** The team's form for how Yavo talks and what it knows. */
export const v9Yavo = (): Promise<void> =>
  openPage<[YavoGuide, Desks]>(
    () => Promise.all([api<YavoGuide>('GET', 'admin/settings'), api<Desks>('GET', 'contacts')]),
    ([guide, numbers]) => {
      // Kept from the same answer that fills the fields, so that the first save compares the form
      // with what it began from.
      [known, desksNow] = [guide, numbers];
      const { yavo_tone, yavo_guide } = guide;
      return html`${sheetHead(html`✨ Yavo — how it talks and what it knows`, {
        sub: html`Yavo answers guests in the app. Write facts and house rules here in plain words; they reach every phone at once. Yavo still never books, pays or invents places.`,
      })}<form novalidate ${on('submit', 'v9YavoSave', self)}>${field('text', 'yavo_tone', 'Tone', {
        value: yavo_tone,
        placeholder: html`Warm and short, greets with “Marhalo”`,
        more: html`maxlength="400"`,
      })}<label class="field">Facts & house rules<textarea name="yavo_guide" rows="9" maxlength="6000" placeholder="${EXAMPLE()}">${yavo_guide}</textarea></label>${buttons()}<p class="x-text" role="status"></p></form>${desks(numbers)}`;
    },
  );

/**
 * Others than admins still see the fields, with a line in place of the buttons. The second button
 * has type="button", as it would otherwise submit the form as well.
 */
const buttons = (): Html =>
  modAdmin()
    ? html`<div class="x-two"><button class="btn gold">Save</button><button type="button" class="btn" ${tap('v9YavoTry', self)}>Try a question</button></div>`
    : html`<p class="mut">Only admins can change Yavo</p>`;

/** One line each. */
const EXAMPLE = (): string =>
  [
    k29T('The office is open from 8 to 18'),
    k29T('Private trips: send people to our WhatsApp'),
    k29T('The festival begins in the last week of November'),
  ]
    .map(line => `– ${line}`)
    .join('\n');

/** False when its person went back to the form. */
async function save(form: HTMLFormElement): Promise<boolean> {
  const guide = { yavo_tone: typed(form, 'yavo_tone'), yavo_guide: typed(form, 'yavo_guide') };
  const saved = await saveShared(
    known,
    guide,
    { yavo_tone: 'Tone', yavo_guide: 'Facts & house rules' },
    body => api<YavoGuide>('PATCH', 'admin/settings', body),
  );
  // known stays as it was, so the next attempt is compared with the same base.
  if (!saved) return false;
  // Base and fields move on together. If a colleague changed the tone meanwhile and only the
  // fields took it over, the next save would take their tone for a change made here.
  known = saved;
  // The two fields are named one by one because the result may also hold mark, which has no field.
  shows(form, { yavo_tone: saved.yavo_tone, yavo_guide: saved.yavo_guide });
  return true;
}

/** What colleagues have written meanwhile stands in the form, too: the next change begins with it. */
function shows(form: HTMLFormElement, now: Record<string, string>): void {
  for (const [name, value] of Object.entries(now)) input(form, name).value = value;
}

export const v9YavoSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'yavo_guide', async () => {
    if (await save(form)) toast(SV.yavo ? html`Saved — Yavo uses it from the next question` : html`Saved`);
  });

/** Saves, and shows what a guest would read. */
export async function v9YavoTry(button: HTMLButtonElement): Promise<void> {
  // The button has to stand inside the guide's form: the values and the status line are found
  // through it.
  const form = button.form!;
  // Asked before anything is saved, so whoever gives no words has changed nothing.
  const content = await someWords(html`Ask Yavo something a guest might ask`, html`Ask`);
  if (!content) return;
  const says = form.querySelector('[role="status"]');
  draw(says, html`…`);
  // The guide is saved first because the question is sent without it. When save returns false, the
  // status line is emptied and nothing is asked.
  const done = await sendOnce(button, async () => {
    if (!(await save(form))) return draw(says, html``);
    const asked = { messages: [{ role: 'user', content }], context: {}, lang: 'en' };
    const { reply } = await api<{ reply: string }>('POST', 'yavo', asked);
    draw(says, html`${reply || html`(no answer)`}`);
  });
  // Without this the “…” would stay when sendOnce reports that the work was not done.
  if (!done) draw(says, html``);
}

// ---- people behind the desks ----

const DESKS = { plan: 'Plan my day desk', boats: 'Boats', shop: 'Shop Zandrel', support: 'Support' } as const;
/**
 * mark comes with the numbers but is no desk. It is missing from DESKS, so DESK_KEYS keeps it out
 * of the fields and of the numbers read from them.
 */
type Desks = Partial<Record<keyof typeof DESKS | 'mark', string>>;
const DESK_KEYS = Object.keys(DESKS) as (keyof typeof DESKS)[];

/**
 * “254711000001” becomes “+254711000001”; a missing or empty number gives an empty field and no
 * lone plus.
 */
const dialled = (number?: string): string => (number ? `+${number}` : '');

const desks = (numbers: Desks): Html =>
  html`<section class="x-group"><h3>Team WhatsApp numbers</h3><p class="mut">Where guests reach a person</p><form novalidate ${on('submit', 'v30Contacts', self)}>${DESK_KEYS.map(
    desk =>
      // A desk without a number may stay so.
      field('text', desk, DESKS[desk], {
        value: dialled(numbers[desk]),
        placeholder: html`07…`,
        more: html`type="tel" inputmode="tel" maxlength="20"`,
      }),
  )}<button class="btn gold wide">Save numbers</button></form><p class="mut">Several people can answer one number: link their phones to the WhatsApp Business account, or use a shared inbox.</p></section>`;

export const v30Contacts = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'plan', async () => {
    // Undoes what dialled adds: “+254711000001” goes on as “254711000001”. Only the first plus is
    // taken out, and an empty field stays an empty string.
    const numbers = Object.fromEntries(DESK_KEYS.map(desk => [desk, typed(form, desk).replace('+', '')]));
    const saved = await saveShared(desksNow, numbers, DESKS as Names<typeof numbers>, body =>
      api<Desks>('PATCH', 'team/contacts', changesIn(desksNow, body)),
    );
    if (!saved) return;
    desksNow = saved;
    // Goes through DESK_KEYS and not through the result, so a desk that is missing there gets an
    // empty field instead of keeping its old text.
    shows(form, Object.fromEntries(DESK_KEYS.map(desk => [desk, dialled(saved[desk])])));
    toast(html`Saved`);
  });
