/*
 * Shows a packing list that the server makes from the bookings, with ticks that stay on the phone.
 * `v330Pack` opens the page and `list` draws it; each checkbox calls `v330PackTick`, which
 * rewrites the stored `qz-pack` record that `row` reads at the next drawing.
 */
import './packing.css';
import { needAccount } from '../../server/account/need-account';
import { openPage } from '../../server/requests/open-page';
import { dayIn, momentOf } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { storedJson } from '../../shell/storage/stored';
import { tenths } from '../../shell/text/text';
import { serverText, wholeText } from '../../shell/text/words';
import { isDark } from '../../town/conditions/shore-walk';
import type { PackingList } from './types';

/** What to bring for what is booked. The phone keeps what is packed. */

const packed = storedJson<Record<string, 1>>('qz-pack', {});

/**
 * Drawing and ticking must both go through this, or a stored tick is not found again. Two things
 * with the same first 40 characters share one tick.
 */
const keyOf = (what: string): string => what.slice(0, 40);

const madeFrom = (bookings = 0): Html => {
  if (!bookings) return html`Book something and the list fits your trip`;
  return html`From your ${bookings} [booking|bookings]`;
};

/** The reasons are the server's, or names of what is booked. */
const row = ({ what, why }: PackingList['items'][number]): Html =>
  html`<label class="x-row pk"><input type="checkbox" ${Object.hasOwn(packed.get(), keyOf(what)) && html`checked`} ${on(
    'change',
    'v330PackTick',
    keyOf(what),
    self,
  )}><span class="x-row-t"><b>${serverText(what)}</b><small>${why.map(wholeText).join(' · ')}</small></span></label>`;

/**
 * `at` is cut by position: "2027-03-04 06:30" gives the day from its first ten characters and
 * "06:30" from 11 to 16.
 */
const tides = (low: NonNullable<PackingList['low_tides']>): Html =>
  html`<h3>Low tides this week</h3><p class="mut">For the beach walk Zandrel ⇄ Shela and the sandbanks.</p><ul class="pk-t">${low.map(
    ({ at, m }) =>
      html`<li>${dayIn(at.slice(0, 10), 'row')}, ${at.slice(11, 16)} · ${tenths(m)} m${isDark(momentOf(at)) && html` · in the dark`}</li>`,
  )}</ul>`;

const list = ({ bookings, note, items, low_tides: low = [] }: PackingList): Html =>
  html`${sheetHead(html`🎒 Packing list`, { sub: html`${madeFrom(bookings)} — ${serverText(note)}` })}<div class="x-card">${items.map(
    row,
  )}</div>${low.length > 0 && tides(low)}`;

/** What to pack for the trips that are booked. */
export async function v330Pack(): Promise<void> {
  if (needAccount(call('v330Pack'))) await openPage<PackingList>('me/packing', list);
}

export function v330PackTick(key: string, { checked }: HTMLInputElement): void {
  // The record is copied without the key and gets it back only when ticked. An unticked thing thus
  // has no entry, which matters because `row` asks whether the key exists, not what it holds.
  const { [key]: _, ...others } = packed.get();
  packed.set(checked ? { ...others, [key]: 1 } : others);
}
