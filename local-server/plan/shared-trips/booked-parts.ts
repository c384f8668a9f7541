import type { BusinessOrder } from '../../../src/business/types';
import type { TripGuest } from '../../../src/plan/shared-trips/types';
import { add, momentOf, nice, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { foreseen } from '../../boats/foreseen';
import { withoutFee } from '../../business/ledger/fee';
import type { Whose } from '../../business/owner/apart';
import { boatsOf } from '../../concerned/kind';
import { except, happened } from '../../concerned/tell';
import { toldOf } from '../../concerned/took-place/proof';
import { withId } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import { type Filling, joinedOn, moneyOf, placesOn, tripOff } from '../group-trips/places';
import type { KeptPart, KeptPartnerTrip } from './kept-partner-trips';

/** A part of a trip that several businesses offer together is a booking for its business, from the first guest on. */

interface BookedPart {
  trip: KeptPartnerTrip;
  part: KeptPart;
  /** Names it among the bookings of its business. */
  code: string;
}

/** Names a part among the bookings of its business. */
export const codeOf = (trip: number, part: number): string => `T${trip}-${part}`;

export const partsFor = (town: Town, { slug }: Business): BookedPart[] =>
  (town.partner_trips ?? [])
    .filter(trip => !trip.off && joinedOn(town, trip) > 0)
    .flatMap(trip =>
      trip.parts
        .map((part, i) => ({ trip, part, code: codeOf(trip.id, i) }))
        .filter(({ part }) => part.business === slug),
    );

/** When its first guests are met; `unsaid` where no hour is named. */
export function beginsAt(
  { starts, parts = [] }: Pick<Filling, 'starts'> & Partial<KeptPartnerTrip>,
  unsaid: string,
): number {
  const hours = parts.flatMap(({ day, time }) => (day === 1 && time ? time : []));
  return momentOf(`${starts} ${hours.sort()[0] ?? unsaid}`);
}

/** Until its guests are met it can be called off, also on the day itself. Where no hour is named, it has the day. */
export const isAhead = (trip: KeptPartnerTrip, part: KeptPart): boolean =>
  !trip.off && !part.off && partBegins(trip, part) > Date.now();

export const partBegins = (trip: Filling, part: KeptPart): number =>
  momentOf(`${dayOfPart(trip, part)} ${part.time || '23:59'}`);

const hasBegun = (trip: KeptPartnerTrip): boolean => beginsAt(trip, '23:59') <= Date.now();

/** Nobody can replace a part: the trip is off. Once it has begun only that part is, and its price goes back. */
export function partOff(town: Town, trip: KeptPartnerTrip, part: KeptPart, by: number): void {
  if (!hasBegun(trip)) return tripOff(town, trip, by);
  part.off = true;
  const more = joined(part.what, nice(dayOfPart(trip, part)));
  const guests = { title: 'A part of your trip is off: its price goes back to you', more };
  const sellers = { title: 'A part of a trip of yours is off', more };
  happened(town, ['trip', trip], 'off by seller', { guests, sellers }, except(by));
  for (const places of placesOn(town, trip)) moneyOf(town, places, more, part.partner * places.people);
}

/** The business whose part it is, and the boat that it takes, unless it has something else instead. */
export function whosePart(town: Town, { business, item = 0, instead }: KeptPart): Whose {
  const boat = withId(town.items, item)?.boat_id;
  return {
    business: town.businesses.find(({ slug }) => slug === business)?.id,
    boat: boat === instead ? undefined : boat,
  };
}

export const dayOfPart = ({ starts }: Filling, { day }: KeptPart): string => add(starts, day - 1);

export const guestsOf = (town: Town, trip: Filling): TripGuest[] =>
  placesOn(town, trip).map(places => {
    const { name = '', phone = '' } = withId(town.people, places.person) ?? {};
    return { name, phone, people: places.people, ...toldOf(town, ['places', places], 'seller') };
  });

/** Per cent of its price that a business may give. */
export const GIVES = 5;

/** What it gives of what its part brings. */
export const givenOf = ({ give }: KeptPart, paid: number): number =>
  give ? Math.round((paid * GIVES) / 100) : 0;

/** `own`: whoever asks may know what the business gets. */
export const bookedParts = (town: Town, business: Business, own: boolean): BusinessOrder[] =>
  partsFor(town, business).map(({ trip, part, code }) => {
    const day = dayOfPart(trip, part);
    const sums = placesOn(town, trip).map(({ people }) => people * part.partner);
    const gets = sums.map(sum => withoutFee(sum - givenOf(part, sum)));
    const all = (of: readonly number[]): number => of.reduce((sum, one) => sum + one, 0);
    return {
      code,
      status: part.off ? 'cancelled' : day < townDay() ? 'completed' : 'confirmed',
      item: { id: part.item, title: part.what },
      client: { name: '', phone: '' },
      qty: joinedOn(town, trip),
      amount: all(sums),
      provider_amount: own ? all(gets) : undefined,
      date_for: day,
      time: part.time,
      note: '',
      lacks: !trip.goes || undefined,
      forecast: foreseen(boatsOf(town, 'trip', trip), day),
      trip: {
        id: trip.id,
        title: trip.title,
        where: part.where,
        guests: guestsOf(town, trip),
        ahead: isAhead(trip, part) || undefined,
        begun: hasBegun(trip) || undefined,
      },
    };
  });
