import { roomsFor, roomsOf } from '../market/booking/booked';
import { DB } from '../places/catalogue/db';
import { costFor } from '../places/prices/day-prices';
import type { Guests } from '../places/prices/price';
import { takesAll } from '../places/proposed';
import type { CatalogueItem } from '../places/types';
import { howManyFit, inRooms } from '../places/who-comes';
import { isBooked } from './booked';

/** A house that is too small for all of them stands in a plan for the rooms that they take there together. */

export interface InRoom {
  item: CatalogueItem;
  party: Guests;
  /** So many share the rooms, of which this is one. */
  sharing?: number;
}

/** None where they do not find room there. What they have booked is what they have chosen. */
function roomsIn(house: CatalogueItem, { people, date, nights }: Guests): CatalogueItem[] {
  const booked = date ? roomsOf(house).filter(room => isBooked(room, date)) : [];
  return booked.length ? booked : roomsFor(house, people, [{ date, nights }]);
}

/** Anything that is planned, and such a house by its rooms, each for those who sleep there. */
export function byRoom<L extends InRoom>(line: L): L[] {
  const { item, party } = line;
  const isSmall = item.cat === 'stay' && party.people > howManyFit(item);
  const rooms = isSmall ? roomsIn(item, party) : [];
  if (rooms.length < 2) return [line];
  const sleepers = inRooms(rooms, party.people);
  return rooms.map((room, i) => ({
    ...line,
    item: room,
    party: { ...party, people: sleepers[i]! },
    sharing: party.people,
  }));
}

export const costByRoom = (item: CatalogueItem, party: Guests): number =>
  byRoom({ item, party }).reduce((sum, room) => sum + costFor(room.item, room.party), 0);

export const namesByRoom = (item: CatalogueItem, party: Guests): string =>
  byRoom({ item, party })
    .map(room => room.item.name)
    .join(' + ');

/** They all find room there. */
export const sleepsAll = (house: CatalogueItem, who: Guests): boolean =>
  who.people > howManyFit(house) ? roomsIn(house, who).length > 1 : takesAll(house, who);

/** A house with its rooms for all of them, and with what a night there costs them. */
export type HouseForAll = CatalogueItem & { rooms: CatalogueItem[] };

/** The houses in which they all find room, each once; the one that is `chosen` goes by its own name. */
export function housesFor(who: Guests, chosen?: string): HouseForAll[] {
  const night = { ...who, nights: 1 };
  const all = DB.items
    .filter(item => item.cat === 'stay' && item.srvId && sleepsAll(item, who))
    .map(house => {
      const rooms = byRoom({ item: house, party: night }).map(({ item }) => item);
      return { ...house, price: costByRoom(house, night), rooms };
    });
  const keyOf = ({ rooms }: HouseForAll): string => String(rooms.map(({ id }) => id).sort());
  const own = all.filter(({ id }) => id === chosen);
  return [...new Map([...all, ...own].map(house => [keyOf(house), house])).values()];
}
