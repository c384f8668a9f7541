import './fields.css';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { WHOLE } from '../../shell/parts/form';
import { asWritten } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { typedOf } from '../queue';
import { qzwSess } from '../state';
import type { WizardField } from '../types';

/** The questions of the catalogue, drawn by their types; `answers.ts` takes what is answered. */

/** Lengths of time as minutes and words. */
const QZW_DURATIONS: [minutes: number, words: Word][] = [
  [30, '30 min'],
  [60, '1 hour'],
  [90, '1½ hours'],
  [120, '2 hours'],
  [180, '3 hours'],
  [240, '4 hours'],
  [300, '5 hours'],
  [360, 'Half day (6 h)'],
  [480, 'Full day (8 h)'],
  [1440, 'Overnight'],
  [2880, '2 days'],
];

/** Marks what has to be answered before the listing can go live. */
export const needed = (): Html => html`<i class="qzw-req" title="Needed">*</i>`;

export const hint = (text: Html | false | undefined): Html | false =>
  text ? html`<small class="mut">${text}</small>` : false;

const question = ({ l, req, u, h }: WizardField): Html =>
  html`${serverText(l)}${req && html` ${needed()}`}${u && html` (${serverText(u)})`}${hint(h ? html`${serverText(h)}` : undefined)}`;

/** One choice as a chip; it keeps its value beside its words, which may be in another language. */
export const chip = (words: Html, value: string | number, chosen: boolean, does: Html): Html =>
  html`<button type="button" aria-pressed="${String(chosen)}" data-v="${value}" ${does}>${words}</button>`;

const chips = (field: WizardField, all: Html[], more?: Html | false): Html =>
  html`<fieldset class="chooser"><legend>${question(field)}</legend>${all}${more}</fieldset>`;

const input = (field: WizardField, key: string, kind: Html): Html =>
  html`<label class="field">${question(field)}<input name="attrs.${key}" ${kind} ${on('input', 'qzwAnswer', key, self)}></label>`;

const texts = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : []);

type Draw = (field: WizardField, value: unknown, key: string) => Html;

const DRAW: Record<WizardField['t'], Draw> = {
  num: (field, value, key) =>
    input(
      field,
      key,
      field.u === 'KES'
        ? html`data-kind="price" ${WHOLE()} value="${String(value ?? '')}"`
        : html`inputmode="decimal" maxlength="12" value="${typeof value === 'number' ? asWritten(value) : String(value ?? '')}"`,
    ),
  text: (field, value, key) => input(field, key, html`maxlength="300" value="${String(value ?? '')}"`),
  date: (field, value, key) => input(field, key, html`type="date" value="${String(value ?? '')}"`),
  area: (field, value, key) =>
    html`<label class="field">${question(field)}<textarea rows="3" maxlength="2000" ${on('input', 'qzwAnswer', key, self)}>${String(
      value ?? '',
    )}</textarea></label>`,
  bool: ({ l, h, d }, value, key) =>
    html`<label class="check"><input type="checkbox" ${(value ?? d) === true && html`checked`} ${on('input', 'qzwAnswer', key, self)}><span><b>${serverText(
      l,
    )}</b>${hint(h ? html`${serverText(h)}` : undefined)}</span></label>`,
  dur: (field, value, key) =>
    chips(
      field,
      QZW_DURATIONS.map(([minutes, words]) =>
        chip(label(words), minutes, Number(value) === minutes, tap('qzwChoose', key, minutes, self)),
      ),
    ),
  // An answer that is no longer offered stays as one more choice.
  sel: (field, value, key) =>
    chips(
      field,
      [...new Set([...(field.o ?? []), ...texts(value ? [value] : [])])].map(one =>
        chip(html`${serverText(one)}`, one, value === one, tap('qzwChoose', key, one, self)),
      ),
    ),
  multi: (field, value, key) => {
    const chosen = texts(value);
    const all = new Set([...(field.o ?? []), ...chosen]);
    return chips(
      field,
      [...all].map(one =>
        chip(html`${serverText(one)}`, one, chosen.includes(one), tap('qzwTick', key, self)),
      ),
      field.own && ownEntry(key),
    );
  },
};

/** Sends what is typed with a tap or with the keyboard's own key. */
const ownEntry = (key: string): Html =>
  html`<span class="qzw-own"><input aria-label="Something else" placeholder="Something else…" maxlength="40" enterkeyhint="done" value="${typedOf(qzwSess?.it)[key]}" ${on('input', 'qzwType', key, value)}><button type="button" class="btn" ${tap(
    'qzwOwn',
    key,
    self,
  )}>Add</button></span>`;

/** One question with its answer, kept under `prefix` and its key. */
export const qzwField = (field: WizardField, value: unknown, prefix = ''): Html =>
  DRAW[field.t]?.(field, value, prefix + field.k) ?? html``;
