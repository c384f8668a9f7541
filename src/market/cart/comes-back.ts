import { type Html, html } from '../../shell/markup';
import { backTogether } from '../offers/rules';
import { isShop, tickedLines } from './cart';

/** What comes back if the bookings are cancelled, beside each button that pays them. */
export function comesBack(): Html | false {
  const booked = tickedLines().filter(shown => !isShop(shown) && !shown.line.trip && shown.line.date);
  const line = backTogether(booked.map(({ item, line }) => ({ sold: item, day: line.date })));
  return line && html`<p class="mut">${line}</p>`;
}
