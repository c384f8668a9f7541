/*
 * Books one listing beside the cart and lets the person choose how to pay for it. Somebody signed
 * in and online gets a sheet of choices, drawn once points, prices and terms are read; anybody
 * else orders at once by M-Pesa. Submitting the sheet orders the thing, then leads on to the
 * chosen payment, to the split among friends or to the sheet of the order. The booking is passed
 * along as an argument, while the choices live in the form, together with the price that was
 * shown. If that price no longer holds, the sheet opens again and the choices are carried over.
 */
import { payBy } from '../../places/orders/states';
import { stillSays, stillUntil } from '../../server/link/standstill';
import '../../shell/parts/steps.css';
import '../cart/cart.css';
import '../booking/booking.css';
import { v30Item } from '../../places/catalogue/find';
import { k31Det } from '../../places/catalogue/item-record';
import { peopleNote } from '../../places/orders/booking-note';
import type { WhoComes } from '../../places/orders/somebody-else';
import { costOf, pricedDays, readPrices } from '../../places/prices/day-prices';
import type { CatalogueItem } from '../../places/types';
import { accountNumber, isMpesa, NO_MPESA } from '../../server/account/mpesa-number';
import { api } from '../../server/requests/api';
import { lastPhone } from '../../server/requests/layers/retry';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { byWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { nightsText, sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { closeSheet, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { typeAgain } from '../../shell/sheets/unsent';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { giftCode, giftsAgain, giftUsed, keptGift, leftOn, readGift } from '../gifts/gift-code';
import { readPoints, usePoints } from '../gifts/own-points';
import { signed, v3Deal } from '../offers/offers';
import { backTogether } from '../offers/rules';
import { V3 } from '../offers/state';
import { orderAnswer, orderSheet } from '../orders/order-sheet';
import { readTermsAnew, termsToBook } from '../read-anew';
import { v37Steps } from '../step-bar';
import type { OrderRequest } from '../types';
import { type Outcome, pay } from './pay';
import { problemOf, refusedFor, tellProblem } from './problems';
import { termsToPay } from './to-pay';
import { ONE } from './try';
import { canPay, PAY_BY, PAY_WAYS, waysFor, wayWith, withoutNumber } from './ways';

/** How somebody wants to pay for the one thing that they book: now, later, or with friends. */

interface Booking {
  /**
   * The id in the catalogue. Orders and the waiting list use the item's `srvId` instead.
   */
  id: string;
  qty: number;
  /**
   * Empty when no date was picked; the order then carries null.
   */
  day: string;
  /**
   * The number to be reached at, which need not be one that M-Pesa can use.
   */
  phone: string;
  /** How many come, where `qty` counts nights or boats. */
  people?: number;
  /** Who comes, where it is not the person who books. */
  comes?: WhoComes;
}

const way = (value: string, title: Html, sub: Html, chosen = false): Html =>
  html`<label class="pick-b way"><input type="radio" name="way" value="${value}" ${chosen && 'checked'} ${on('change', 'svWay', self)}><span><b>${title}</b><small>${sub}</small></span></label>`;

/** A card asks for no number. */
export function svWay({ form, value }: HTMLInputElement): void {
  // Writes to the same attribute that choiceSheet sets at the start, so that the form keeps naming
  // the way that is ticked.
  form!.dataset.way = value;
}

/** What else decides about booking now: the deal in the price, and what comes back when plans change. */
function aboutPrice(item: CatalogueItem, day: string): Html {
  const deal = v3Deal(item);
  const rule = backTogether([{ sold: item, day }]);
  return html`${
    deal && html`<p class="good">${deal.label}: ${html`${signed(deal.pct)}% on the right dates`}</p>`
  }${rule && html`<p class="mut">${rule}</p>`}`;
}

function choiceSheet(item: CatalogueItem, booking: Booking): Html {
  const { qty, day, phone } = booking;
  const prompt = isMpesa(phone);
  // Whoever gave no number for M-Pesa may have none.
  const first = (!prompt && withoutNumber()) || 'mpesa';
  const noMpesa = stillSays('mpesa');
  // This one sum is both shown and put into the hidden field `cost`. What is left to pay and what
  // the order reports as shown are reckoned from that field, so they match what the person saw
  // even if prices are read again meanwhile.
  const cost = costOf({ qty, date: day }, item);
  // The number is asked for only when the known one is not for M-Pesa, so whoever reads the form
  // has to cope with that field missing.
  return html`${v37Steps(2)}${sheetHead(html`How would you like to pay?`)}<form novalidate data-way="${first}" ${on(
    'submit',
    'svGo',
    booking,
    self,
  )}><input type="hidden" name="cost" value="${cost}"><div class="ct-sum"><span>${dotted(item.name, item.cat === 'stay' ? nightsText(qty) : qty > 1 && `× ${qty}`)}</span><b>${money(cost)}</b></div
  >${aboutPrice(item, day)}${noMpesa && html`<p class="ck-e">${noMpesa}</p>`}${waysFor().map(by =>
    way(by, ...PAY_WAYS[by].forOne(prompt ? phone : undefined), by === first),
  )}${
    canPay('later', { day }) &&
    way(
      'later',
      html`Reserve now, pay later`,
      html`Nothing today — pay by ${byWhen(payBy(day))}. We send an SMS reminder.`,
    )
  }${
    canPay('friends', { day }) &&
    way(
      'split',
      html`Split with friends`,
      html`Each person pays their share by M-Pesa from a link — no app needed`,
    )
  }<h3>Extras</h3>${usePoints(cost, 0, on('change', 'svLeft'))}${giftCode(keptGift.get(), on('change', 'svLeft'))}<label class="tick"><input type="checkbox" name="round" ${on('change', 'svLeft')}> ${html`Round up for ${V3.don ? serverText(V3.don) : html`the mangroves`} 💚`}</label>${
    !prompt && html`<div class="bk-phone">${field('phone', 'phone', html`M-Pesa number`)}</div>`
  }<p id="svLeft" aria-live="polite"></p><button class="btn gold wide">Continue</button></form>`;
}

/** What is left to pay after points, a gift and rounding up; nothing while nobody knows what the gift holds. */
function leftOf(form: HTMLFormElement): number | undefined {
  const chosen = new FormData(form);
  const gift = leftOn(String(chosen.get('voucher') ?? ''));
  // Undefined is not zero: svLeft then says nothing, and the order goes out without `to_pay`.
  if (gift === undefined) return undefined;
  // A price of 5,230 less 200 in points and a gift of 1,000 leaves 4,030, which rounds up to
  // 4,100. A gift of 1,000 on a price of 800 leaves 0, not a negative sum, and rounding keeps it
  // at 0.
  const left = Math.max(0, Number(chosen.get('cost')) - Number(chosen.get('points') ?? 0) - gift);
  return chosen.has('round') ? Math.ceil(left / 100) * 100 : left;
}

/** Says it as soon as it is another sum than the price. */
export async function svLeft(): Promise<void> {
  const place = $('svLeft');
  const form = place?.closest('form');
  if (!form) return;
  // The gift is read first, because leftOf needs to know what it holds. The form is evaluated
  // after the wait, so a box ticked meanwhile counts.
  await readGift(typed(form, 'voucher'));
  const left = leftOf(form);
  // Rounding up a price of 5,000 changes nothing, so the line stays empty.
  const other = left !== undefined && left !== Number(typed(form, 'cost'));
  draw(place, html`${other && html`Left to pay: ${html`<b>${money(left)}</b>`}`}`);
}

/** Books one listing: asks how to pay, then orders it. */
export async function svBook(
  id: string,
  qty: number,
  date?: string,
  given?: string,
  people?: number,
  comes?: WhoComes,
): Promise<void> {
  const item = v30Item(id);
  if (!item?.srvId) return;
  // A number handed in goes first, even an empty one; then comes that of the account, then the
  // last one used.
  const phone = given ?? (accountNumber() || lastPhone.get());
  const booking = { id: item.id, qty, day: date ?? '', phone, people, comes };
  if (!SV.user || !SV.on) return bookAtOnce(item, booking);
  const read = (): Promise<unknown> =>
    Promise.all([
      readPoints(),
      readPrices([{ item, days: pricedDays({ qty, date }, item) }]),
      // It may have a rule of its own for cancelling.
      k31Det(item),
    ]);
  await openPage(read, () => choiceSheet(item, booking));
  // A gift kept from before may already be filled in, so the sum can differ from the price before
  // anybody touches the form.
  void svLeft();
}

/** Orders one thing beside the cart. */
export const order = (item: CatalogueItem, body: Partial<OrderRequest>): Promise<Outcome | undefined> =>
  pay({ items: [{ line: ONE, name: item.name, body: { item_id: item.srvId!, qty: 1, ...body } }] });

/** What is ordered, however it is paid. */
const wishOf = (item: CatalogueItem, { qty, day, people, comes }: Booking): Partial<OrderRequest> => ({
  qty,
  comes,
  date_for: day || null,
  note: people ? peopleNote(people) : undefined,
  terms: termsToBook(item, { date: day }),
});

/** Without an account there is nothing to choose from. */
async function bookAtOnce(item: CatalogueItem, booking: Booking): Promise<void> {
  const { qty, day, phone } = booking;
  const sending = openWaiting(sheetHead(html`Sending to M-Pesa…`));
  const out = await order(item, {
    ...wishOf(item, booking),
    phone,
    pay_now: true,
    shown: costOf({ qty, date: day }, item),
  });
  // One thing was ordered, so it is the first in one of the two lists: `payable` if it needs money
  // now, `placed` if not.
  const made = out && (out.payable[0] ?? out.placed[0]);
  if (made) return orderAnswer(sending, made, out.payment ?? null);
  // Whoever has closed the waiting sheet gets no new one opened over what they are doing.
  if (!stillOpen(sending)) return tellProblem(out);
  openSheet(
    html`${sheetHead(html`Could not book`)}<p>${problemOf(out)}</p><button class="btn gold wide" ${tap('closeSheet')}>OK</button>`,
  );
}

/** "Continue": orders what was chosen. */
export async function svGo(booking: Booking, form: HTMLFormElement): Promise<void> {
  const item = v30Item(booking.id);
  const button = form.querySelector<HTMLButtonElement>('button')!;
  // The button is disabled while an order is on its way, so a second submit does not book twice.
  if (!item || button.disabled) return;
  const chosen = new FormData(form);
  const points = Number(chosen.get('points') ?? 0);
  // A number that was given before stays the one to be reached at.
  const phone = String(chosen.get('phone') ?? '').trim() || booking.phone;
  const way = String(chosen.get('way'));
  // A ticked M-Pesa may turn into another way, depending on the number. From here on `how`
  // decides, not `way`.
  const how = way === 'mpesa' ? wayWith(way, phone) : way;
  // Checked before the button is disabled, so the number can be corrected and sent at once.
  if (how === 'mpesa' && !isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  button.disabled = true;
  // Spaces around the code and small letters do not matter: " abc1 " goes out as "ABC1".
  const voucher = String(chosen.get('voucher') ?? '')
    .trim()
    .toUpperCase();
  const out = await order(item, {
    ...wishOf(item, booking),
    phone,
    // While it does not work for anybody, the booking is kept and waits for its money.
    pay_now: how === 'mpesa' && !stillUntil('mpesa'),
    reserve: how === 'later' || undefined,
    use_points: points || undefined,
    voucher: voucher || undefined,
    round_up: chosen.has('round') || undefined,
    shown: Number(chosen.get('cost')),
    to_pay: leftOf(form),
  }).finally(() => {
    // Runs after a failure too; otherwise the form could not be sent again.
    button.disabled = false;
  });
  const made = out && (out.payable[0] ?? out.placed[0]);
  // Concerns the gift only when an order was made or the code itself was refused. After any other
  // failure the kept gift is left as it is.
  if (made || (out && refusedFor('code', out))) void giftUsed(made?.gifted ? voucher : '');
  // The answer may come after the sheet was closed. What follows writes into the form or opens
  // further sheets, so it is not reached then.
  if (!stillOpen(form)) return made ? orderAnswer(form, made, out.payment ?? null) : tellProblem(out);
  if (!made) return refused(item, { ...booking, phone }, out, form);
  const waits = made.status === 'awaiting_payment';
  // M-Pesa was asked for with the order.
  const by = PAY_BY.find(one => one === how && one !== 'mpesa');
  // An order that does not await payment, such as one still to be confirmed, skips this and the
  // split and gets its own sheet, even if a card was chosen.
  if (by && waits) return run(PAY_WAYS[by].askForOne(made.code, termsToPay(made)));
  if (how === 'split' && waits) return void run(call('v3Split', made));
  orderSheet(made, out.payment ?? null);
  if (how === 'later' && made.pay_by) toast(html`📌 Held for you — pay by ${byWhen(made.pay_by)}`, 5000);
}

/** What was chosen for the old price holds for the new one, too. */
function chooseAgain(before: HTMLFormElement): void {
  // `before` can still be read although its sheet is gone; the form found here is the new one. A
  // card with points and no rounding becomes "way card" and `points` as "true" and `round` as
  // "false".
  const form = $('svLeft')?.closest('form');
  const chosen = new FormData(before);
  const ticked = (name: string): string => String(chosen.has(name));
  const voucher = String(chosen.get('voucher'));
  const all = {
    [`way ${chosen.get('way')}`]: 'true',
    voucher,
    points: ticked('points'),
    round: ticked('round'),
  };
  if (form) typeAgain(form, all);
}

/**
 * Decides by the reason for the refusal: a changed price opens the choice anew, a full day offers
 * the waiting list, a bad code is told at its field, and the rest goes to tellProblem.
 */
function refused(
  item: CatalogueItem,
  { qty, day, phone, people, comes }: Booking,
  out: Outcome | undefined,
  form: HTMLFormElement,
): void {
  // The sheet opens again with what it costs and gives now.
  if (out && refusedFor('price', out)) {
    giftsAgain();
    // The order of steps counts: the terms are read, then svBook draws the new sheet, and only
    // then is there a form to fill. The problem is told last, when the new price can be seen.
    return void readTermsAnew([item])
      .then(() => svBook(item.id, qty, day, phone, people, comes))
      .then(() => {
        chooseAgain(form);
        tellProblem(out);
      });
  }
  // Without a day there is nothing to wait for, so such a refusal falls through to the cases
  // below.
  const full = day && out && refusedFor('full', out);
  const code = out && refusedFor('code', out);
  if (full) fullDay(item, day, qty, full);
  else if (code) fieldError(form, 'voucher', html`${code}`);
  else tellProblem(out);
}

/**
 * Gives the waiting list the same day and quantity that were refused, so nothing has to be chosen
 * again.
 */
function fullDay(item: CatalogueItem, day: string, qty: number, message: string): void {
  openSheet(
    html`${sheetHead(html`📅 That day is full`)}<p>${message}</p><div class="x-stack"><button class="btn gold wide" ${tap(
      'svWait',
      item.srvId!,
      day,
      qty,
    )}>Tell me if a place opens</button><button class="btn wide" ${tap('closeSheet')}>Pick another date</button></div>`,
  );
}

/** Puts the person on the waiting list of a day. */
export async function svWait(item: number, day: string, qty: number): Promise<void> {
  try {
    const { message } = await api<{ message?: string }>('POST', `items/${item}/waitlist`, {
      date_for: day,
      qty,
    });
    // Closes only after the server has answered. On an error the sheet stays, and the button can
    // be tapped again.
    closeSheet();
    if (message) toast(html`${serverText(message)}`, 5000);
  } catch (error) {
    tell(error);
  }
}
