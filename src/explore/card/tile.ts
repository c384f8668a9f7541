import './cards.css';
import './tile.css';
import { type Html, html, type Part } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';

/** A small card that is one button: a picture, what it is, and a line under it. */
export const tile = (
  open: Action,
  {
    picture,
    clip,
    marks,
    title,
    line,
  }: { picture: Part; clip?: string; marks?: Html; title: string; line: Part },
): Html =>
  html`<button class="v39c v45-t" ${tap(open)}><span class="v39-m" ${clip && html`data-clip="${clip}"`}>${picture}${marks}</span><span class="v39-tx"><b>${title}</b><span class="v39-at">${line}</span></span></button>`;
