import './section-head.css';
import type { Word } from '../../words';
import { type Html, html, label } from '../markup';

/** The heading of a section; what leads on stands at its end. */
export const v341H = (title: Word | Html, more?: Html | false): Html =>
  html`<header class="k11h3"><h3>${label(title)}</h3>${more}</header>`;
