import type { DaySheet, WaitsToday } from '../../business/owner/types';
import type { Promised } from '../../places/orders/promised';
import { ifTold } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { hourOf, momentOf, townClock, townDay, townTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, type Html, html, join, nothing } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { mixedText, serverText } from '../../shell/text/words';
import type { MeRow } from '../types';
import { card, drawGroups } from './draw-group';
import { row } from './row';

/** What others wait for today: the first thing on the Me page of whoever it is that they wait for. */

export const PATH = 'me/today';
const FRESH = 60_000;

/** What was read is for the person who read it. */
const READ = { at: 0, by: 0, list: [] as Promised[], waits: [] as WaitsToday[] };

/** What is only asked for is no promise. */
export const agreed = ({ list }: Pick<DaySheet, 'list'>): Promised[] =>
  list.filter(({ status }) => status !== 'requested');

/** Reads it again, and tells whether it is something else now. */
export async function readToday(fresh = FRESH): Promise<boolean> {
  const by = SV.user?.id ?? 0;
  if (!SV.on || !by || (READ.by === by && now() - READ.at < fresh)) return false;
  if (READ.by !== by) Object.assign(READ, { list: [], waits: [] });
  Object.assign(READ, { at: now(), by });
  const day = await ifTold(api<DaySheet>('GET', PATH)).catch(() => READ);
  const { list, waits } = READ;
  Object.assign(READ, { list: day ? agreed(day) : [], waits: day?.waits ?? [] });
  return JSON.stringify([list, waits]) !== JSON.stringify([READ.list, READ.waits]);
}

/** What was open may have changed it, and with `news` something may stand there that did not before. */
export async function promisedAgain(news = false): Promise<void> {
  const { list, waits } = READ;
  const changed = await readToday(news || list.length || waits.length ? 0 : FRESH);
  if (changed && S.tab === 'mimi') await run(call('renderMimi'));
}

/** A row, and the town time by which it stands among the others. */
type Timed = [at: string, row: MeRow];

/** All that is promised, with what comes next. */
function promisedRow(): Timed[] {
  const list = READ.list.filter(({ status }) => status !== 'completed');
  const next = list.find(({ time }) => !time || time >= townClock()) ?? list.at(-1);
  if (!next) return [];
  const { time, item, apart } = next;
  const what = dotted(time && html`<b>${time}</b>`, apart ? mixedText(item.title) : html`${item.title}`);
  const title = html`Promised for today (${list.length})`;
  return [[`${townDay()} ${time || '24:00'}`, row('plan', title, call('promisedToday'), what)]];
}

function waitingRow({ title, what, at, link }: WaitsToday): Timed {
  const hour = hourOf(momentOf(at));
  const when =
    at < townTime() ? html`<b class="bad">Late: ${hour}</b>` : html`<b>${html`Before ${hour}`}</b>`;
  return [at, row('bell', html`${serverText(title)}`, call('v38Go', link), dotted(when, mixedText(what)))];
}

/** So many of those who wait stand on Me; the next one comes when one of them has an answer. */
const ON_ME = 2;

/** What comes first stands first. */
export function today(): Html {
  if (READ.by !== SV.user?.id) return nothing;
  const rows = [...READ.waits.slice(0, ON_ME).map(waitingRow), ...promisedRow()]
    .sort(([one], [other]) => one.localeCompare(other))
    .map(([, row]) => row);
  return join(drawGroups([{ title: 'Today', rows }]).map(card));
}
