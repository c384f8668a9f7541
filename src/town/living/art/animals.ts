import { type Html, html } from '../../../shell/markup';
import type { Drawn } from './drawings';

// ---- a donkey with its load ----

const [COAT, COAT_FAR, COAT_EDGE] = ['#9b8b7a', '#8a7a69', '#6f6154'];

const DONKEY_SHADOW = html`<ellipse cy="-2" rx="30" ry="3" opacity=".16"/>`;

const donkeyHead = (detail: boolean): Html =>
  html`<g fill="${COAT_FAR}" stroke="${COAT_EDGE}"><ellipse cx="28" cy="-58.6" rx="3.2" ry="8" transform="rotate(8 28 -58.6)"/><ellipse cx="33" cy="-58.4" rx="3.4" ry="8" transform="rotate(22 33 -58.4)"/></g><path fill="${COAT}" stroke="${COAT_EDGE}" stroke-width="1.2" stroke-linejoin="round" d="M14-50.4Q22-52 26.4-57.6 31-60.4 34.6-55.4L43.4-44.4Q45.4-40 41.6-38.2 37.4-37 34-41.4 31.6-43.6 30-43.2 28.6-34 21-27z"/>${detail && html`<circle cx="32.6" cy="-51.4" r="1.5" fill="#4a3f34"/><path fill="none" stroke="#4a3f34" stroke-width="1.1" stroke-linecap="round" d="M42.8-40.8Q40-40.2 38.4-42"/>`}`;

const donkeyLoad = (detail: boolean): Html =>
  html`<path fill="#c9a227" stroke="#94781a" stroke-width="1.2" stroke-linejoin="round" d="M-17-51Q-2-58 13-51 15.4-44 13-37.4-2-32.6-17-37.4-19.4-44-17-51z"/>${detail && html`<path fill="none" stroke="#94781a" stroke-width="1.3" d="M-9-53.4Q-11-44-9-35.6M5-53.4Q7-44 5-35.6"/>`}`;

const donkey: Drawn = {
  still: detail =>
    html`${DONKEY_SHADOW}<path fill="${COAT_FAR}" d="M-13-26h6L-7.6 0h-5zM7-26h6L12.6 0h-5z"/><path fill="${COAT}" stroke="${COAT_EDGE}" stroke-width="1.2" stroke-linejoin="round" d="M-20-51Q-2-48 18-52 26-50 26-38 25-28 20-24L20 0H14L13-21Q-2-15-13-21L-14 0H-20L-21-22Q-27-28-26-40-25-49-20-51z"/>${donkeyHead(detail)}${donkeyLoad(detail)}`,
};

export const ANIMALS = { donkey } satisfies Record<string, Drawn>;
