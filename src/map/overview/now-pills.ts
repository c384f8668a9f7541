import { DB } from '../../places/catalogue/db';
import { settings } from '../../server/link/settings';
import type { EventRecord } from '../../server/types';
import { townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { provider } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { k22Calm } from '../../shell/motion';
import { k29T, wholeText } from '../../shell/text/words';
import { sailsStayIn } from '../../town/boats/out-today';
import { llXY } from '../units';
import { isToday } from './event-hours';
import { type OverviewLabel, v8Pill } from './overview-labels';

/** What goes on today, on pills over the channel that take turns, and the dhow of the evening. */

type NowPill = [text: string, act: string];

const SAILS = { from: '13:00', to: '18:36' };

const sunsetSails = (): NowPill[] =>
  !sailsStayIn() &&
  townClock() >= SAILS.from &&
  townClock() <= SAILS.to &&
  DB.items.some(({ exp, srvId }) => srvId && exp === 'sunset')
    ? [[`🌅 ${k29T('Sunset sails tonight')} ›`, 'sea-trips:sunset']]
    : [];

const MOST_EVENTS = 2;

/** Trying all sentences would take too long for the first picture. */
const timeText = (time: string): string =>
  time.replace(/^From (\d\d:\d\d)$/, (_, at) => k29T('From {1}', at));

const eventsToday = (events: readonly EventRecord[]): NowPill[] =>
  events
    .filter(isToday)
    .slice(0, MOST_EVENTS)
    .map(({ id, title, time }) => [`🎉 ${title}${time ? ` · ${timeText(time)}` : ''} ›`, `event:${id}`]);

/** Fish that a boat brings: when it is landed, in town time, and where. */
export interface Landing {
  ready_at: string;
  landing: string;
  landed?: boolean;
}

function landedToday(catches: readonly Landing[]): NowPill[] {
  const landed = catches.find(one => one.landed && one.ready_at.startsWith(townDay()));
  if (!landed) return [];
  return [
    [`🐟 ${k29T('Catch landed')}${landed.landing ? ` · ${wholeText(landed.landing)}` : ''} ›`, 'catch-order'],
  ];
}

/** A boat that takes guests together: its day and when it leaves, in town time. */
interface SharedSail {
  day: string;
  at: string;
}

/** Those of the days ahead, from the planner of days. */
export const sailsAhead = provider((): Promise<readonly SharedSail[]> => Promise.resolve([]));

/** In the afternoon the sunset sails speak for them. */
function sharedToday(sails: readonly SharedSail[]): NowPill[] {
  const many = sails.filter(({ day, at }) => day === townDay() && at > townClock()).length;
  if (!many || sailsStayIn() || sunsetSails().length) return [];
  return [[`⛵ ${k29T('{1} shared [sail|sails] today', many)} ›`, `days:${townDay()}`]];
}

/** What is known of today. */
export interface Today {
  events: readonly EventRecord[];
  catches: readonly Landing[];
  sails: readonly SharedSail[];
}

/** What is happening today. */
export const k30Now = ({ events, catches, sails }: Today): NowPill[] => [
  ...sunsetSails(),
  ...eventsToday(events),
  ...landedToday(catches),
  ...sharedToday(sails),
];

/** Seconds for which each pill shows. */
const SLOT = 5;

const CHANNEL = llXY(-2.278, 40.9256);
/** Where names fill the channel, the pills go out to the open sea, so many map units further south. */
const OPEN_SEA = 66;

export function v9Sunset(today: Today, k: number): OverviewLabel[] {
  const all = k30Now(today).map(([text, act]) => ({ act, ...v8Pill(text, 0, 0, '#b4430f') }));
  if (!all.length) return [];
  // With reduced motion the one stands there whose turn it is when the map is drawn.
  const pills = k22Calm() ? [all[Math.floor(now() / 1000 / SLOT) % all.length]!] : all;
  const half = Math.max(...pills.map(({ box }) => box[2]));
  const count = pills.length;
  const round = (i: number): string =>
    `--round:${count * SLOT}s;animation-name:ov-turn-${count};animation-delay:${i * SLOT}s`;
  const art = html`${pills.map(
    ({ act, art }, i) =>
      html`<g class="pin ov-turn" data-ov="${act}" ${count > 1 && html`style="${round(i)}"`}>${art}</g>`,
  )}`;
  return [
    { id: 'now', at: CHANNEL, rank: 2, name: { art, box: [-half, -9, half, 9] }, orAt: [0, OPEN_SEA * k] },
  ];
}

const DHOW = llXY(-2.2745, 40.9215);

/** The dhow that the town shows to everybody, once it is in the catalogue. */
export function featuredDhow(): OverviewLabel[] {
  const { dhow } = settings;
  const item = dhow ? DB.items.find(({ name }) => name.startsWith(dhow)) : undefined;
  if (!item) return [];
  const name = v8Pill(`⛵ ${k29T('{1} dhow', dhow)}`, 0, -9, '#173a63');
  return [{ id: 'dhow', at: DHOW, act: `item-card:${item.id}`, rank: 4, name }];
}
