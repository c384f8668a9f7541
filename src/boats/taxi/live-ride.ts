/*
 * Turns the rides that the phone knows into a row among the bookings, a card for the first screen
 * and entries among the trips. They take the rides from `ownRide` and `otherRides` and their
 * wording from `told`, so that the places agree with each other. The card's last markup is kept in
 * `rideCard`, and `showRideCard` compares against it before it touches the page.
 */
import type { OtherTrip } from '../../market/trips/other-trips';
import type { MeRow } from '../../me/types';
import { townClock, townDay } from '../../shell/calendar/dates';
import { xsRender } from '../../shell/explore/explore-sheet';
import { ki } from '../../shell/icons/icons';
import { dotted, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { k29T, wholeText } from '../../shell/text/words';
import { jettyXY, wayText } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { isAwaited, owes } from '../../town/boats/ride-states';
import { isActive, isForLater, isOpen, otherRides, ownRide } from './ride';
import { rideCard } from './ride-card';
import { callTold, payText, told } from './ride-words';
import { seatTrips } from './run-seats';
import type { BoatRide } from './types';

/** Rides where somebody looks for what they have booked. */

/** The ride under way, first among what is booked. */
export function withRide(rows: MeRow[]): MeRow[] {
  const ride = ownRide();
  if (!isActive(ride)) return rows;
  return [
    { icon: '⛵', title: html`Boat on its way`, action: call('btRideView'), sub: told(ride).title },
    ...rows,
  ];
}

/**
 * The last small line has an order: what `callTold` gives for this ride, else the price while it
 * is owed, else the usual line. The way to the jetty is offered only while the boat is awaited.
 */
function card(ride: BoatRide) {
  const { title, line } = told(ride);
  return html`<article id="btCard" class="trip"><button class="trip-t" ${tap('btRideView')}><small>Boat taxi</small><b>${title}</b><small>${
    callTold(ride.code) || (owes(ride) ? html`Pay ${money(ride.price)}` : line)
  }</small></button>${
    isAwaited(ride) &&
    html`<button aria-label="Show me the way" ${tap('xRoute', ...jettyXY(ride.from), wholeText(ride.from.name))}>${ki('walk')}</button>`
  }</article>`;
}

/** The first screen tells of a ride as long as it needs its rider. */
export function showRideCard(): void {
  const ride = ownRide();
  const [before, now] = [rideCard.markup, isOpen(ride) ? card(ride) : null];
  // Equal text means nothing to draw. It also holds when there was no card and there is none now,
  // as both sides are undefined then.
  if (before?.text === now?.text) return;
  rideCard.markup = now;
  // A card that is on the page is replaced alone. One that appears or goes away changes the sheet
  // around it, so the whole sheet is drawn, and only on the tab "ramani".
  const place = $('btCard');
  if (place && now) redraw(place, now);
  else if (S.tab === 'ramani') xsRender();
}

/** Every ride that came to something, and every seat on a boat with fixed times, among My trips. */
export function withRides(trips: OtherTrip[]): OtherTrip[] {
  // Not waited for: the list below is made from what the phone has now, and `ridesAgain` runs once
  // its module is loaded.
  void import('./ride-poll').then(({ ridesAgain }) => ridesAgain());
  const ride = ownRide();
  return [...trips, ...(ride ? [ride, ...otherRides()] : otherRides()).flatMap(asTrip), ...seatTrips()];
}

/**
 * Gives a list so that `flatMap` can drop a ride: an expired one yields none, others yield one
 * entry. Open rides go to tab 0, cancelled ones to 2, the rest to 1.
 */
function asTrip(ride: BoatRide): OtherTrip[] {
  // A ride without a set time takes the time when it was asked for, so it still gets a day among
  // the trips. The hour is shown only if the ride is for later.
  const { code, status, from, to, asked_at, for_at = asked_at, price, pay, paid, payment, flight } = ride;
  if (status === 'expired') return [];
  return [
    {
      code,
      icon: '⛵',
      above: isActive(ride) && ride.code === ownRide()?.code,
      tab: isOpen(ride) ? 0 : status === 'cancelled' ? 2 : 1,
      day: for_at ? townDay(0, for_at) : '',
      at: for_at && isForLater(ride) ? townClock(for_at) : undefined,
      title: wayText(from.name, to.name),
      airport: from.id === AIRPORT ? 'arrive' : to.id === AIRPORT ? 'depart' : undefined,
      status: told(ride).title,
      note: status === 'requested' ? k29T('Boat asked for') : undefined,
      lines: [
        dotted(flight && html`Flight ${flight}`, code),
        html`${money(price)} · ${payText(pay)}${paid && ' ✓'}${payment?.status === 'failed' && html` · ${label('not paid')}`}`,
      ],
      receipt: ride.receipt && code,
      action: call('btOtherRide', code),
    },
  ];
}
