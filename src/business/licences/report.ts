/*
 * Shows the county how many people asked for licence help, how many licences were confirmed and
 * what they bring in a year, and copies the same as plain text. The answer is kept in the module
 * when it arrives, so copying needs no second request. The sheet and the text are built apart from
 * each other, so a figure added to one has to be added to the other as well.
 */
import './licences.css';
import { api } from '../../server/requests/api';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, fact, facts } from '../../shell/parts/parts';
import { money, money0 } from '../../shell/text/money';
import { k29T, mixedText, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { listSheet } from './list-sheet';
import type { CountyReport } from './types';

/** What the licence help has come to, for the county. */

let last: CountyReport | undefined;

/** What the licence help has come to, for the county. */
export const k26Report = (): Promise<void> =>
  listSheet('k26rep', html`County report`, api<CountyReport>('GET', 'admin/licences/report'), report => {
    // Kept before the page is drawn, so the copy button finds the very report that stands above
    // it.
    last = report;
    return page(report);
  });

/**
 * Confirmed licences without an amount are in the licensed count but not in the fees: with 5
 * licensed and 1 unknown, the sums cover 4. The sentences about unknown amounts and open lines
 * appear only above 0.
 */
const page = ({ people, total, by_trade, note, lines_to_confirm: open }: CountyReport): Html =>
  html`<aside class="x-aside lic-sum"><h3>Licence help so far</h3>${facts(
    fact('People who asked', people),
    fact('Licences confirmed', html`${total.licensed} of ${total.asked}`),
    fact('Fees to the county, a year', money(total.county)),
    fact('Fees to national offices, a year', money(total.national)),
  )}${
    total.unknown > 0 &&
    html`<p class="mut">${total.unknown} confirmed [licence has|licences have] no amount in the list and [is|are] not counted.</p>`
  }<p class="mut">${serverText(note)}${
    open > 0 && html` ${html`${open} [line is|lines are] still to be confirmed.`}`
  }</p></aside>${
    by_trade.length
      ? html`<h3>By trade</h3>${table(by_trade)}`
      : empty(html`Nobody has asked for licence help yet.`, false)
  }<div class="x-stack"><button class="btn wide" ${tap('k26RepCopy')}>Copy as text</button></div>`;

/**
 * A county sum of 0 shows as a dash in this table, whereas the copied text passes it to money0.
 */
const table = (trades: CountyReport['by_trade']): Html =>
  html`<table class="lic-t"><thead><tr><th scope="col">Trade</th><th scope="col">Asked</th><th scope="col">Licensed</th><th scope="col">County</th></tr></thead><tbody>${trades.map(
    ({ trade, asked, licensed, county }) =>
      html`<tr><th scope="row">${mixedText(trade)}</th><td>${asked}</td><td>${licensed}</td><td>${county ? money(county) : '–'}</td></tr>`,
  )}</tbody></table>`;

/** The last report as plain text, for a letter or a message. */
export async function k26RepCopy(): Promise<void> {
  if (!last) return;
  // Both outcomes are handled here, so a refused clipboard ends in a toast and not in a rejected
  // promise.
  await navigator.clipboard.writeText(asText(last)).then(
    () => toast(html`Copied`),
    () => toast(html`Could not copy`),
  );
}

/**
 * Uses k29T and plain strings, as the clipboard takes no markup. A date that nice turns into
 * nothing stands as the server sent it. Each trade is one row split by bars, in the order of the
 * heading row: trade, asked, licensed, county fees.
 */
const asText = ({ as_of, people, total, by_trade, note }: CountyReport): string =>
  [
    k29T('Marhalo Zandrel licence help, as of {1}', nice(as_of) || as_of),
    `${k29T('People who asked')}: ${people}`,
    `${k29T('Licences confirmed')}: ${k29T('{1} of {2}', total.licensed, total.asked)}`,
    `${k29T('Fees to the county, a year')}: ${money0(total.county)}`,
    `${k29T('Fees to national offices, a year')}: ${money0(total.national)}`,
    '',
    [k29T('Trade'), k29T('Asked'), k29T('Licensed'), k29T('County fees')].join(' | '),
    ...by_trade.map(({ trade, asked, licensed, county }) =>
      [mixedText(trade), asked, licensed, money0(county)].join(' | '),
    ),
    '',
    serverText(note),
  ].join('\n');
