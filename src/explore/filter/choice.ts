import './filter-sheet.css';
import { type Html, html, label } from '../../shell/markup';
import type { Word } from '../../words';

/** A choice of one, as chips. */
export const choiceOf = (
  name: string,
  title: Word,
  rows: [value: string | number, text: Html][],
  chosen: unknown,
): Html =>
  html`<fieldset class="qzf-f"><legend>${label(title)}</legend>${rows.map(
    ([value, text]) =>
      html`<label><input type="radio" name="${name}" value="${value}" ${value === chosen && html`checked`}><span>${text}</span></label>`,
  )}</fieldset>`;
