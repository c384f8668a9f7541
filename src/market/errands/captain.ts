/*
 * Lets a captain pick one of their upcoming trips, choose food boxes for it and send them to the
 * guest as suggestions. The page is built from the business's orders; submitting the form sends
 * one request for each chosen box, one after the other. The form itself remembers what is left to
 * send, because a box goes back to 0 once its request has succeeded.
 */
import '../food/food.css';
import type { BusinessOrder } from '../../business/types';
import { v30Item } from '../../places/catalogue/find';
import { takesFood } from '../../places/orders/states';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { input, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { boxRows, chosenBoxes, tripChoice } from '../food/trip-food';

/** A captain suggests food for the guests of a trip, after having called them. */

const MOST = 20;

/** Where a captain suggests food for the guests of a trip. */
export async function v346Captain(): Promise<void> {
  await openPage<BusinessOrder[]>(ofBusiness(workedOn(), 'provider/orders'), orders => {
    // Orders that themselves belong to a trip are dropped. Telephone bookings stay in this list,
    // because the note at the foot depends on them even when no trip can be offered.
    const ahead = orders.filter(order => !order.trip && takesFood(order));
    // The cut comes after telephone bookings are removed, so they use up none of the 20 places.
    const trips = ahead.filter(({ by_phone }) => !by_phone).slice(0, MOST);
    return html`${sheetHead(html`Food for your guests’ trip`, {
      sub: html`Call the guest first (through the app; their number stays private), ask what they like and any allergies, then choose here. They get a prompt to approve and pay. Only kitchens and suppliers listed in the app.`,
    })}${
      trips.length
        ? html`<form novalidate ${on('submit', 'v346CaptainGo', self)}>${tripChoice(trips)}${boxRows()}<label class="field">Allergies and wishes<textarea name="note" rows="2" maxlength="300" dir="auto"></textarea></label><button class="btn gold wide">Send to the guest</button></form>`
        : empty(html`No upcoming paid trips.`, false)
    }${
      ahead.some(({ by_phone }) => by_phone) &&
      html`<p class="mut">Guests who have booked by telephone have no account to approve with: they are not in this list.</p>`
    }`;
  });
}

/** What has gone out is emptied, so that after a failure the next tap sends only the rest. */
export async function v346CaptainGo(form: HTMLFormElement): Promise<void> {
  const chosen = chosenBoxes(form);
  if (!chosen.length) return toast(html`Choose how many`);
  const [trip, note] = [typed(form, 'trip'), typed(form, 'note')];
  // Holds the id of the box being sent. It is handed over as a function, so a failure can be shown
  // at the box that was current then, not at the first one.
  let asked = '';
  await sendForm(
    form,
    () => asked,
    async () => {
      for (const [id, qty] of chosen) {
        asked = id;
        await oneTap(`food/${trip}/asks`, { item_id: v30Item(id)!.srvId, qty, note });
        // This must follow the awaited request. With boxes of 2, 1 and 4 where the second fails,
        // the form holds 0, 1 and 4, and the next tap sends 1 and 4 without repeating the 2.
        input(form, id).value = '0';
      }
      closeSheetOf(form);
      toast(html`Sent — the guest approves and pays`);
    },
  );
}
