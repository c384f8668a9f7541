import './currency.css';
import { type Html, html } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, shownPart } from '../../shell/sheets/sheets';
import { type Currency, S } from '../../shell/state';
import { typedNumber, wholeIn } from '../../shell/text/text';
import { ratesOf, type SecondCurrency, SIGNS, secondCurrency } from '../settings/second-currency';

/** What an amount is in another currency: a rough guide. */

/** What was shown and typed last. */
const last = { currency: 'USD', shillings: '1000' };

const rate = (): number => S.curRates[last.currency as Currency];

/** Shillings as the chosen currency, and the other way round; nothing for no amount. No money has three decimals. */
export const converted = (text: string, toShillings: boolean): string => {
  const given = wholeIn(text) ?? typedNumber(text);
  if (!given) return '';
  return toShillings ? String(Math.round(given / rate())) : (given * rate()).toFixed(2);
};

const figure = (name: string, title: Html | string, text: string, side: 1 | 2): Html =>
  html`<label class="field">${title}<input id="${name}" inputmode="decimal" autocomplete="off" maxlength="14" value="${text}" ${on(
    'input',
    'k27Mx',
    side,
    value,
  )}></label>`;

const sheet = (): Html => {
  const { currency } = last;
  const shillings = last.shillings || '1000';
  return html`${sheetHead(html`Currency`, {
    sub: html`A rough guide. Prices in the app are in Kenya shillings, and that is what you pay. ${ratesOf()}`,
  })}<div class="seg">${Object.entries(SIGNS).map(
    ([code, sign]) =>
      html`<button aria-pressed="${String(code === currency)}" ${tap('k27Money', code)}>${sign} ${code}</button>`,
  )}</div><div class="cur-f">${figure('k27kes', html`Kenya shillings`, shillings, 1)}${figure(
    'k27oth',
    currency,
    converted(shillings, false),
    2,
  )}</div>${
    secondCurrency.get() !== currency &&
    html`<button class="btn wide" ${tap('currencyPick', currency as SecondCurrency)}>Show ${currency} beside every price</button>`
  }`;
};

export function k27Money(currency = last.currency): void {
  last.currency = currency;
  // Another currency of the open sheet is no further step on the way back.
  const open = shownPart('k27m');
  if (open) draw(open, sheet());
  else openSheet(html`<div id="k27m">${sheet()}</div>`);
}

/** Somebody types into one of the two fields: the other one follows. */
export function k27Mx(side: 1 | 2, text: string): void {
  const other = converted(text, side === 2);
  last.shillings = side === 1 ? text : other;
  $<HTMLInputElement>(side === 1 ? 'k27oth' : 'k27kes')!.value = other;
}
