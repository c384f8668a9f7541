import { type Html, html } from '../../shell/markup';
import { input, typed } from '../../shell/parts/form';
import { starChoice } from '../../shell/parts/star-choice';
import { LETTERS } from '../limits';

/** What somebody says of a thing: the same fields wherever a review is written. */

export const reviewFields = (stars?: number): Html =>
  html`${starChoice(stars)}<label class="field">What was it like?<textarea name="body" rows="3" maxlength="${LETTERS.review}" dir="auto"></textarea></label>`;

/** No stars are 0. */
export const reviewIn = (form: HTMLFormElement): { stars: number; body: string } => ({
  stars: Number(input(form, 'stars').value),
  body: typed(form, 'body'),
});
