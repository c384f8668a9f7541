/*
 * Draws a sheet that lists the picks by day and lets a guest drop one or move it. Both changes
 * hand a whole new list to `keep`, which stores it and then redraws this sheet and the other
 * places that show picks. The sheet is built afresh from the stored picks each time, so it holds
 * no state of its own.
 */
import { recentOrders } from '../../places/orders/my-orders';
import { townDay } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, on, tap, value } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty, peopleText, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { drawAgain } from '../../shell/views/draw-again';
import { planFoot } from '../parts';
import { party } from '../party';
import { pickDays, pickLine } from './lines';
import { k29Draw } from './pick-days';
import { ahead, byDay, dayPicks, daysOf, k29Save, readPicks } from './picks';
import type { DayPick } from './types';

/** The sheet "My days": everything that was picked, to be changed. */

/** What has no day of its own can go to another one. */
const otherDay = ({ k, kind, d, t }: DayPick): Html | false =>
  !['sail', 'ev'].includes(kind) &&
  html`<label class="pn-b day-in">${ki('calendar')}<input type="date" aria-label="Another day for ${t}" value="${d}" min="${townDay()}" ${on('change', 'movePick', k, value)}></label>`;

const sheet = (): Html => {
  const list = byDay();
  return html`<div id="k29e">${sheetHead(html`My days`, { sub: peopleText(party().people) })}${
    list.length
      ? pickDays(list, pick => pickLine(pick, { tool: otherDay(pick), remove: tap('k29Out', pick.k) }))
      : empty(html`Nothing picked yet. Open Today and tap a day.`, false)
  }${planFoot(
    html`<button class="btn" ${tap('k29Days', daysOf(list))}>${list.length ? html`Add more` : html`Pick days`}</button>`,
    html`<button class="btn gold" ${tap(call('closeSheet'), call('v42Checkout'))}>Open my cart</button>`,
  )}</div>`;
};

export function k29Edit(): void {
  openSheet(sheet());
  // Drawn a second time once picks and orders have been read, since either may change a line. The
  // first drawing does not wait for them.
  void Promise.all([readPicks(ahead()), recentOrders()]).then(() => redraw($('k29e'), sheet()));
}

function keep(picks: readonly DayPick[]): void {
  // Saving comes first: `sheet` reads the stored picks again, so drawn earlier it would show the
  // old list.
  k29Save(picks);
  redraw($('k29e'), sheet());
  k29Draw();
  drawAgain('k12p', call('v342Again'));
  drawAgain('plan', call('planAgain'));
  drawAgain('trips', call('renderTrips'));
  drawAgain('k42t', call('v42Trips'));
}

/** Takes a pick out. */
export const k29Out = (key: string): void => keep(dayPicks().filter(({ k }) => k !== key));

/** Puts a pick on another day. */
export function movePick(key: string, day: string): void {
  const pick = dayPicks().find(({ k }) => k === key);
  // An emptied date field hands over an empty day, and the pick then stays where it is.
  if (!pick || !day) return;
  // The key contains the day, so it has to change with it: `it:walk@` and the old day becomes
  // `it:walk@` and the new one.
  const moved = { ...pick, d: day, k: `${pick.kind}:${pick.ref}@${day}` };
  // Whatever already stands under the new key goes too. A walk picked for two days and moved from
  // one to the other is left once, not twice.
  keep([...dayPicks().filter(({ k }) => k !== key && k !== moved.k), moved]);
}
