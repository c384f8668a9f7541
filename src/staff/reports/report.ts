/*
 * Opens the monthly report for funders, with a choice of month above a page that can be printed.
 * Picking another month calls the same function again with that month, which loads and draws the
 * whole sheet anew. The month shown as chosen is the one in the server's answer, not the one that
 * was asked for.
 */
import { openPage } from '../../server/requests/open-page';
import { monthAfter, monthName, nice, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { figure, figures } from '../../shell/parts/figures';
import { choice } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { FunderReport } from './types';

/** What a month has brought to the people of the town, on the screen and on paper. */

/** For so long after its end a month is still the one that is reported. */
const REPORTED = 20 * 86_400_000;
/**
 * The current month counts as one of them, so in March the list goes back to April of the year
 * before.
 */
const MONTHS = 12;

/**
 * Without a month, the one of 20 days ago is taken, by UTC: on 15 March that is still February, on
 * 25 March it is March. The slice keeps the first seven characters, YYYY-MM.
 */
export const v3Funder = (month = new Date(now() - REPORTED).toISOString().slice(0, 7)): Promise<void> =>
  openPage<FunderReport>(
    `team/report?month=${month}`,
    report =>
      html`${sheetHead(html`📄 Report for funders`)}${choice(
        'month',
        'Month',
        months(report.month),
        report.month,
        on('change', 'v3Funder', value),
      )}<article class="paper"><h3>Marhalo Zandrel — monthly impact report</h3><p class="mut">${monthName(
        report.month,
      )} · ${html`written on ${nice(townDay())}`}</p>${v3RepHTML(report)}</article><button class="btn gold wide" ${tap('printPage')}>Save as PDF</button>`,
  );

/** The last twelve months, and the shown one when it is older. */
function months(shown: string): [string, Html][] {
  // The Set drops the shown month if the list already has it and otherwise leaves it at the end,
  // so that the choice can mark it as chosen.
  const today = townDay().slice(0, 7);
  const all = Array.from({ length: MONTHS }, (_, ago) => monthAfter(today, -ago));
  return [...new Set([...all, shown])].map(month => [month, html`${monthName(month)}`]);
}

/**
 * Percentages are printed as they come, and nothing is added up here. The three nested groups are
 * taken out by name; the plain numbers are read from what remains in `report`.
 */
const v3RepHTML = ({ boat_trips, hires, businesses, ...report }: FunderReport): Html =>
  html`${figures(
    figure('Local income', money(report.local_income), html`earned by Zandrel people`),
    figure('Bookings', report.bookings, money(report.booking_value)),
    figure('Boat trips', boat_trips.n, html`${money(boat_trips.kes)} to crews`),
    figure('Hires', hires.n, money(hires.kes)),
    figure('Businesses live', businesses.live, html`+${businesses.new} this month`),
    figure('Women-owned', `${businesses.women_pct}%`),
    figure('Youth-owned', `${businesses.youth_pct}%`),
    figure('Checked by the team', businesses.checked),
    figure('Workers listed', report.workers),
    figure('Donations', money(report.donations), html`given to ${serverText(report.donations_to)}`),
    figure('Stories added', report.heritage),
    figure('Community reports', report.reports),
  )}<p class="mut">${serverText(report.note)}</p>`;
