/*
 * Shows the guest of a boat that may stay in, or does, what they can choose, and sends their
 * choice to the town. The order is read first and decides which of three sheets is drawn: a
 * forecast, a notice that the matter is settled, or the full choice with a refund. The forms of
 * these sheets submit to one function, which posts the answer, closes the sheet and has the
 * bookings read again.
 */
import { forecastLine } from '../../places/orders/boat-forecast';
import { lookAtOrders } from '../../places/orders/my-orders';
import { notAsBooked, ORDER_TXT } from '../../places/orders/order-words';
import { isOff, mayChoose, stateOf } from '../../places/orders/states';
import { visitDays } from '../../places/visit';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { choice as chooser, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Order } from '../types';

/** A boat that cannot sail: another day, or the money back. */
export const v312Weather = (code: string): Promise<void> =>
  openPage(`orders/${encodeURIComponent(code)}`, choice);

/** The days on which it can go, as long as its guest is in town; none where the town does not tell. */
function daysLeft({ date_for, moves_to }: Order): string[] | undefined {
  // Without a known visit both ends are empty, no dated day lies between them, and `moves_to` is
  // passed on whole.
  const { from = '', to = '' } = visitDays() ?? {};
  // Days written YYYY-MM-DD sort as text in the order of the calendar.
  const isThere = (day: string): boolean => from <= day && day <= to;
  // The visit narrows the list when the booked day is part of it: booked for day 9 of a visit from
  // 8 to 11, day 12 is dropped. A trip booked outside the visit keeps all its days.
  return isThere(date_for ?? '') ? moves_to?.filter(isThere) : moves_to;
}

/**
 * Both kinds of field are called `day`, the name by which v312WGo reads them. As the form is
 * `novalidate`, an empty date gets as far as that function and is answered there.
 */
const moveIt = (code: string, days?: readonly string[]): Html =>
  html`<form novalidate ${on('submit', 'v312WGo', code, 'move', self)}>${
    days
      ? chooser(
          'day',
          'New day',
          days.map(day => [day, html`${nice(day)}`] as const),
        )
      : html`<label class="field">New day<input type="date" name="day" min="${townDay(1)}"></label>`
  }<button class="btn gold wide">Move it — free</button></form>`;

function choice(order: Order): Html {
  const { code, item, date_for, unsure, forecast } = order;
  const days = daysLeft(order);
  // An empty list means that no day is left. Where the town names no days, `days` is undefined,
  // this is false, and a plain date field is offered.
  const isLast = days?.length === 0;
  const sub = dotted(item.title, date_for && nice(date_for));
  // Its money comes back once its boat really stays in.
  if (!unsure && forecast)
    return html`${sheetHead(html`Choose another day`, { sub })}<div class="x-stack"><p>${forecastLine(forecast)}</p><p>${
      isLast
        ? html`No other day of your visit is free. If the boat stays in, you can have all your money back.`
        : html`Move it to another day for free, or wait: if the boat stays in, you can have all your money back.`
    }</p>${!isLast && moveIt(code, days)}</div>`;
  // Whoever was told of it has moved it since, or has the money back. Not every server says that it is unsure.
  if (!mayChoose(order) && (order.moved_from || isOff(order)))
    return html`${sheetHead(label(notAsBooked(order) ?? ORDER_TXT[stateOf(order)]), { sub })}<button class="btn wide" ${tap('orderSheet', order)}>See it</button>`;
  // Moving and refunding are separate forms, so the refund can be sent without a day and remains
  // when the move is left out.
  return html`${sheetHead(unsure === 'choose' ? html`Choose another day or your money` : html`Too windy for your trip`, { sub })}<p>${
    isLast
      ? html`No other day of your visit is free: get all your money back.`
      : html`Move it to another day for free, or get all your money back.`
  }</p><div class="x-stack">${!isLast && moveIt(code, days)}<form ${on('submit', 'v312WGo', code, 'refund', self)}><button class="btn wide">Refund me</button></form></div>`;
}

export async function v312WGo(code: string, action: 'move' | 'refund', form: HTMLFormElement): Promise<void> {
  const date = action === 'move' ? typed(form, 'day') : undefined;
  // A refund has `undefined` here, not an empty text, and passes.
  if (date === '') return fieldError(form, 'day', 'Pick the new day first');
  if (action === 'refund' && !sure(form.querySelector('button')!, 'Tap again to get your money back')) return;
  try {
    const { message } = await api<{ message: string }>('POST', `orders/${encodeURIComponent(code)}/weather`, {
      action,
      date,
    });
    // Closed after the town has answered: a failed request leaves the sheet open with the chosen
    // day in it.
    closeSheet();
    toast(html`${serverText(message)}`, 4000);
    run(call('v42Trips'));
    await lookAtOrders();
  } catch (error) {
    tell(error);
  }
}
