import { backTogether } from '../../market/offers/rules';
import { SEAT_RULE } from '../../places/orders/gives-back';
import { type Html, html } from '../../shell/markup';
import { wholeText } from '../../shell/text/words';
import type { Sail } from './types';

/** Beside what pays for seats: until when their money comes back to whoever gives them up. */
export const seatsBack = (...sails: Pick<Sail, 'title' | 'day'>[]): Html =>
  html`<p class="mut">${backTogether(
    sails.map(({ title, day }) => ({ sold: { name: wholeText(title), rule: SEAT_RULE }, day })),
  )}</p>`;
