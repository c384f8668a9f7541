import './tiles.css';
import type { Word } from '../../words';
import { type Html, html, label, type Part } from '../markup';

/** A tile that leads somewhere: for a `qk-grid` an icon over its name, for `x-tiles` with a line that tells more. */
export const xTile = (icon: Part, name: Word | Html, press: Html, line?: Word | Html): Html =>
  html`<button ${press}>${icon}<b>${label(name)}</b>${line && html`<small>${label(line)}</small>`}</button>`;
