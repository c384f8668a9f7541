/*
 * Sends the request for a delivery from the open form and shows what came of it. A carrier's
 * delivery goes out only with a price for the present fields; a ride with one's own boat needs
 * none. Afterwards the price state is emptied and the list of deliveries is followed in the
 * background.
 */
import { canBeCalled, comesIn } from '../../places/orders/somebody-else';
import { placeText } from '../../places/orders/where-text';
import { positionText } from '../../places/orders/where-to';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { fieldError } from '../../shell/parts/form';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { bringAgain } from './bring';
import { BRING, bringButton, chosenOption, forgetPrice, isPriced, read, v333Quote } from './bring-price';
import { dropAt } from './delivery';
import type { Brought } from './types';

/** The button. Without a price on the screen it shows the price, and only the next tap asks for the delivery. */
export async function v316BringGo(form: HTMLFormElement): Promise<void> {
  const { orders, by, kind, area, when, place, mode, cash } = read(form);
  if (!orders.length) return toast(html`Tick what should be brought`);
  const ride = by.startsWith('ride:') ? by.slice(5) : '';
  if (!ride && !isPriced(form)) return v333Quote();
  // Typed text wins over the phone's position.
  const to = place || (BRING.here && positionText(BRING.here));
  if (!ride && !to) return fieldError(form, 'place', 'Say where it goes');
  if (!canBeCalled(form)) return;
  const button = $<HTMLButtonElement>('v316b')!;
  // A second submit while the first is still running ends here.
  if (button.disabled) return;
  button.disabled = true;
  try {
    // The trip goes along only while the place reads exactly like a booked one; one changed letter
    // leaves it out.
    const wish = {
      orders,
      drop_kind: kind,
      drop_text: to,
      comes: comesIn(form) ?? null,
      area,
      trip: BRING.places.map(dropAt).find(({ text }) => text === place)?.trip,
      mode: ride ? 'direct' : mode,
      ...(ride ? { ride } : { carrier: 'team' }),
      ...(cash && !ride && { cash: 1 }),
      ...(when && { when: when.replace('T', ' ') }),
    };
    // Carries the fee the guest saw, which a ride doesn't have, and the position if there is one.
    const along = { ...(!ride && { shown: chosenOption(mode)?.fee }), ...BRING.here };
    const brought = await orNewPrice(
      oneTap<Brought>('deliveries', wish, { what: html`A delivery to ${placeText(to) || area}`, along }),
      v333Quote,
    );
    // With no delivery in hand the form and its price stay as they are.
    if (!brought) return;
    draw($('v316bo'), answer(brought, !ride));
    // Must come before the button is drawn again, or it would still show the old price.
    forgetPrice();
    draw($('v333q'), html``);
    // Not awaited: bringAgain can go on for about a minute, and the button would stay disabled
    // until then.
    void bringAgain().then(() => draw($('v316b'), bringButton()));
  } catch (error) {
    tell(error, why => draw($('v316bo'), html`<span class="bad">${why}</span>`));
  } finally {
    button.disabled = false;
  }
}

function answer({ delivery, pay, warnings }: Brought, hasHour: boolean): Html {
  const { code, fee, when_at } = delivery;
  return html`${dotted(html`Delivery ${code}`, fee > 0 && money(fee), hasHour && when_at && html`By ${moment(when_at)}`)}. ${serverText(pay.message)}${warnings.map(
    warning => html`<br>⚠ ${serverText(warning)}`,
  )}`;
}
