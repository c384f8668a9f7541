/*
 * Turns a booking, or what is left of one, into a request for money on a phone. Both ways check
 * the trip and the places first and leave the booking itself unchanged; the record travels inside
 * the prompt.
 */
import { termsOfTrip } from '../../../src/places/orders/terms';
import { type Ask, refuse } from '../../asking/ask';
import type { KeptPrompt } from '../../market/paying/kept-prompts';
import { askForMoney, STILL_ASKED } from '../../market/paying/prompts';
import { asShown } from '../../market/paying/shown-sum';
import { askedFor, type Filling, isOnIt, isOver, type KeptPlaces, placesLeft } from './places';

/** Somebody pays for places on a trip that strangers take together. */

const fewLeft = (left: number): string =>
  left ? (left === 1 ? 'Only 1 place is left' : `Only ${left} places are left`) : 'This trip is full';

/** Asks for the money, and keeps the places until the phone has answered. */
export function payPlaces(ask: Ask, trip: Filling, phone: string, places: KeptPlaces): KeptPrompt {
  const { town } = ask;
  const { person, people } = places;
  const total = asShown(ask, termsOfTrip(trip, places.paid));
  if (isOver(trip)) refuse(409, 'Nobody can join this trip any more');
  if (isOnIt(town, trip, places)) refuse(409, 'You are on this trip already');
  const open = askedFor(town, trip).find(one => one.person === person);
  // The same request may be sent again while the first waits, but one that differs in anything,
  // such as the party, is refused.
  if (open && JSON.stringify(open) !== JSON.stringify(places)) refuse(409, STILL_ASKED);
  const left = placesLeft(town, trip, { id: person });
  if (left < people) refuse(409, fewLeft(left));
  return askForMoney(town, { person, phone, total, pays: { places } });
}

/** Asks for what a deposit has left to pay. */
export function payRest(ask: Ask, trip: Filling, phone: string, own: KeptPlaces): KeptPrompt {
  if (trip.off) refuse(409, 'This trip does not go');
  if (own.amount === own.paid) refuse(409, 'All of it is paid');
  // With 12,300 paid of 41,000 this asks for 28,700.
  const total = asShown(ask, termsOfTrip(trip, own.amount - own.paid));
  // A copy goes along, so the kept places stay as they are. In it paid means this payment alone,
  // and rest tells it from a first booking.
  return askForMoney(ask.town, {
    person: own.person,
    phone,
    total,
    pays: { places: { ...own, paid: total, rest: true } },
  });
}
