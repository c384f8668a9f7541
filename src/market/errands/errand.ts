/*
 * Books a runner to collect an order, from the form to its payment. Opening the form works out the
 * earliest pickup and then fetches the price, which is drawn on the button and kept in a variable
 * shared with the submit step. Submitting checks that this price still stands, sends it along with
 * the wish, and reads it anew if it has changed. An answer with an order leads to that order's
 * sheet; otherwise a short message confirms the booking.
 */
import { k31Hours, opensAt } from '../../places/catalogue/opening-shown';
import { PV } from '../../places/catalogue/providers';
import { canBeCalled, comesIn, whoComes } from '../../places/orders/somebody-else';
import { theStay } from '../../places/the-stay';
import { needName } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { orNewPrice, priceStands } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { townClock, townDay, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, html } from '../../shell/markup';
import { call, on, run, self, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { prayerTimes } from '../../town/conditions/sun';
import { lastPlace } from '../delivery/last-place';
import { noneBack } from '../offers/rules';
import type { OrderAnswer } from '../types';
import type { ErrandPrice } from './types';

/** A runner collects what was ordered and paid at a restaurant. */

const [FIRST, AHEAD, STEP] = [8 * 60, 45, 15];

/**
 * When a runner could collect something that is ordered now: YYYY-MM-DDTHH:MM. Nothing after Isha, when they stop:
 * whoever wants it on another day says so.
 */
export function firstPickup(at = now()): string {
  // Counts in minutes since midnight: 45 ahead, rounded up to a quarter of an hour, and not before
  // 8:00. At 10:20 that is 620 + 45 = 665, which becomes 675, or 11:15. At 6:00 it is 405, which
  // is raised to 480.
  const minutes = Math.max(FIRST, Math.ceil((v346Hm(townClock(at)) + AHEAD) / STEP) * STEP);
  // The day is that of the given moment, which may be a later day than today when the shop opens
  // then.
  const day = townDay(0, at);
  // Prayer times come as hours with a fraction, so they are multiplied by 60 to compare with the
  // minutes above.
  const isha = prayerTimes(day).find(([name]) => name === 'Isha')![1] * 60;
  // Isha itself is already too late. With Isha at 19:30 (1170), 18:30 gives 1155 and passes as
  // 19:15, while 18:45 gives 1170 and returns an empty text, which makes the form say that no
  // runner goes any more.
  return minutes < isha ? `${day}T${v346Fmt(minutes)}` : '';
}

/** Sends a runner to collect something. */
export function v346Errand(place = ''): void {
  if (!needName(call('v346Errand', place))) return;
  // Nobody is sent to a door that opens later.
  const shop = PV.list?.find(({ name }) => name === place);
  const pickup = firstPickup(opensAt(shop));
  openSheet(
    html`${sheetHead(html`Send a runner`, {
      sub: html`Order and pay the restaurant yourself; a Marhalo Zandrel runner collects it and brings it to you. We charge only the errand. Runners work from 8:00 until Isha.`,
    })}${shop && html`<p class="mut">${k31Hours(shop)}</p>`}${
      !pickup && html`<p><b>No runner goes any more today: choose another day, or go there yourself.</b></p>`
    }<form novalidate ${on('submit', 'v346ErrandGo', self)}>${field('text', 'place', 'Where to collect', {
      value: place,
      placeholder: html`The restaurant or shop`,
      enter: 'next',
      more: html`maxlength="120"`,
    })}${field('name', 'name_on', 'Name on the order', { value: SV.user?.name, enter: 'next' })}<label class="field">Collect at<input type="datetime-local" name="pickup_at" value="${pickup}"></label>${field(
      'text',
      'drop_text',
      'Bring it to',
      {
        value: lastPlace.get() || theStay()?.name,
        placeholder: html`House, hotel or room, and the village`,
        more: html`autocomplete="street-address" maxlength="160" data-keeps ${on('change', 'k37Spot', value)}`,
      },
    )}${whoComes('Who receives it?')}${noneBack()}<button class="btn gold wide" id="errandPay">Book the runner</button></form>`,
  );
  // Comes after the sheet is opened, because it draws on that sheet's button. It is not awaited,
  // so the form can be filled in while the price is on its way.
  void readPrice();
}

/** What the button says; none while it says no price. */
let shown: number | undefined;

async function readPrice(): Promise<void> {
  // The old price is forgotten before asking, so that a failed request leaves none behind that
  // could be sent as the one shown.
  shown = undefined;
  const answer = await api<ErrandPrice>('GET', 'errands/price').catch(() => undefined);
  if (!answer) return;
  shown = answer.price;
  draw($('errandPay'), dotted(html`Book the runner`, money(shown)));
}

/**
 * These are both the names of the form's fields and the keys sent to the server, so a change to
 * one must be made in both places.
 */
const FIELDS = ['place', 'name_on', 'drop_text'] as const;

export async function v346ErrandGo(form: HTMLFormElement): Promise<void> {
  if (!canBeCalled(form)) return;
  await sendForm(form, 'drop_text', async () => {
    // The price is passed as a function, because readPrice may replace it while the check is
    // running.
    if (!(await priceStands(() => shown, readPrice))) return false;
    // The browser's field gives 2031-03-04T11:15; the server is sent 2031-03-04 11:15.
    const wish = {
      ...Object.fromEntries(FIELDS.map(name => [name, typed(form, name)])),
      pickup_at: typed(form, 'pickup_at').replace('T', ' '),
      comes: comesIn(form),
    };
    const answer = await orNewPrice(
      oneTap<Partial<OrderAnswer>>('errands', wish, {
        what: html`A runner to ${typed(form, 'place')}`,
        along: { shown },
      }),
      readPrice,
    );
    // Without an answer nothing was booked, so the sheet stays open with what was typed.
    if (!answer) return;
    closeSheetOf(form);
    if (answer.order) await run(call('orderSheet', answer.order, answer.payment));
    else toast(html`Booked — the team confirms the runner`);
  });
}
