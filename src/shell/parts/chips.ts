import type { Word } from '../../words';
import './steps.css';
import { type Html, html, label } from '../markup';

/**
 * A few choices of a form as chips, in a `chooser`: one with `radio`, several with `checkbox`. They are fields, so they are
 * kept and sent with what is typed beside them.
 */
export const chips = <T extends string | number>(
  kind: 'radio' | 'checkbox',
  name: string,
  all: readonly (readonly [value: T, shown: Word | Html])[],
  chosen: readonly T[] = [],
  more?: Html,
): Html =>
  html`${all.map(
    ([value, shown]) =>
      html`<label><input type="${kind}" name="${name}" value="${String(value)}" ${chosen.includes(value) && 'checked'} ${more}><span>${label(shown)}</span></label>`,
  )}`;

/** Its form shows what belongs to this choice: its style sheet goes by `data-chosen`. */
export function showChosen({ form, value }: HTMLInputElement): void {
  form!.dataset.chosen = value;
}
