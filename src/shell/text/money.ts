import { hookPoint } from '../hooks';
import { type Currency, S } from '../state';
import { grouped } from './text';

/** How amounts are written and read. */

const SIGN: Record<Currency, string> = { KES: 'KES ', USD: '$', EUR: '€', GBP: '£' };

/** An amount in shillings, whatever currency is shown otherwise. */
export const money0 = (shillings: number): string => `KES ${grouped(Math.round(shillings))}`;

/** An amount of whole shillings as people read it, in the chosen display currency. */
export const money = hookPoint(
  'money',
  (shillings: number): string => {
    if (S.cur === 'KES') return money0(shillings);
    const amount = shillings * S.curRates[S.cur];
    return `${SIGN[S.cur]}${grouped(amount, amount < 100 ? 2 : 0)} `;
  },
  ['second currency'],
);

/** Fares and fees are whole fifties. */
export const upTo50 = (shillings: number): number => Math.ceil(shillings / 50) * 50;

/** A text of a server with its amounts, KES 1,200, as they are written in the app's language. */
export const withAmounts = (text: string): string =>
  text.replace(/\bKES (\d{1,3}(?:,\d{3})+)/g, (_, amount) => money0(Number(amount.replaceAll(',', ''))));
