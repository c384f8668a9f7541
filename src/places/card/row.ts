import './row.css';
import { emblem, Html, html, type Part } from '../../shell/markup';
import { type Action, asList, tap } from '../../shell/operations-table';
import { COLORS, EMO } from '../catalogue/tables';

const sign = (cat: string, name: string, photo?: string): Html =>
  html`<i>${emblem(EMO[cat])}</i>${photo && html`<img src="${photo}" alt="" loading="lazy" data-lost="remove" data-of="${name}">`}`;

/** A row of a list with its picture; until a photo is there, or without one, the sign of its category. */
export const pictureRow = (
  action: Action | readonly Action[],
  {
    picture,
    cat,
    name,
    line,
    end = '›',
  }: { picture?: string | Html; cat: string; name: string; line: Part; end?: Part },
): Html =>
  html`<button class="x-row" ${tap(...asList(action))}><span class="x-row-p" style="background:${COLORS[cat] ?? COLORS.service}22">${
    picture instanceof Html ? picture : sign(cat, name, picture)
  }</span><span class="x-row-t"><b>${name}</b><small>${line}</small></span>${end === '›' ? html`<span class="x-row-go" aria-hidden="true">›</span>` : end}</button>`;
