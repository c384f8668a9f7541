/*
 * Shows a short, fixed list of goods in a sheet and passes an order on to a WhatsApp chat. The
 * list is part of the code, so nothing is read from the server and no order is recorded here. A
 * tap on a price carries the id of its row to `buyDuka`, which looks it up in the same list.
 */
import './duka.css';
import { listingArt } from '../../places/listing-art/listing-art';
import { waChat } from '../../server/link/outside';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import type { Word } from '../../words';

/** The town map and what else the team itself sells. */

interface Original {
  /**
   * Has to differ from row to row: `buyDuka` takes the first one that matches.
   */
  id: string;
  name: string;
  price: number;
  desc: Word;
  /** What its drawing shows. */
  art: string;
}

const DUKA: Original[] = [
  {
    id: 'dk-map',
    name: 'Marhalo Zandrel Annual Map — 2026 Edition',
    price: 3500,
    desc: "Hand-painted archipelago print, Swahili-first, directory on the back, QR to the app. Collector's annual edition.",
    art: 'Map',
  },
  {
    id: 'dk-puzzle',
    name: 'Zandrel Archipelago Jigsaw — 1,000 pieces',
    price: 5500,
    desc: 'The painted map as a premium puzzle. Ships worldwide.',
    art: 'Map',
  },
  {
    id: 'dk-tee',
    name: 'Tunafanya Zandrel Bora Tee',
    price: 1800,
    desc: 'Festival tee — proceeds fund the clean-up tournament.',
    art: 'Shirt',
  },
];

/**
 * The drawing is asked for by `art`, not by the name of the piece, which is why the map and the
 * puzzle both pass 'Map'. The label of the button adds the name, as the price alone would not say
 * what is bought.
 */
const row = ({ id, name, price, desc, art }: Original): Html =>
  html`<li class="x-box"><span class="ct-p">${listingArt({ id, name: art, cat: 'shop' })}</span><div><b>${name}</b><p class="mut">${label(desc)}</p></div><button class="btn gold" aria-label="${name}: ${money(price)}" ${tap(
    'buyDuka',
    id,
  )}>${money(price)}</button></li>`;

export const openDuka = (): void =>
  openSheet(
    html`${sheetHead(html`Shop — Marhalo Zandrel originals`, {
      sub: html`Hand-painted map merchandise, shipped worldwide. Each annual edition is a collector's piece.`,
    })}<ul class="dk-l">${DUKA.map(
      row,
    )}</ul><p>Tap a price: our team takes your order on WhatsApp.</p><p class="mut">Ships worldwide · M-Pesa or card · profits fund the festival</p>`,
  );

/** The team takes the order in a chat. */
export function buyDuka(id: string): void {
  // An id that is not in the list opens no chat.
  const original = DUKA.find(one => one.id === id);
  // The message names the piece but neither price nor number.
  if (original) waChat(`Hello Marhalo Zandrel, I would like to order: ${original.name}`);
}
