/*
 * Shows the prayer times of the town's today, with the next one marked, and a table of the six
 * days after it. The times are worked out for a given day, so the sheet needs no answer from a
 * server. nextPrayer stands apart from the sheet and takes day and clock as arguments, so it can
 * be asked about any moment.
 */
import './sheets.css';
import { add, dayIn, townClock, townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { tellsHour } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { hhmm } from '../../shell/text/text';
import { prayersOn, prayerTimes } from '../../town/conditions/sun';

/** The prayer that comes next today; none after the last one. */
export function nextPrayer(day: string, clock: string): string | undefined {
  // Compares clock texts, which sort like times because hours and minutes have two digits. In the
  // very minute of a prayer the one after it is already next.
  return prayersOn(day).find(([, at]) => hhmm(at) > clock)?.[0];
}

/**
 * A shorter heading for a narrow column; names without an entry keep their full label.
 */
const SHORT: Record<string, string> = { Maghrib: 'Magh.' };

/**
 * The cells have no names of their own: they match the headings only because both come from
 * prayersOn in the same order.
 */
const row = (day: string): Html =>
  html`<tr><th scope="row">${dayIn(day, 'row')}</th>${prayersOn(day).map(([, at]) => html`<td>${hhmm(at)}</td>`)}</tr>`;

export function openPrayer(): void {
  const day = townDay();
  // Undefined after the last prayer, which equals no name, so nothing is marked then.
  const next = nextPrayer(day, townClock());
  openSheet(
    html`<div id="prS" ${tellsHour('openPrayer')}>${sheetHead(html`Prayer times · Zandrel`, { sub: dayIn(day, 'full') })}<dl class="x-facts">${prayerTimes(
      day,
    ).map(
      ([name, at]) =>
        html`<div class="x-fact ${name === next && 'pr-next'}"><dt>${label(name)}${name === next && html`<small> · ${label('next')}</small>`}</dt><dd>${hhmm(at)}</dd></div>`,
    )}</dl><h3>Next 6 days</h3><table class="pr-days"><tr><td></td>${prayersOn(day).map(
      ([name]) => html`<th scope="col">${SHORT[name] ?? label(name)}</th>`,
    )}</tr>${Array.from({ length: 6 }, (_, ahead) => row(add(day, ahead + 1)))}</table><p class="mut">Calculated for Zandrel Town. Riyadha Mosque is the historic heart — visitors welcome outside prayers. Mosque announcements may differ by a few minutes.</p></div>`,
  );
}
