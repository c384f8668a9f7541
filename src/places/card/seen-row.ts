/*
 * Builds a strip of buttons for businesses opened lately and puts it into a page's list of blocks.
 * leftOff and seenLately differ only in the block they put it before, and both hand back the list
 * they were given when there is no strip. clearSeenRow empties the stored list first, then takes
 * the strips off the page.
 */
import './seen-row.css';
import { img } from '../../server/requests/api';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { smallPhoto } from '../../shell/storage/light-copies';
import { serverText } from '../../shell/text/words';
import { clearSeen, seenBusinesses } from '../catalogue/phone-lists';
import { providerOf } from '../catalogue/providers';
import type { Provider } from '../types';
import { businessTap } from './card-taps';

/** The businesses whose pages were opened lately: one tap leads back to them. */

const MOST = 10;
/** One alone is no row. */
const LEAST = 2;

const card = ({ slug, name, cover, kind = '' }: Provider): Html =>
  html`<button ${tap(businessTap(slug))}>${
    cover && html`<img src="${smallPhoto(img(cover))}" alt="" loading="lazy" data-lost="remove">`
  }<b>${name}</b><small>${serverText(kind)}</small></button>`;

function v35SeenRow(): Html | undefined {
  // A slug that providerOf does not find adds nothing here, so the minimum below counts only
  // businesses that can be drawn.
  const shops = seenBusinesses().flatMap(slug => providerOf(slug) ?? []);
  if (shops.length < LEAST) return undefined;
  return html`<section class="seen-r"><h3>${ki('history')} Pick up where you left off <button class="link" ${tap('clearSeenRow')}>Clear</button></h3><div class="hscroll">${shops
    .slice(0, MOST)
    .map(card)}</div></section>`;
}

interface Block {
  name: string;
  markup: Html;
}

/** Before the block that it is put in front of. */
function withSeen<B extends Block>(blocks: B[], before: string): B[] {
  const markup = v35SeenRow();
  const at = blocks.findIndex(({ name }) => name === before);
  // toSpliced copies, so the caller's array keeps its blocks. With the named block at index 2 the
  // strip takes 2 and that block moves to 3; without it, the strip goes last.
  return markup
    ? blocks.toSpliced(at < 0 ? blocks.length : at, 0, { name: 'left off', markup } as B)
    : blocks;
}

export const leftOff = <B extends Block>(blocks: B[]): B[] => withSeen(blocks, 'tags');
export const seenLately = <B extends Block>(blocks: B[]): B[] => withSeen(blocks, 'groups');

export function clearSeenRow(): void {
  clearSeen();
  for (const row of document.querySelectorAll('.seen-r')) row.remove();
}
