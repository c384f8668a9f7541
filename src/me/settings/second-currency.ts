import { S } from '../../shell/state';
import { type Stored, storedText } from '../../shell/storage/stored';
import { grouped } from '../../shell/text/text';

/** Prices are in shillings; a second currency stands behind them as a rough guide. */
export type SecondCurrency = '' | 'USD' | 'EUR' | 'GBP';

export const CURRENCIES: readonly SecondCurrency[] = ['', 'USD', 'EUR', 'GBP'];

export const secondCurrency = storedText('qz-cur') as Stored<SecondCurrency>;

/** Sign, and units for a shilling. */
export const RATES: Record<string, [sign: string, rate: number]> = {
  EUR: ['€', S.curRates.EUR],
  USD: ['$', S.curRates.USD],
  GBP: ['£', S.curRates.GBP],
};

/** "KES 5,000" becomes "KES 5,000 (≈€34)". */
export function inSecondCurrency(text: string, shillings: number): string {
  const [sign, rate] = RATES[secondCurrency.get()] ?? [];
  if (!rate || !shillings || !Number.isFinite(shillings)) return text;
  return `${text} (≈${sign}${grouped(Math.round(shillings * rate))})`;
}
