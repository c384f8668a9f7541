import { monthName } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { fact, facts } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';

/** What a month has brought to a business or a boat, as far as guests have had it. */
export interface MonthSum {
  /** YYYY-MM */
  month: string;
  /** Guests have paid it through the app, and it did not go back. */
  app: number;
  /** They gave it from hand to hand. */
  cash: number;
  /** Who took that cash, by their names. */
  cash_with?: string[];
  /** What the town keeps. */
  fee: number;
  /** App and cash without that fee. */
  yours: number;
  /** What the business has written down at its till. */
  till?: number;
}

/** This one and the one before it. */
const LATEST = 2;

/** The latest months, each with the sums that make it up. */
export const monthSums = (months: readonly MonthSum[] = []): Html =>
  html`${months
    .slice(0, LATEST)
    .map(
      ({ month, app, cash, cash_with = [], fee, yours, till }) =>
        html`<h3>${monthName(month)}</h3>${facts(
          fact('Paid in the app', money(app)),
          fact('Paid in cash', money(cash)),
          fact('Kept by Marhalo Zandrel', money(fee)),
          fact('Yours', money(yours)),
          till !== undefined && fact('Till sales', money(till)),
        )}${cash_with.length > 0 && html`<p class="mut">${html`The cash is with ${dotted(...cash_with)}`}</p>`}`,
    )}`;
