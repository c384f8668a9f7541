/*
 * Shows the catches as a sheet of cards and sells them by the kilo. show puts up a waiting line,
 * reads the catches and draws page in its place; fishOpen does this in a new sheet, fishAgain in
 * the one that stands. A card's button hands item, species, price and kilos left to fishBuy, whose
 * form passes the first three on to fishPay, so buying works with the price that was on the card
 * and reads no catch again. Closing a catch, or a refusal over the price, leads back to the list
 * through fishAgain.
 */
import { itemBySrv } from '../../places/catalogue/find';
import { askedOf } from '../../places/prices/how-many';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { sendOnce, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, self, tap, tellsDay, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { sheetAgain } from '../../shell/sheets/sheet-stack';
import { closeSheetOf, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { wholeIn } from '../../shell/text/text';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { orderAnswer } from '../orders/order-sheet';
import { pay } from '../paying/pay';
import { problemOf, refusedFor, tellProblem } from '../paying/problems';
import { ONE } from '../paying/try';
import { fishPhoto, landsAt, readCatches, whenLanded } from './catches';
import type { Catch, Grade } from './types';

/** Fish that lands today, bought by the kilo. */

const GRADES: Record<Grade, Word> = { A: 'Grade A', B: 'Grade B' };

/**
 * The fisherman's own catch gets the buttons about landing only until it has landed, and can be
 * closed at any time; everybody else can order. A null left_kg is passed on as 0, which fishBuy
 * takes as no limit.
 */
const button = (one: Catch): Html => {
  const { id, item_id, species, price_kg, left_kg, mine, landed } = one;
  return mine
    ? html`<div class="x-buttons">${!landed && whenLanded(one)}<button class="btn" ${tap('fishClose', id, self)}>Sold out</button></div>`
    : html`<button class="btn gold" aria-label="Pre-order ${species}" ${tap(
        'fishBuy',
        item_id,
        species,
        price_kg,
        left_kg ?? 0,
      )}>Pre-order</button>`;
};

/**
 * The kilos are compared with null and not merely tested, so a catch with 0 kilos left still says
 * "0 kg left", while an uncounted one says nothing.
 */
const card = (one: Catch): Html =>
  html`<li class="x-box">${fishPhoto(one)}<div><p><b>${one.species}</b> · ${one.by.name}</p><small>${dotted(
    wholeText(one.landing),
    one.boat,
    one.grade && label(GRADES[one.grade]),
    landsAt(one),
  )}</small><small>${dotted(
    `${money(one.price_kg).trim()}/kg`,
    one.left_kg != null && html`${one.left_kg} kg left`,
  )}</small>${button(one)}</div></li>`;

const foot = (): Html =>
  SV.shop
    ? html`<button class="btn wide" ${tap('fishPost')}>＋ Post today's catch</button>`
    : html`<p class="mut">Fisherman? Open a free shop in Me → My business, then post your catch here.</p>`;

/**
 * The foot stands below the list and below the empty text alike, so the first catch of a day can
 * be posted from here too.
 */
const page = (catches: Catch[]): Html =>
  html`<div id="fishS" ${tellsDay('fishAgain')}>${sheetHead(html`🐟 Fresh fish`, {
    sub: html`Straight from Zandrel fishermen. Pre-order by the kilo, pay by M-Pesa, collect at the landing — or ask your hotel or cook to. The fisherman keeps the whole price.`,
  })}${
    catches.length
      ? html`<ul class="fi-l">${catches.map(card)}</ul>`
      : empty(
          html`No catch posted yet today. Fishermen post when the boats come in — turn on 🐟 fish alerts in SMS alerts.`,
          false,
        )
  }${foot()}</div>`;

/** The fish takes the place of the waiting, and after something was sent also of the list from before. */
async function show(open: (markup: Html) => void): Promise<void> {
  // The waiting line is looked up as soon as it is drawn: the element is the handle by which the
  // later steps know whether this very sheet is still there.
  open(html`<p id="fishW" role="status">Checking the landing…</p>${greyLines()}`);
  const waiting = $('fishW')!;
  try {
    const catches = await readCatches();
    // Reading takes a while, and the sheet may have been closed or redrawn by then; the list is
    // dropped in that case and does not cover what is open now.
    if (stillOpen(waiting)) sheetAgain(page(catches));
  } catch (error) {
    // The waiting sheet goes before the error is told, or its grey lines would stay with nothing
    // left to fill them.
    closeSheetOf(waiting);
    tell(error);
  }
}

export const fishOpen = hookPoint('fishOpen', (): Promise<void> => show(openSheet));
export const fishAgain = (): Promise<void> => show(sheetAgain);

export async function fishClose(id: number, button: HTMLButtonElement): Promise<void> {
  // Without a result from sendOnce nothing is said and the list stays as it is.
  if (!(await sendOnce(button, () => api('POST', `catches/${id}/close`)))) return;
  toast(html`Closed`);
  if (stillOpen(button)) await fishAgain();
}

// ---- buying ----

const KILOS = 2;

/** `left` is 0 when nobody counts the kilos. */
export function fishBuy(item: number, species: string, price: number, left: number): void {
  // The account check is given this same call with all four values, so the purchase can be taken
  // up where it stopped.
  if (!needAccount(call('fishBuy', item, species, price, left))) return;
  const sold = itemBySrv(item);
  // Starts from what was already asked of this item, otherwise from 2 kilos, and never above what
  // is left: with 1 kilo left, 2 becomes 1. With left at 0 the 2 stays, and the field below gets
  // an empty max.
  const wanted = (sold && askedOf(sold)) || KILOS;
  const kilos = left ? Math.min(wanted, left) : wanted;
  openSheet(
    html`${sheetHead(html`🐟 ${species}`, { back: tap('fishOpen') })}<form novalidate ${on(
      'submit',
      'fishPay',
      item,
      species,
      price,
      self,
    )}>${field('whole', 'kilos', 'Kilos', { value: String(kilos), more: html`min="1" max="${left || ''}" ${on('input', 'fishSum', price, value)}` })}<div class="ct-sum"><span>Total</span><b id="fishT">${money0(
      price * kilos,
    )}</b></div>${field('phone', 'phone', 'M-Pesa number', { value: ownNumber() })}<button class="btn gold wide" data-main>Pay with M-Pesa</button></form>`,
  );
}

/**
 * Runs at each input in the kilos field. A field that gives no number counts as 1, as it does in
 * fishPay: at 800 a kilo, "3" shows 2400 and an empty field 800.
 */
export const fishSum = (price: number, kilos: string): void =>
  draw($('fishT'), html`${money0(price * (wholeIn(kilos) || 1))}`);

export async function fishPay(
  item: number,
  species: string,
  price: number,
  form: HTMLFormElement,
): Promise<void> {
  const phone = typed(form, 'phone');
  // The number is checked before the button is locked, so a wrong one can be corrected and sent at
  // once.
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  const button = form.querySelector<HTMLButtonElement>('[data-main]')!;
  // The disabled button marks a payment under way: a second submit ends here, whichever way it was
  // set off.
  if (button.disabled) return;
  button.disabled = true;
  const qty = Number(typed(form, 'kilos')) || 1;
  // The total goes along as `shown`, worked out from the price the form was opened with: 3 kilos
  // at 800 send 2400.
  const body = { item_id: item, qty, phone, pay_now: true, shown: price * qty };
  // The button is freed in finally, so a payment that fails by throwing does not leave the form
  // locked.
  const out = await pay({ items: [{ line: ONE, name: species, body }] }).finally(() => {
    button.disabled = false;
  });
  // An order that can be paid comes before one that was merely placed; with neither, the branches
  // below explain the refusal.
  const order = out && (out.payable[0] ?? out.placed[0]);
  if (order) orderAnswer(form, order, out.payment ?? null);
  else if (out && refusedFor('price', out) && stillOpen(form)) {
    // The old price is bound into this form, so sending it again would repeat the same total. The
    // list replaces the form first, and the problem is told afterwards.
    await fishAgain();
    tellProblem(out);
  } else fieldError(form, 'kilos', html`${problemOf(out)}`);
}
