/*
 * Offers helpers such as a cook or a guide inside a booking sheet and opens the hire form for the
 * one tapped. The same box goes into two sheets: into the small one as an element, into the one
 * with the calendar as a further block. A tap hands over the service and the listing, and the days
 * are read only then from whichever sheet is open. The key of the booking ties the request to it.
 */
import './hire.css';
import { bookedDays } from '../market/booking/booked';
import { V42 } from '../market/state';
import { v30Item } from '../places/catalogue/find';
import type { CatalogueItem } from '../places/types';
import { newKey } from '../server/requests/outbox';
import { SV } from '../server/state';
import type { Block } from '../shell/explore/explore-sheet';
import { emblem, type Html, html, label } from '../shell/markup';
import { call, run, tap } from '../shell/operations-table';
import { $, insert } from '../shell/page';
import { typed } from '../shell/parts/form';
import type { Word } from '../words';

/** A booking sheet offers people who can help on those days. */

type Help = [service: string, emoji: string, text: Word];

const BABYSITTER: Help = ['babysitter', '👶', 'Babysitter'];
const GUIDE: Help = ['guide', '🧭', 'Guide'];

/**
 * Keyed by the category of the listing; a category that is not here gets no box.
 */
const HELP: Partial<Record<string, { title: Word; help: Help[] }>> = {
  stay: {
    title: 'Add help to your stay',
    help: [
      BABYSITTER,
      ['cook', '🧑‍🍳', 'Cook'],
      ['househelp', '🧹', 'House help'],
      ['captain', '⛵', 'Captain'],
      GUIDE,
    ],
  },
  experience: {
    title: 'Add help to your day',
    help: [BABYSITTER, GUIDE, ['photographer', '📷', 'Photographer']],
  },
};

/**
 * Gives nothing without a listing, for a category without helpers, or while the server is off.
 */
function helpBox(item: CatalogueItem | undefined): Html | undefined {
  const { title, help } = HELP[item?.cat ?? ''] ?? {};
  if (!item || !title || !help || !SV.on) return undefined;
  return html`<section class="x-aside hi-b"><b>＋ ${label(title)}</b><small>Registered Zandrel people · fixed rates · asking is free</small><div class="chip-row wraps">${help.map(
    ([service, emoji, text]) =>
      html`<button type="button" ${tap('bookHelp', service, item.id)}>${emblem(emoji)} ${label(text)}</button>`,
  )}</div></section>`;
}

/** Into the small booking sheet, before the button that leads on. */
export function addHelp(_: void, id: string): void {
  const main = $('bkForm')?.querySelector('[data-main]');
  const box = helpBox(v30Item(id));
  // The search for .hi-b keeps a second call from adding the box twice.
  if (main && box && !$('bkForm')!.querySelector('.hi-b')) insert(main, 'before', box);
}

/** Into the booking sheet with the calendar. */
export function withHelp(blocks: Block[]): Block[] | undefined {
  const markup = V42.bk ? helpBox(v30Item(V42.bk.id)) : undefined;
  // Undefined when there is nothing to add; otherwise a new list, so the one passed in stays as it
  // was.
  return markup && [...blocks, { name: 'hired help', markup }];
}

/** The days of the open booking, and its hour, as far as they are chosen. */
function chosenDays(): { date?: string; days?: number; hours?: string } {
  const form = $<HTMLFormElement>('bkForm');
  if (form) {
    // Only a stay counts its number as nights: 3 there gives 3 days, while 3 in any other category
    // still gives 1.
    const nights = v30Item(form.dataset.item!)?.cat === 'stay' ? Number(typed(form, 'n')) : 1;
    return { date: typed(form, 'day'), days: nights };
  }
  const days = bookedDays();
  // With no day chosen yet the date stays undefined and the length is 1; three booked days give
  // the first one and 3.
  return { date: days[0], days: days.length || 1, hours: V42.bk?.t };
}

export function bookHelp(service: string, listing: string): void {
  const { name: place, srvId: beside } = v30Item(listing) ?? {};
  // Its line in the cart will have this key.
  if (V42.bk) V42.bk.key ??= newKey();
  // The key is made only if the booking has none, so a cook and a guide asked for from one booking
  // carry the same key. From the small sheet, with no such booking open, it is undefined.
  void run(call('hireForm', service, null, { ...chosenDays(), place, beside, along: V42.bk?.key }));
}
