import { townConfig } from '../../server/link/town-config';
import { dayIn } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { S } from '../../shell/state';
import { type Stored, storedJson, storedText } from '../../shell/storage/stored';
import { grouped } from '../../shell/text/text';

/** Prices are in shillings; a second currency stands behind them as a rough guide. */
export type SecondCurrency = '' | 'USD' | 'EUR' | 'GBP';

export const CURRENCIES: readonly SecondCurrency[] = ['', 'USD', 'EUR', 'GBP'];

export const secondCurrency = storedText('qz-cur') as Stored<SecondCurrency>;

export const SIGNS: Record<string, string> = { EUR: '€', USD: '$', GBP: '£' };

const none = { day: '', USD: 0, EUR: 0, GBP: 0 };

/** What a shilling was worth when the town last looked it up. */
const kept = storedJson('qz-rates', none);

/** What was read in the last run holds in this one: no price changes while somebody looks at it. */
export function useRates(): void {
  const { day, ...rates } = kept.get();
  if (day && Object.values(rates).every(rate => rate > 0)) {
    S.curDay = day;
    Object.assign(S.curRates, rates);
  }
}

export async function readRates(): Promise<void> {
  const { rates } = await townConfig();
  if (rates) kept.set(rates);
}

/** Says how old they are, wherever somebody chooses or reads another currency. */
export const ratesOf = (): Html => html`Rates of ${dayIn(S.curDay, 'dated')}.`;

/** "KES 5,000" becomes "KES 5,000 (≈€34)". */
export function inSecondCurrency(text: string, shillings: number): string {
  const currency = secondCurrency.get();
  const sign = SIGNS[currency];
  if (!currency || !sign || !shillings || !Number.isFinite(shillings)) return text;
  return `${text} (≈${sign}${grouped(Math.round(shillings * S.curRates[currency]))})`;
}
