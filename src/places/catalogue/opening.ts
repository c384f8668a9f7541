import { townClock, v346Hm, weekday } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import type { Provider } from '../types';
import { PV } from './providers';

/** Whether a business is open. */

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const EAST_AFRICA = 3 * HOUR;

/** The moment after `from` at which the town's clocks next show a time, HH:MM. */
function nextAt(time: string, from: number): number {
  const midnight = Math.floor((from + EAST_AFRICA) / DAY) * DAY - EAST_AFRICA;
  const at = midnight + (v346Hm(time) / 60) * HOUR;
  return at > from ? at : at + DAY;
}

const WEEKDAY = '(mon|tue|wed|thu|fri|sat|sun)';
const WEEKDAYS = new RegExp(`\\b${WEEKDAY}(?:-${WEEKDAY})?\\b`, 'g');

/** Opening hours as people write them: "mon-sat 08:00-20:00" gives "Mon–Sat 08:00–20:00". */
export const hoursText = (hours = ''): string =>
  hours
    .replace(WEEKDAYS, (_, from, to) => (to ? `${weekday(from)}–${weekday(to)}` : weekday(from)))
    .replace(/(\d)-(?=\d)/g, '$1–')
    .replace('24 hours', k29T('24 hours'))
    .replaceAll('daily', k29T('daily'));

type Opening = 'Open now' | 'Closed now' | 'Closed today' | '';

/**
 * As it was when the business was read, with the list unless `read` says when, and the other way round once the time has
 * come that was given for it. What is of yesterday says nothing, and where guests sleep nothing closes for the night.
 */
export function openingOf(
  { open_now: then, opens, closes, closed_today, category }: Provider,
  read = PV.read,
): Opening {
  if (now() - read > DAY / 2) return '';
  if (closed_today) return 'Closed today';
  if (then == null || category === 'stay') return '';
  const turn = then ? closes : opens;
  const turned = turn !== undefined && now() >= nextAt(turn, read);
  return then !== turned ? 'Open now' : 'Closed now';
}

/** From when on a business can hand something over: now, unless it is known to be closed. */
export function opensAt(shop: Provider | undefined): number {
  const words = shop ? openingOf(shop) : '';
  if (words !== 'Closed now' && words !== 'Closed today') return now();
  return words === 'Closed now' && shop!.opens ? nextAt(shop!.opens, now()) : nextAt('00:00', now());
}

/** Who closes before this is not open in the evening. */
const EVENING = '19:00';

/** Whether guests are still served this evening; whoever tells no hours may do so. */
export function servesTonight(shop: Provider): boolean {
  const words = openingOf(shop);
  const { opens = '', closes = '' } = shop;
  if (words === 'Open now') return !closes || closes > EVENING || closes < townClock();
  return !words || (words === 'Closed now' && opens > townClock());
}

export const openingMark = (words: Opening): Html | false =>
  words !== '' && html`<b class="${words === 'Open now' ? 'good' : 'bad'}">${label(words)}</b>`;

/** The same with the time at which it changes. */
export function k31Hours(shop: Provider | undefined): Html | false {
  const words = shop ? openingOf(shop) : '';
  const { opens, closes } = shop ?? {};
  if (words === 'Open now' && closes) return html`<b class="good">Open now, till ${closes}</b>`;
  if (words === 'Closed now' && opens) return html`<b class="bad">Closed now, opens ${opens}</b>`;
  return openingMark(words);
}
