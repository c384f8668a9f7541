/*
 * Draws the choice of what is being listed, in sections that a search narrows. The search text and
 * the wish to see every kind live in the session, and the list is worked out from them at each
 * drawing. Typing draws only the list again, while switching between health kinds and all kinds
 * draws the whole step.
 */
import './kind.css';
import { plain } from '../../places/search/sentence/letters';
import { qzMatch } from '../../places/search/sentence/match';
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { searchField } from '../../shell/parts/search-field';
import { serverText } from '../../shell/text/words';
import { isHealth, qzwSections } from '../catalog';
import { qzwSess } from '../state';
import type { WizardSection, WizardType } from '../types';
import { qzwRender } from './render';

/** Step 1: what it is. */

export const kindStep = (): Html =>
  html`<h2>What are you listing?</h2><p class="mut">Choose the closest. The next steps ask only what fits it.${
    isHealth() &&
    html` <button class="link" ${tap('qzwAllKinds')}>${
      qzwSess!.allKinds ? html`Show only health kinds` : html`Show every kind`
    }</button>`
  }</p>${!qzwSess!.it?.kind && otherWays()}${searchField('Search', on('input', 'qzwFind', value), {
    value: qzwSess!.q,
    placeholder: 'Search: sunset sail, villa, kikoi…',
  })}${kindList()}`;

/** A product may begin with its photo, and a shop with all of its products. */
const otherWays = (): Html =>
  html`<div class="x-buttons">${filePicker('image', html`📷 Start from a photo`, on('change', 'qzwStartPhoto', self), { many: true })}<button class="btn" ${tap(
    'qzwBulk',
    qzwSess!.as,
  )}>📦 Add many products</button></div><p class="mut">Take a photo of the product — the AI picks what it is and fills the details for you to check.</p>`;

/** Shows the kinds that fit what is typed. */
export function qzwFind(text: string): void {
  // The text is stored before the list is drawn, because the list reads it from the session. The
  // search field lies outside the part that is replaced and keeps what is being typed.
  qzwSess!.q = text;
  redraw($('qzwKinds'), kindList());
}

export function qzwAllKinds(): void {
  // The button's own words change with this as well, so drawing the list alone would not do.
  qzwSess!.allKinds = !qzwSess!.allKinds;
  qzwRender();
}

const kindList = (): Html => {
  // A section with no fitting kind gives false and is dropped here; when none is left, the message
  // takes the place of the list.
  const sections = qzwSections().map(group).filter(Boolean);
  return html`<div id="qzwKinds">${
    sections.length ? sections : html`<p class="mut" role="status">Nothing matches — try another word.</p>`
  }</div>`;
};

/** Whether the words of a kind hold what is typed, in English or in the person's own language; things are called as in the search. */
function fits({ label, h = '' }: WizardType, section: string): boolean {
  // The label and the section's name each count in both languages, so typing a section's name
  // shows all its kinds that are offered. The hint `h` counts only in the looser match, not as a
  // plain piece of text.
  const { q } = qzwSess!;
  const words = [label, section].flatMap(text => [text, serverText(text)]).join(' ');
  return plain(words).includes(plain(q)) || qzMatch(`${words} ${h} ${serverText(h)}`, q);
}

function group(section: WizardSection): Html | false {
  const current = qzwSess!.it?.kind;
  const { key, label, types } = section;
  // A kind that is switched off is shown only to a listing that already has it, so that its
  // present choice can still be seen.
  const shown = types.filter(type => (!type.off || `${key}.${type.key}` === current) && fits(type, label));
  return (
    shown.length > 0 &&
    html`<h3>${serverText(label)}</h3><div class="qzw-kinds">${shown.map(type => card(key, type, current))}</div>`
  );
}

const card = (section: string, { key, label, h }: WizardType, current: string | undefined): Html => {
  // A kind is named by its section and its key, as in `store.furniture`; the same form is compared
  // with the draft's and sent when picked.
  const kind = `${section}.${key}`;
  return html`<button class="pick-b" aria-pressed="${String(kind === current)}" ${tap('qzwPick', kind)}><b>${serverText(
    label,
  )}</b>${h && html`<small>${serverText(h)}</small>`}</button>`;
};
