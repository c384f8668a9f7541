import type { Drop } from '../../../../src/market/delivery/types';
import { placeWords } from '../../../../src/places/orders/booking-note';
import { isOff, lastDay } from '../../../../src/places/orders/states';
import { houseName } from '../../../../src/places/orders/where-to';
import { townDay } from '../../../../src/shell/calendar/dates';
import type { Town } from '../../../store/town';
import { type KeptOrder, listingOf, startsIn } from '../kept-order';
import type { Sent } from './sent';

/** The houses that somebody has booked, and where things are brought that go there. */

export type Guest = Pick<KeptOrder, 'person' | 'date_for'>;

export const dayOf = ({ date_for }: Guest): string => date_for ?? townDay();

const nameOf = (town: Town, house: KeptOrder): string =>
  houseName(house.item.title, listingOf(town, house)?.kind, house.provider?.name);

export const sleepsOn = (house: KeptOrder, day: string): boolean =>
  house.cat === 'stay' && Boolean(house.date_for) && house.date_for! <= day && lastDay(house) >= day;

export const housesOn = (town: Town, person: number, day: string): KeptOrder[] =>
  town.orders.filter(one => one.person === person && sleepsOn(one, day));

/** The houses that somebody means by a name: also those that are off. */
const namedSo = (town: Town, { person, date_for }: Guest, name = ''): KeptOrder[] =>
  housesOn(town, person, dayOf({ person, date_for })).filter(one => isCalled(town, one, name));

export const isCalled = (town: Town, house: KeptOrder, name: string): boolean =>
  placeWords(nameOf(town, house)) === placeWords(name);

export const named = (town: Town, guest: Guest, name?: string): Pick<Sent, 'place' | 'named'> => ({
  named: name,
  place: namedSo(town, guest, name).at(-1)?.code,
});

/** The one that they have booked for that day. */
export const houseCalled = (town: Town, guest: Guest, name: string): KeptOrder | undefined =>
  namedSo(town, guest, name).findLast(one => !isOff(one));

/** Where things are brought that go to a booked house, or to the boat of a trip. */
export function dropAt(town: Town, booking: KeptOrder): Drop {
  const { code: trip, cat, item } = booking;
  if (cat !== 'stay')
    return { kind: 'boat', text: item.title, area: startsIn(town, booking), when: '', trip };
  const { area, lat, lng } = listingOf(town, booking) ?? {};
  return { kind: 'house', text: nameOf(town, booking), area, lat, lng, when: '', trip };
}
