/*
 * Asks where an order is to go and tells the server. sayWhere builds a form, filled in from the
 * stay of that day where there is one, and wherePrice shows the delivery fee in it at once and
 * after each change. The form ends in whereGo, which sends a place, or in whereCollect, which says
 * that the guest picks the order up. Both finish in say, which saves, reads the orders again and
 * then goes on to payment or confirms with a toast.
 */
import { nearestArea } from '../../places/catalogue/area-points';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { bookedItem } from '../../places/orders/booked-item';
import { comesToGuest } from '../../places/orders/booking-note';
import { ordersWith, readOrders } from '../../places/orders/my-orders';
import { unpaid } from '../../places/orders/states';
import { stayOn } from '../../places/the-stay';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { fieldTime, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Order } from '../types';
import { V337_VIL, v337Vil } from './drop';
import { roundThere } from './rounds';
import type { Drop, Quote } from './types';

/**
 * Where an order goes, said beside the cart: before it is paid, when its business has said yes first, and when the booking
 * to which it was to come is off.
 */

/** What a runner brings is in no shop of ours. */
function canCollect(order: Order): boolean {
  // The item has to be found, belong to an order from a shop, and be one that can be picked up;
  // otherwise the pickup button is not offered.
  const item = bookedItem(order);
  return order.cat === 'shop' && item !== undefined && comesBy(item, 'pickup');
}

/** Opens the question; the house of that day stands there already. */
export function sayWhere(code: string): void {
  const [order] = ordersWith([code]);
  if (!order) return;
  // The day is that of the handover if there is one, else the date of the order, else today. With
  // no stay on that day the place and the village start empty.
  const { name, lat, lng } = stayOn(order.handover?.at.slice(0, 10) ?? order.date_for ?? townDay()) ?? {};
  const village = lat === undefined ? '' : v337Vil(nearestArea([lat, lng!]));
  const isNew = unpaid(order);
  const comes = comesToGuest(order);
  const title = comes
    ? html`Where should they come now?`
    : isNew
      ? html`Where should it go?`
      : html`Where should it go now?`;
  // It gives the time field its first value, the moment when the next round has been at every
  // door. Without an item, or without a round that takes it, the field starts empty.
  const item = bookedItem(order);
  openSheet(
    html`${sheetHead(title, { sub: order.item.title })}<form id="swF" data-code="${code}" novalidate ${on('submit', 'whereGo', self)} ${on('change', 'wherePrice', self)}>${field(
      'text',
      'place',
      'The place',
      {
        value: name,
        placeholder: 'House or hotel, and the room',
        more: html`maxlength="150" autocomplete="street-address"`,
      },
    )}${choice(
      'area',
      'The village',
      [['', html`Which village?`], ...V337_VIL.map(one => [one, dotted(one)] as const)],
      village,
    )}${
      isNew &&
      order.cat === 'shop' &&
      html`<label class="field">When<input type="datetime-local" name="when" min="${fieldTime()}" value="${item && roundThere(item)}"></label><p class="mut">Leave it empty to have it brought as soon as it is ready.</p>`
    }<div id="swP" role="status"></div><div class="x-stack"><button class="btn gold wide">${isNew ? html`Next: pay` : comes ? html`Save` : html`Send it there`}</button>${
      canCollect(order) &&
      html`<button type="button" class="btn wide" ${tap('whereCollect', code, self)}>I will pick it up</button>`
    }</div></form>`,
  );
  const form = $<HTMLFormElement>('swF');
  // A form that is already filled in has had no change event, so its price is asked for here.
  if (form) void wherePrice(form);
}

function dropIn(form: HTMLFormElement): Drop {
  // Only an unpaid shop order has the time field. For the others the time is empty, which also
  // keeps typed from being asked for a field that does not exist.
  const when = form.elements.namedItem('when') ? typed(form, 'when') : '';
  return { kind: 'house', text: typed(form, 'place'), area: typed(form, 'area'), lat: null, lng: null, when };
}

/** What bringing it costs is said before the sum that is paid. */
export async function wherePrice(form: HTMLFormElement): Promise<void> {
  const [order] = ordersWith([form.dataset.code!]);
  const drop = dropIn(form);
  const isCarried = order && !order.to && !comesToGuest(order);
  // No quote is asked for until both place and village are there. An earlier price is wiped, so it
  // does not stay beside an address that is no longer complete.
  if (!isCarried || !unpaid(order) || !drop.area || !drop.text) return draw($('swP'), html``);
  const { fee, note } = await api<Quote>('POST', 'shop/quote', { items: [order.item.id], drop }).catch(
    (error: Error): Quote => ({ fee: null, note: error.message }),
  );
  // A fee of 0 is still shown as a price; only a missing fee gives way to the note. A failed
  // request takes the same path, with its error message as the note.
  const said: Html = fee == null ? html`${serverText(note)}` : html`Delivery: ${money0(fee)}`;
  // The sheet may have been closed while the quote was on its way.
  if (form.isConnected) draw($('swP'), html`<p class="mut">${said}</p>`);
}

/** It is noted; what waits for its money is paid next. */
async function say(code: string, body: object): Promise<void> {
  await api('POST', `orders/${code}/where`, body);
  // The orders are read again after the post, so whether payment comes next is decided by the new
  // state and not by the one from when the sheet was opened.
  const [order] = (await readOrders()).filter(one => one.code === code);
  closeSheet();
  if (order && unpaid(order)) run(call('payOrder', code));
  else if (order && comesToGuest(order)) toast(html`They know where to come now`);
  else toast(html`Everybody who brings it knows where it goes now`);
}

export async function whereGo(form: HTMLFormElement): Promise<void> {
  const drop = dropIn(form);
  // The place is checked before the village, so with both empty the message stands at the place.
  if (!drop.text) return fieldError(form, 'place', 'Say where it goes');
  if (!drop.area) return fieldError(form, 'area', 'Which village?');
  await sendForm(form, 'place', () => say(form.dataset.code!, { drop }));
}

/** What a shop gets ready for its guest has a day and an hour, too. */
export function whereCollect(code: string, button: HTMLButtonElement): unknown {
  const form = button.form!;
  const { when } = dropIn(form);
  // Picking up needs a time wherever the form asks for one, while whereGo lets it stay empty for
  // "as soon as it is ready".
  if (!when && form.elements.namedItem('when')) return fieldError(form, 'when', 'Pick the time first');
  return sendOnce(button, () => say(code, { collect: true, when }));
}
