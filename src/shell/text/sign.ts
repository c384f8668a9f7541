import '../parts/steps.css';
import { ki } from '../icons/icons';
import { type Html, html } from '../markup';

/** The large sign over what has become of something. */
export const sign = (icon: string, look: 'good' | 'bad' | 'wait' | '' = ''): Html =>
  html`<span class="sign ${look}">${ki(icon)}</span>`;
