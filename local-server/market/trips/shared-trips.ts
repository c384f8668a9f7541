/*
 * Lets a guest share a trip by link, takes the positions sent for it and draws the page that
 * followers open. Sharing adds a record with its own token to `town.trips`, and the other routes
 * change that record, which the page reads afresh at each request. Sending and ending need the
 * person who shared it, while the page goes by the token alone. What the page says depends on the
 * order as well as on the record, so a cancelled or moved booking changes it too.
 */
import { html } from 'hono/html';
import { isOff } from '../../../src/places/orders/states';
import { momentOf, nice } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { degrees, text } from '../../asking/fields';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';
import { ISLANDS, isLongAgo, longAgo, map, silence, walkPage } from '../../conditions/help/walk-page';

import type { Town } from '../../store/town';
import type { Leans } from '../orders/changes';
import type { KeptOrder } from '../orders/kept-order';
import { type FollowedTrip, isOver, silentFrom } from './followed-trip';

/** A guest's trip can be followed for so long after it has begun: many send the link the evening before. */
const GUEST_LASTS = 12 * 3_600_000;

const MINUTE = 60_000;

export const tripRoutes: Routes = {
  'POST trips/share': ask => {
    const { id } = signedIn(ask);
    const code = text(ask.body, 'code');
    // Code and person must both match, so somebody else's order gets the same 404 as one that does
    // not exist.
    const order = ask.town.orders.find(one => one.code === code && one.person === id);
    if (!order) return refuse(404, 'There is no such order');
    const ends = followedUntil(order);
    // Sharing twice gives two records with two tokens, and ending one leaves the other running.
    const trip: FollowedTrip = { token: secret(), person: id, title: order.item.title, order: code, ends };
    ask.town.trips.push(trip);
    return { token: trip.token, url: `${ask.base}/trip/${trip.token}/` };
  },
  'POST trips/share/:token/pos': ask => {
    const trip = ownTrip(ask);
    if (isOver(trip)) refuse(409, 'This trip is not shared any more');
    const [lat, lng, acc] = [
      degrees(ask.body, 'lat', 90),
      degrees(ask.body, 'lng', 180),
      Number(ask.body.acc) || 0,
    ];
    // Only the latest position is kept, each one replacing the last.
    trip.at = { lat, lng, acc, when: Date.now() };
    // Each position puts the alarm off again: one at 20:00 moves it to 20:30 for a boat, or to
    // 20:10 for a trip with `to`. A trip shared from an order here has neither field and gets no
    // alarm.
    if (trip.boat || trip.to) trip.silent = silentFrom(trip);
  },
  'POST trips/share/:token/end': ask => {
    const trip = ownTrip(ask);
    trip.over = true;
    // The last position goes with the end, so nothing is left to show.
    delete trip.at;
  },
};

/** The link that was sent before shows the boat on its new day. */
export const followers: Leans = {
  'at another time'(town, { code }, order) {
    // Each link of the order moves along. `over` is not touched, so a link that was ended stays
    // ended.
    for (const trip of town.trips) if (order && trip.order === code) trip.ends = followedUntil(order);
  },
};

export function ownTrip(ask: Ask): FollowedTrip {
  const { id } = signedIn(ask);
  const trip = ask.town.trips.find(({ token, person }) => token === ask.params.token && person === id);
  return trip ?? refuse(404, 'There is no such trip');
}

const GONE = page('This trip is not here any more', html`<p>Ask whoever sent the link for a new one.</p>`);

/** The page behind the link. */
export const tripPages: Pages = {
  'GET /trip/:token/': (c, open) => {
    const trip = open.town.trips.find(({ token }) => token === c.req.param('token'));
    if (!trip || isLongAgo(trip)) return c.html(GONE, 404);
    return c.html(trip.to ? walkPage(open.town, trip) : page(trip.title, whereabouts(open.town, trip)));
  },
};

/** Until an hour before the boat leaves, or the day of one without an hour, it is nobody's concern where its guest is. */
const shownFrom = ({ date_for, time }: KeptOrder): number =>
  date_for ? momentOf(`${date_for} ${time || '01:00'}`) - 60 * MINUTE : 0;

/**
 * For a sail at 16:30 the boat shows from 15:30 and the link ends at 03:30. If it is first shared
 * at 17:00, the twelve hours count from then, until 05:00. A day without an hour counts from
 * midnight, and an order without a date from now.
 */
const followedUntil = (order: KeptOrder): number => Math.max(Date.now(), shownFrom(order)) + GUEST_LASTS;

function whereabouts(town: Town, trip: FollowedTrip) {
  // The zero for `ends` is never printed: without an end `isOver` is true only through `over`,
  // which returns earlier.
  const { at, over, ends = 0 } = trip;
  const order = town.orders.find(({ code }) => code === trip.order);
  // The order of these checks matters: cancelled comes first, then still ahead, then ended by
  // hand, then run out. Positions may be stored before the trip, so the check for a trip ahead
  // must come before `at` is used.
  if (order && isOff(order)) return html`<p>This trip was cancelled.</p>`;
  const isAhead = order && shownFrom(order) > Date.now();
  if (isAhead && over)
    return html`<p>This trip is still ahead, and not shared any more. Ask whoever sent the link for a new one.</p>`;
  if (isAhead)
    return html`<meta http-equiv="refresh" content="60"><p>${joined(nice(order.date_for!), order.time)} (Zandrel time): then you see here where the boat is.</p>`;
  if (over) return html`<p>The trip is over, and its position is not shared any more.</p>`;
  if (isOver(trip))
    return html`<p>This link ended at ${longAgo(ends)}. Nobody has said that the trip is over.${
      at && html` The last position came at ${longAgo(at.when)}.`
    }</p>`;
  // The page reloads itself every 15 seconds from here on, against 60 while the trip is still
  // ahead.
  const again = html`<meta http-equiv="refresh" content="15">`;
  if (!at) return html`${again}<p>The boat has not sent its position yet.</p>`;
  // Five decimals are about a metre of latitude.
  const place = `${at.lat.toFixed(5)},${at.lng.toFixed(5)}`;
  return html`${again}<p>At ${longAgo(at.when)}, the boat was here, within ${at.acc} metres.${silence(at.when)}</p>
    ${map(at, undefined, ISLANDS)}<a class="button" href="geo:${place}?q=${place}">Show it on a map</a>`;
}
