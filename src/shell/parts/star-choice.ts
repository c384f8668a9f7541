import './star-choice.css';
import { type Html, html } from '../markup';
import { self, tap } from '../operations-table';

/** One to five stars to choose from; none is lit without `chosen`. The field is called "stars". */
export const starChoice = (chosen?: number): Html =>
  html`<fieldset class="rv-s" aria-label="Your rating" data-chosen="${chosen}">${[1, 2, 3, 4, 5].map(
    n =>
      html`<input type="radio" name="stars" value="${n}" ${n === chosen && 'checked'} ${tap('starAgain', self)} aria-label="${n} [star|stars]">`,
  )}</fieldset>`;

/** A tap on the chosen star takes it back. */
export function starAgain(star: HTMLInputElement): void {
  const { dataset } = star.closest('fieldset')!;
  star.checked = dataset.chosen !== star.value;
  dataset.chosen = star.checked ? star.value : '';
}
