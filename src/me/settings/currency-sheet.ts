/*
 * Shows the currencies that may stand beside KES, marks the one in use and hands a pick to
 * `v42Cur`.
 */
import '../../shell/parts/steps.css';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { ratesOf, type SecondCurrency, secondCurrency } from './second-currency';
import { v42Cur } from './settings';

/**
 * A function, so the names are built when the sheet opens and not when the module loads.
 */
const NAMES = (): [SecondCurrency, Html][] => [
  ['', html`KES only`],
  ['EUR', html`€ Euro`],
  ['USD', html`$ Dollar`],
  ['GBP', html`£ Pound`],
];

/** Chooses the currency that stands behind every price. */
export const v5Cur = (): void =>
  openSheet(
    html`${sheetHead(html`💱 Show prices also in`)}<div class="chooser">${NAMES().map(
      ([code, name]) =>
        html`<button aria-pressed="${String(code === secondCurrency.get())}" ${tap('currencyPick', code)}>${name}</button>`,
    )}</div><p class="mut">Approximate. You always pay in KES; your bank converts. ${ratesOf()}</p>`,
  );

/**
 * The mark is drawn only on opening, so the sheet closes on a pick instead of showing the old one.
 */
export function currencyPick(code: SecondCurrency): void {
  closeSheet();
  v42Cur(code);
  toast(html`Saved`);
}
