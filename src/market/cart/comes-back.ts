import { type Html, html } from '../../shell/markup';
import { backTogether } from '../offers/rules';
import { readTry } from '../paying/try';
import type { CartLine } from '../types';
import { isShop, tickedLines } from './cart';

/** What comes back if the bookings are cancelled, beside each button that pays them. What is ordered keeps the rule that was read. */
export function comesBack(): Html | false {
  const lines = tickedLines();
  const booked = lines.filter(shown => !isShop(shown) && !shown.line.trip && shown.line.date);
  const { orders } = readTry();
  const ruleOf = ({ key }: CartLine): string | undefined =>
    key && orders.find(({ line }) => line === key)?.order?.cancel_rule;
  const line = backTogether(
    booked.map(({ item, line }) => ({ sold: { ...item, rule: ruleOf(line) }, day: line.date })),
    lines.length,
  );
  return line && html`<p class="mut">${line}</p>`;
}
