import { itemBySrv } from '../../places/catalogue/find';
import { lineAmount } from '../../places/prices/price';
import { api } from '../../server/requests/api';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { input, typed } from '../../shell/parts/form';
import { money } from '../../shell/text/money';
import { type Craft, craftOf, SHIP } from './craft';
import type { ParcelQuote } from './types';

/** What a piece and its parcel cost, as the open form has them. */

/** The parcel as it was last quoted: none while it is asked for, or when that failed. */
const PARCEL = { quote: null as ParcelQuote | null, failed: false, asked: 0 };

export const shipForm = (): HTMLFormElement | null => $<HTMLFormElement>('shBuy');

export const depositOf = ({ deposit_pct = 50 }: Craft): number => deposit_pct;

export const quantity = (form: HTMLFormElement): number => Number(typed(form, 'qty')) || 1;

/** Empty when the piece is collected. */
export const zoneOf = (form: HTMLFormElement): string => input(form, 'zone').value;

const readQuote = (form: HTMLFormElement): Promise<ParcelQuote> =>
  api('GET', `shop/quote?item_id=${form.dataset.id}&qty=${quantity(form)}&zone=${zoneOf(form)}`);

/** Asks again what the parcel costs. An answer to what was chosen before comes too late and counts for nothing. */
export async function shipTotals(): Promise<void> {
  const form = shipForm();
  if (!form) return;
  const asked = ++PARCEL.asked;
  Object.assign(PARCEL, { quote: null, failed: false });
  $('shTo')!.hidden = !zoneOf(form);
  shipSums();
  if (!zoneOf(form)) return;
  const quote = await readQuote(form).catch(() => null);
  if (asked !== PARCEL.asked || form !== shipForm()) return;
  Object.assign(PARCEL, { quote, failed: !quote });
  shipSums();
}

/** The price of the piece, or the part of it that is paid first. */
function priceOf(craft: Craft, form: HTMLFormElement): Html | string {
  const deposit = isCustom(craft, form);
  const price = money(amountOf(craft, form));
  return deposit ? html`${price} (deposit)` : price;
}

const isCustom = (craft: Craft, form: HTMLFormElement): boolean =>
  craft.made_to_order === true && typed(form, 'custom') !== '';

const fullPrice = (craft: Craft, form: HTMLFormElement): number =>
  Math.round(lineAmount({ qty: quantity(form), delta: SHIP.option?.price_delta }, itemBySrv(craft.id)!));

const amountOf = (craft: Craft, form: HTMLFormElement): number =>
  Math.round(fullPrice(craft, form) * (isCustom(craft, form) ? depositOf(craft) / 100 : 1));

/** What a deposit leaves for later, and until when. */
function later(craft: Craft, form: HTMLFormElement): Html | false {
  const rest = fullPrice(craft, form) - amountOf(craft, form);
  if (!rest) return false;
  const when = zoneOf(form) ? html`before it is sent` : html`when you collect it`;
  return row(label('Later|pay'), dotted(money(rest), when));
}

/** What can be done: nothing while a price is missing, and heavy things are asked for before they are paid. */
export function shipStep(form: HTMLFormElement): 'wait' | 'ask' | 'pay' {
  if (!zoneOf(form)) return 'pay';
  if (!PARCEL.quote) return 'wait';
  return PARCEL.quote.fee == null ? 'ask' : 'pay';
}

function shipping(form: HTMLFormElement): Part {
  const { quote, failed } = PARCEL;
  if (!zoneOf(form)) return html`Collect in Zandrel`;
  if (failed) return html`— <button type="button" class="link" ${tap('shipTotals')}>Try again</button>`;
  if (!quote) return '—';
  return quote.fee == null ? html`HQ quotes freight (heavy)` : html`${money(quote.fee)} · ${quote.kg} kg`;
}

/** The piece, or its deposit, with its parcel. */
export const payNow = (craft: Craft, form: HTMLFormElement): number =>
  amountOf(craft, form) + (zoneOf(form) ? (PARCEL.quote?.fee ?? 0) : 0);

function total(craft: Craft, form: HTMLFormElement): Html | string {
  const step = shipStep(form);
  if (step === 'wait') return '—';
  return step === 'ask' ? html`after HQ quotes` : money(payNow(craft, form));
}

const row = (name: Html, value: Part): Html => html`<div><dt>${name}</dt><dd>${value}</dd></div>`;

/** Draws the sums; the buttons follow them. */
export function shipSums(): void {
  const form = shipForm();
  const craft = form && craftOf(Number(form.dataset.id));
  if (!craft) return;
  draw(
    $('shSum'),
    html`${row(html`Item`, priceOf(craft, form))}${row(html`Shipping`, shipping(form))}${later(craft, form)}${row(html`To pay now`, total(craft, form))}`,
  );
  const step = shipStep(form);
  $('shPay')!.hidden = step === 'ask';
  $('shAsk')!.hidden = step !== 'ask';
  for (const button of form.querySelectorAll<HTMLButtonElement>('#shPay button'))
    button.disabled = step === 'wait';
}
