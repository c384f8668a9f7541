import './row.css';
import { emblem, type Html, html, type Part } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';
import { COLORS, EMO } from '../catalogue/tables';

/** A row of a list with its picture; until that is there, or without one, the drawing of its category. */
export const pictureRow = (
  action: Action,
  {
    picture,
    cat,
    name,
    line,
    end = '›',
  }: { picture?: string; cat: string; name: string; line: Part; end?: Part },
): Html =>
  html`<button class="x-row" ${tap(action)}><span class="x-row-p" style="background:${COLORS[cat] ?? COLORS.service}22"><i>${emblem(
    EMO[cat],
  )}</i>${picture && html`<img src="${picture}" alt="" loading="lazy" data-lost="remove">`}</span><span class="x-row-t"><b>${name}</b><small>${line}</small></span>${end === '›' ? html`<span class="x-row-go" aria-hidden="true">›</span>` : end}</button>`;
