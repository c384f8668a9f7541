import { hookPoint } from './hooks';
import { KI_ROW, ki } from './icons/icons';
import { type Html, html, isEmpty, label, nothing } from './markup';
import { type Action, allBuilt, tap } from './operations-table';

/** One row of a menu: an icon, a title, and what a tap does. */
export const xRow = hookPoint(
  'xRow',
  (emoji: string, title: string, action: Action | readonly Action[], sub?: string): Html => {
    const actions = (typeof action[0] === 'string' ? [action] : action) as readonly Action[];
    if (!allBuilt(actions)) return nothing;
    return html`<button class="x-row" ${tap(...actions)}><span class="x-row-i">${
      KI_ROW[title] ? ki(KI_ROW[title]) : label(emoji)
    }</span><span class="x-row-t"><b>${label(title)}</b>${sub && html`<small>${sub}</small>`}</span
      ><span class="x-row-go" aria-hidden="true">›</span></button>`;
  },
  ['closed modules'],
);

/** A titled card of rows; without rows it gives nothing. */
export function xGroup(title: string, rows: readonly Html[]): Html {
  const full = rows.filter(row => !isEmpty(row));
  if (!full.length) return nothing;
  return html`<section class="x-group"><h3>${title}</h3><div class="x-card">${full}</div></section>`;
}
