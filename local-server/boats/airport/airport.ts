/*
 * Prices and books boats to and from the airport jetty, and moves a booked one to another hour. A
 * booking is read and checked by wished, which builds the ride without storing it; after the check
 * against booking twice it joins town.rides, captains are told, and an M-Pesa payer is asked for
 * the money. A refusal before that point leaves no ride behind. Hours are kept as the moment the
 * boat is to be at the jetty, which for people who land is later than the hour they typed.
 */
import type { AirportBooked } from '../../../src/boats/airport/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import { MOST_PEOPLE } from '../../../src/places/limits';
import { termsOfRide } from '../../../src/places/orders/terms';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { kenyan } from '../../../src/shell/text/phone';
import { BOAT_CLS, btFares, btPrice } from '../../../src/town/boats/fares';
import { AIRPORT, type Jetty } from '../../../src/town/boats/jetty-list';
import { refusal } from '../../../src/town/boats/may-go';
import { isForLater, isRunning } from '../../../src/town/boats/ride-states';
import { AFTER_LANDING } from '../../../src/town/boats/timetable';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference, secret } from '../../asking/codes';
import { type Fields, flag, oneOf, text, whole } from '../../asking/fields';
import { comesIn } from '../../concerned/who-comes';
import { notTwice } from '../../market/orders/own-paid';
import { askForMoney } from '../../market/paying/prompts';
import { asShown } from '../../market/paying/shown-sum';
import { townSea } from '../../town/conditions/forecast';
import { jettyOf } from '../kept-boats';
import { firstLook, type KeptRide, rideOf, ridesOf, tellCaptains, timeChanged } from '../taxi/rides';
import { ownRide } from '../taxi/rides-routes';

/** Boats for flights: rides that are asked for long before they begin. */

const MINUTE = 60_000;
/**
 * AFTER_LANDING counts minutes, while the moments it is added to are in milliseconds.
 */
export const BAGS = AFTER_LANDING * MINUTE;

export const airportRoutes: Routes = {
  'GET airport/quote': ({ query }) => {
    const at = comesAt(query, query.direction === 'arrive');
    // With no hour chosen, at is NaN, and the fallback turns it into undefined, so a quote can be
    // given before the guest has picked a date.
    return btFares(jettyOf(AIRPORT), townSide(query), at || undefined);
  },
  'POST airport': (ask): AirportBooked => {
    const ride = wished(ask);
    const total = asShown(ask, termsOfRide(ride.price));
    const { town } = ask;
    const { code, person, pay } = ride;
    // The same boat means the same person, way and town day, with either the same hour or the same
    // flight. Someone who has JM 8151 at 12:30 and asks for it at 13:00 that day is stopped; the
    // next day's flight is another ride. Rides without a flight number are not matched by that
    // lack, hence the test for undefined.
    notTwice(
      ridesOf(town).find(
        one =>
          one.person === person &&
          isRunning(one) &&
          one.from === ride.from &&
          one.to === ride.to &&
          (one.for_at === ride.for_at || (one.flight !== undefined && one.flight === ride.flight)) &&
          townDay(0, one.for_at) === townDay(0, ride.for_at),
      ),
    );
    // Stored before the money is asked for, because the payment names the ride by its code.
    town.rides = [...ridesOf(town), ride];
    tellCaptains(town, ride);
    if (pay === 'cash') return { ride: { code }, message: `${money0(total)} in cash to the captain` };
    // wished has refused an M-Pesa booking whose number is not Kenyan, so there is a number here.
    const phone = kenyan(text(ask.body, 'phone'));
    const { message } = askForMoney(town, { person, phone, total, pays: { ride: code } });
    return { ride: { code }, message };
  },
  /** The flight is late, or the guest is: the boat comes at another time. */
  'POST airport/:code/time': (ask): BoatRide => {
    const ride = ownRide(ask);
    if (ride.for_at === undefined || !isForLater(ride, Date.now()))
      refuse(409, 'Your boat is on its way: call its captain');
    // Each delay is counted from the flight's own hour, also the one that its guest has heard of first.
    const planned = ride.planned ?? ride.for_at;
    // The hour given here is the boat's own, so no time for bags is added, not even for an
    // arrival.
    const at = wantedAt(ask.body, false);
    // With a flight planned for 12:00, a move to 13:00 keeps 12:00 as planned, and a further move
    // to 14:00 is still measured from 12:00. Moving back to 12:00 without the flag clears it.
    const late = flag(ask.body, 'late') || (ride.from === AIRPORT && at > planned);
    // Read before the next line overwrites it, as timeChanged is given both hours.
    const before = ride.for_at;
    Object.assign(ride, { for_at: at, planned: late ? planned : undefined });
    timeChanged(ask.town, ride, before);
    return rideOf(ask.town, ride, ask.base);
  },
};

/**
 * The town's end of the way comes as "to" or as "jetty", and "to" wins if both are sent. The
 * airport is refused, since it is the other end already.
 */
function townSide(fields: Fields): Jetty {
  const jetty = jettyOf(text(fields, 'to' in fields ? 'to' : 'jetty'));
  return jetty.id === AIRPORT ? refuse(400, 'Choose two different jetties') : jetty;
}

/** When the boat is to be there: people who land wait for their bags. Not a number where nothing was chosen. */
const comesAt = (body: Fields, arrives: boolean): number => momentOf(text(body, 'at')) + (arrives ? BAGS : 0);

function wantedAt(body: Fields, arrives: boolean): number {
  const at = comesAt(body, arrives);
  // This has to be tested first: every comparison with NaN is false, so a missing date would slip
  // past the next check.
  if (Number.isNaN(at)) refuse(400, 'Pick the date first');
  // Compares the hour that was typed, without the bags. Otherwise a landing that is already past
  // could pass while the boat's hour still lies ahead.
  if (at - (arrives ? BAGS : 0) <= Date.now()) refuse(400, 'This time is over — pick a later one');
  return at;
}

function wished(ask: Ask): KeptRide {
  const { body } = ask;
  const { id: person } = signedIn(ask);
  const jetty = townSide(body);
  const arrives = oneOf(body, 'direction', ['arrive', 'depart']) === 'arrive';
  const at = wantedAt(body, arrives);
  const boat = oneOf(body, 'class', ['slow', 'speed']);
  const kind = oneOf(body, 'kind', ['private', 'shared']);
  // Zero is let through by whole and then caught as falsy, so that it gets its own sentence.
  const people = whole(body, 'people', 0, MOST_PEOPLE) || refuse(400, 'Say how many people come');
  if (people > BOAT_CLS[boat].cap) refuse(400, `This boat takes ${BOAT_CLS[boat].cap} people`);
  const bags = whole(body, 'bags', 0, 40);
  const pay = oneOf(body, 'pay', ['cash', 'mpesa']);
  if (pay === 'mpesa' && !kenyan(text(body, 'phone'))) refuse(400, 'Add a Kenyan phone number for M-Pesa');
  const [from, to] = arrives ? [jettyOf(AIRPORT), jetty] : [jetty, jettyOf(AIRPORT)];
  const why = refusal({ from, to, boat, at }, townSea(ask.town));
  if (why) refuse(409, why);
  // A shared ride costs the seat price times the people, a private one the same for any number:
  // two people pay 2 × fare.seat or once fare.private.
  const fare = btPrice(from, to, boat, at);
  const made = Date.now();
  // Either may be empty. The note then leaves that part out, as in "Flight JM 8151 · 2 people · 2
  // bags", and an empty flight is kept as undefined.
  const [flight, sign] = [text(body, 'flight'), text(body, 'sign')];
  return {
    person,
    kind,
    pay,
    class: boat,
    code: reference('BT', 6),
    token: secret(),
    status: 'requested',
    from: from.id,
    to: to.id,
    seats: people,
    price: kind === 'shared' ? fare.seat * people : fare.private,
    paid: false,
    boat: null,
    captain: null,
    guardian_phone: '',
    comes: comesIn(ask),
    note: [flight && `Flight ${flight}`, `${people} people`, `${bags} bags`, sign && `Sign: ${sign}`]
      .filter(Boolean)
      .join(' · '),
    made,
    for_at: at,
    due: firstLook(ask.town, made),
    flight: flight || undefined,
  };
}
