import { nice, townDay, townMoment, townTime, weekday } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import type { CatalogueItem, Provider } from '../types';
import { comesToYou } from './buying';
import { knownRecord } from './item-record';
import { comesAt, comesNow, type Hours, openingAt, opensNext } from './opening';
import { isOld, PV, providerOf } from './providers';

/** How screens tell whether a business is open; opening.ts decides it from its hours. */

const DAY = 24 * 3_600_000;

/** The moment after `from` at which the town's clocks next show a time, HH:MM. */
function nextAt(time: string, from: number): number {
  const at = townMoment(townDay(0, from), time);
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

const OPENING = {
  open: 'Open now',
  closed: 'Closed now',
  'closed today': 'Closed today',
} satisfies Record<string, Word>;
type Opening = keyof typeof OPENING | undefined;

/**
 * As it was when the business was read, with the list unless `read` says when, and the other way round once the time has
 * come that was given for it. What is of yesterday says nothing, and where guests sleep nothing closes for the night.
 */
export function openingOf(
  { open_now: then, opens, closes, closed_today, category }: Provider,
  read = PV.read,
): Opening {
  if (isOld(read)) return undefined;
  if (closed_today) return 'closed today';
  if (then == null || category === 'stay') return undefined;
  const turn = then ? closes : opens;
  const turned = turn !== undefined && now() >= nextAt(turn, read);
  return then !== turned ? 'open' : 'closed';
}

/** From when on a business can hand something over: now, unless it is known to be closed. */
export function opensAt(shop: Provider | undefined): number {
  const opening = shop && openingOf(shop);
  if (!opening || opening === 'open') return now();
  return opening === 'closed' && shop!.opens
    ? nextAt(shop!.opens, now())
    : opensNext(shop!, nextAt('00:00', now()));
}

/** The same from its hours alone, for now: whoever is closed says when they open, also on another day. */
export function openOrWhen(shop: Hours): Html | false {
  const { open_now } = openingAt(shop.hours, now(), shop.closed);
  if (open_now === undefined) return false;
  if (open_now) return html`<b class="good">Open now</b>`;
  const at = opensNext(shop, now());
  const [day = '', time = ''] = townTime(at).split(' ');
  return html`<b class="bad">${
    at - now() < DAY ? html`Closed now, opens ${time}` : html`Closed today, opens ${`${nice(day)}, ${time}`}`
  }</b>`;
}

/** Whoever comes to a guest has to be there before they close: from when they can, where that is not now. */
export function comesFrom(shop: Hours): Html | false {
  if (comesNow(shop)) return false;
  const [day = '', time = ''] = townTime(comesAt(shop)).split(' ');
  return html`<b class="bad">Can come from ${`${nice(day)}, ${time}`}</b>`;
}

/** What is closed for longer says until when: else people come again tomorrow. */
export function openingText(shop: Provider, opening = openingOf(shop)): Html | undefined {
  const opens = opening === 'closed today' ? townDay(0, opensNext(shop, now())) : '';
  if (opens > townDay(1)) return html`Closed today, opens ${nice(opens)}`;
  return opening && label(OPENING[opening]);
}

export function openingMark(shop: Provider | undefined): Html | false {
  const opening = shop && openingOf(shop);
  return (
    opening !== undefined &&
    html`<b class="${opening === 'open' ? 'good' : 'bad'}">${openingText(shop!, opening)}</b>`
  );
}

/** The same with the time at which it changes. */
export function k31Hours(shop: Provider | undefined): Html | false {
  const opening = shop && openingOf(shop);
  const { opens, closes } = shop ?? {};
  if (opening === 'open' && closes) return html`<b class="good">Open now, till ${closes}</b>`;
  if (opening === 'closed' && opens) return html`<b class="bad">Closed now, opens ${opens}</b>`;
  return openingMark(shop);
}

/** Whether a listing can be had now: its business is open, or somebody of it can still come. */
export function hadNow(item: CatalogueItem): Html | false {
  const shop = providerOf(item.shop?.slug ?? '');
  return (shop && comesToYou(knownRecord(item)) && comesFrom(shop)) || k31Hours(shop);
}
