import './given-stars.css';
import { type Html, html } from '../../shell/markup';

/** The stars that one guest gave, out of five. */
export const givenStars = (given: number): Html =>
  html`<span class="given-s" role="img" aria-label="${given} of 5 stars">${'★'.repeat(given)}<i>${'★'.repeat(5 - given)}</i></span>`;
