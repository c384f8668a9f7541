import { type Stored, storedText } from '../../shell/storage/stored';
import { grouped } from '../../shell/text/text';

/** Prices are in shillings; a second currency stands behind them as a rough guide. */
export type SecondCurrency = '' | 'USD' | 'EUR' | 'GBP';

export const CURRENCIES: readonly SecondCurrency[] = ['', 'USD', 'EUR', 'GBP'];

export const secondCurrency = storedText('qz-cur') as Stored<SecondCurrency>;

/** Sign, and units for a shilling. */
export const RATES: Record<string, [sign: string, rate: number]> = {
  EUR: ['€', 0.0067],
  USD: ['$', 0.0077],
  GBP: ['£', 0.0059],
};

/** "KES 5,000" becomes "KES 5,000 (≈€34)". */
export function inSecondCurrency(text: string, shillings: number): string {
  const [sign, rate] = RATES[secondCurrency.get()] ?? [];
  if (!rate || !shillings || !Number.isFinite(shillings)) return text;
  return `${text} (≈${sign}${grouped(Math.round(shillings * rate))})`;
}
