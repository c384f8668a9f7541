import './plain-card.css';
import { type Html, html, label } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';
import type { Word } from '../../words';

/** A card for what is no listing: somebody, or a kind of help. It stands in the same rows as the other cards. */
export interface PlainCard {
  /** What a tap on it does. */
  open: Action;
  /** Shown until there is a photo, or without one. */
  emblem: Html;
  photo?: string;
  /** Its group. */
  kind: Word;
  marks: Html[];
  title: string;
  sub: Html;
  price?: Html;
  /** A small line over the button. */
  note?: Html;
  button: { text: Html; name: Html; action: Action };
}

export const plainCard = ({ open, kind, marks, title, price, note, button, ...card }: PlainCard): Html =>
  html`<article class="v39c k27 k27l pl-c"><button class="v39-m" aria-label="${title}" ${tap(open)}><span class="pl-e">${card.emblem}</span>${
    card.photo && html`<img src="${card.photo}" alt="" loading="lazy" decoding="async" data-lost="remove">`
  }<small class="v43-sk">${label(kind)}</small>${
    marks.length > 0 && html`<span class="pl-m">${marks.map(mark => html`<small>${mark}</small>`)}</span>`
  }</button><button class="v39-tx" ${tap(open)}><b>${title}</b><span class="v39-at">${card.sub}</span></button>${
    price && html`<p class="v39-kes">${price}</p>`
  }${note && html`<p class="pl-n">${note}</p>`}<div class="v40-acts"><button class="v40-b" aria-label="${button.name}" ${tap(
    button.action,
  )}>${button.text}</button></div></article>`;
