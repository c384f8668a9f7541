/*
 * Draws the card of a booking that is one part of a trip offered by several businesses, with the
 * guests who are coming and, while it can still be called off, a cancel button. The button hands
 * the trip's id, the booking's code, a title with its day and whether the trip has begun to
 * tripPartOff. That asks first, posts the cancellation and then has the studio drawn again, so the
 * card itself is never changed in place. The slug comes from STU.p, so a profile has to be loaded
 * before anything is sent.
 */
import { forecastLine } from '../../places/orders/boat-forecast';
import { SELLER_TXT } from '../../places/orders/order-words';
import { words } from '../../places/orders/took-place-shown';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { isSure } from '../../shell/parts/ask';
import { dial, peopleText, tag } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import type { BusinessOrder } from '../types';
import { STU } from './state';

/** A business's part of a trip that several offer together, among its bookings. */

export function tripPart(order: BusinessOrder, { id, title, where, guests, ahead, begun }: Trip): Html {
  // gets is undefined for staff, who do not see the business's share. It is tested against
  // undefined further down, so a share of 0 is still shown.
  const { code, status, item, qty, amount, provider_amount: gets, date_for, time, lacks } = order;
  const when = nice(date_for ?? '');
  return html`<article class="x-box" data-code="${code}"><header><h3>${item.title}</h3>${
    lacks ? tag(html`Not sure yet`, 'gold') : tag(label(SELLER_TXT[status]!), 'good')
  }</header><p>${dotted(
    when,
    time,
    where,
    peopleText(qty),
    gets === undefined ? money0(amount) : html`${money0(amount)} (${html`you get ${money0(gets)}`})`,
  )}</p>${order.forecast && html`<p>${forecastLine(order.forecast)}</p>`}<p class="mut">${html`Part of “${title}”, a trip of several businesses`}</p>${guests.map(
    ({ name, phone, people, ...told }) =>
      html`<p>${dotted(name, peopleText(people), phone && dial(`+${phone}`, undefined, name))}</p>${words({ ...told, about: 'visit', side: 'seller', again: call('stuAgain') })}`,
  )}${
    ahead &&
    html`<div class="x-buttons"><button class="btn" ${tap('tripPartOff', id, code, joined(item.title, when), begun === true, self)}>${label('Cancel|booking')}</button></div>`
  }</article>`;
}
/**
 * Taken from the booking's own type, so both change together; NonNullable because trip is absent
 * on an ordinary booking.
 */
type Trip = NonNullable<BusinessOrder['trip']>;

/** Its guests have paid for all parts together: without one of them the trip does not take place, unless it has begun. */
export async function tripPartOff(
  trip: number,
  code: string,
  what: string,
  begun: boolean,
  button: HTMLButtonElement,
): Promise<void> {
  // begun is what the card knew when it was drawn. It chooses only the wording here and is not
  // sent along.
  const told = begun
    ? html`Your part is off: guests and businesses are told, and its price goes back. The others go on.`
    : html`The whole trip is off: guests and businesses are told, and what was paid goes back.`;
  // Without a yes it ends here, before the button is handed on and before any request.
  if (!(await isSure(html`Cancel this booking?`, { says: [what, told], yes: html`Cancel the booking` })))
    return;
  await sendOnce(button, async () => {
    // When this fails, neither the toast nor the redraw below is reached.
    await api('POST', ofBusiness(STU.p!.slug, `provider/shared-trips/${trip}/off`), { code });
    toast(html`Updated`);
    await run(call('stuAgain'));
  });
}
