import type { DaySheet } from '../../business/owner/types';
import type { Promised } from '../../places/orders/promised';
import { ifTold } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { mixedText } from '../../shell/text/words';
import type { MeRow } from '../types';
import { row } from './row';

/** One list for whoever has to be somewhere today: hires, shifts, rides, sails, bookings and deliveries. */

export const PATH = 'me/today';
const FRESH = 60_000;

/** What was read is for the person who read it. */
const READ = { at: 0, by: 0, list: [] as Promised[] };

/** What is only asked for is no promise. */
export const agreed = ({ list }: Pick<DaySheet, 'list'>): Promised[] =>
  list.filter(({ status }) => status !== 'requested');

/** Reads it again, and tells whether it is something else now. */
export async function readToday(): Promise<boolean> {
  const by = SV.user?.id ?? 0;
  if (!SV.on || !by || (READ.by === by && now() - READ.at < FRESH)) return false;
  if (READ.by !== by) READ.list = [];
  Object.assign(READ, { at: now(), by });
  const day = await ifTold(api<DaySheet>('GET', PATH)).catch(() => READ);
  const list = day ? agreed(day) : [];
  const changed = JSON.stringify(list) !== JSON.stringify(READ.list);
  READ.list = list;
  return changed;
}

/** Stands first among somebody's work on a day on which others count on them, with what comes next. */
export function promisedRow(): MeRow | false {
  const list = READ.list.filter(({ status }) => status !== 'completed');
  const next = list.find(({ time }) => !time || time >= townClock()) ?? list.at(-1);
  if (!next || READ.by !== SV.user?.id) return false;
  const { time, item, apart } = next;
  const what = dotted(time && html`<b>${time}</b>`, apart ? mixedText(item.title) : html`${item.title}`);
  return row('plan', html`Promised for today (${list.length})`, call('promisedToday'), what);
}
