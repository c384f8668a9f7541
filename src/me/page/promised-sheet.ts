/*
 * Opens a page with the promises of one day. The day decides the address and the wording, and the
 * answer goes through `agreed`, so that what is still only requested is left out before the list
 * or the empty note is drawn.
 */
import type { DaySheet } from '../../business/owner/types';
import { promisedList } from '../../places/orders/promised';
import { openPage } from '../../server/requests/open-page';
import { nice, townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { empty, sheetHead } from '../../shell/parts/parts';
import { agreed, PATH } from './promised-today';

/** What is promised for a day; without one, for today. */
export function promisedToday(day = townDay()): Promise<void> {
  const isToday = day === townDay();
  // Today goes by the bare path; another day is added as `?date=`.
  return openPage<DaySheet>(isToday ? PATH : `${PATH}?date=${day}`, sheet => {
    const list = agreed(sheet);
    const none = isToday ? html`Nothing is promised for today.` : html`Nothing is promised for ${nice(day)}.`;
    return html`${sheetHead(isToday ? html`Promised for today` : html`Promised for ${nice(day)}`)}${
      list.length ? promisedList(list, '') : empty(none, false)
    }`;
  });
}
