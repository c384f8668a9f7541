import './star-choice.css';
import { type Html, html } from '../markup';

/** One to five stars to choose from; none is lit without `chosen`. The field is called "stars". */
export const starChoice = (chosen?: number): Html =>
  html`<fieldset class="rv-s" aria-label="Your rating">${[1, 2, 3, 4, 5].map(
    n =>
      html`<input type="radio" name="stars" value="${n}" ${n === chosen && 'checked'} aria-label="${n} [star|stars]">`,
  )}</fieldset>`;
