import type { Word } from '../../words';
import { hookPoint } from '../hooks';
import { KI_ROW, ki } from '../icons/icons';
import { emblem, type Html, html, isEmpty, label, nothing, type Part } from '../markup';
import { type Action, asList, tap } from '../operations-table';

/** One row of a menu: an icon, a title, and what a tap does. */
export const xRow = hookPoint(
  'xRow',
  (
    icon: string | Html,
    title: Word | Html,
    action: Action | readonly Action[],
    sub?: Word | Html | false,
  ): Html =>
    html`<button class="x-row" ${tap(...asList(action))}><span class="x-row-i">${
      typeof title === 'string' && KI_ROW[title] ? ki(KI_ROW[title]) : emblem(icon)
    }</span><span class="x-row-t"><b>${label(title)}</b>${sub && html`<small>${label(sub)}</small>`}</span
      ><span class="x-row-go" aria-hidden="true">›</span></button>`,
  ['closed modules'],
);

/** A row that tells something; buttons may stand at its end. */
export const xTold = (icon: Part, title: Part, text: Part, more?: Part): Html =>
  html`<article class="x-row"><span class="x-row-i">${icon}</span><span class="x-row-t"><b>${title}</b><small>${text}</small></span>${more}</article>`;

/** The large button that begins something new. */
export const xNew = (title: Word, action: Action, sub: Word): Html =>
  html`<button class="x-new" ${tap(action)}><i aria-hidden="true">＋</i><span><b>${label(title)}</b><small>${label(sub)}</small></span></button>`;

/** A titled card of rows; without rows it gives nothing. */
export function xGroup(title: Word | Html, rows: readonly Html[]): Html {
  const full = rows.filter(row => !isEmpty(row));
  if (!full.length) return nothing;
  return html`<section class="x-group"><h3>${label(title)}</h3><div class="x-card">${full}</div></section>`;
}
