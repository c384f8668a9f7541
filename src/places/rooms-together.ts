import { isLetWhole, v42Person } from './prices/price';
import type { CatalogueItem } from './types';
import { howManyFit } from './who-comes';

/** Which rooms of one house a party takes: results, booking sheet and calendar name the sum of these. */

type Room = Pick<CatalogueItem, 'cat' | 'unit' | 'k6' | 'guests' | 'srvId' | 'parentId'>;

const isRoomOf = (room: Room, house: Room): boolean =>
  room.parentId !== undefined && room.parentId === house.srvId && isLetWhole(house.k6);

/** Whoever has one of them has the other, too. */
export const isWithin = (one: Room, other: Room): boolean => isRoomOf(one, other) || isRoomOf(other, one);

/** A room of their own that says for how many it is, not beds among others. */
const isOwn = (room: Room): boolean => !v42Person(room) && Boolean(room.guests);

interface Choice<R> {
  rooms: R[];
  beds: number;
  cost: number;
}

/** Of those with as many rooms and beds, only the cheapest can become part of the best. */
function worthwhile<R>(choices: readonly Choice<R>[]): Choice<R>[] {
  const found = new Map<string, Choice<R>>();
  for (const one of choices) {
    const key = `${one.rooms.length} ${one.beds}`;
    if (one.cost < (found.get(key)?.cost ?? Number.POSITIVE_INFINITY)) found.set(key, one);
  }
  return [...found.values()];
}

/**
 * How many rooms are meant, by those that each house needs: as many as were asked for, or, where that holds all of them
 * nowhere, as few as do.
 */
export function roomsMeant(asked: number, needed: readonly number[]): number {
  const [fewest = 0] = needed.filter(Boolean).sort((a, b) => a - b);
  return Math.max(asked, fewest);
}

/** They are more than any house takes by itself. */
export const areMany = (houses: readonly Room[], people: number): boolean =>
  houses.every(house => house.cat !== 'stay' || howManyFit(house) < people);

/**
 * What has to be booked so that everybody has room: the listing alone or, where up to so many rooms are asked for, with
 * those others that cost the least together. So `many` that no house takes them need not ask. Nothing when it is too small.
 */
export function roomsTogether<R extends Room>(
  item: R,
  others: () => readonly R[],
  { people, rooms: asked, many }: { people: number; rooms: number; many: boolean },
  costOf: (room: R) => number,
): R[] {
  if (item.cat !== 'stay' || people <= howManyFit(item)) return [item];
  if ((asked < 2 && !many) || !isOwn(item)) return [];
  const beside = others().filter(room => room.srvId !== item.srvId && isOwn(room) && !isWithin(room, item));
  const taking = (choices: readonly Choice<R>[], room: R): Choice<R>[] =>
    choices
      .filter(({ beds }) => beds < people)
      .map(({ rooms, beds, cost }) => ({
        rooms: [...rooms, room],
        beds: Math.min(people, beds + room.guests!),
        cost: cost + costOf(room),
      }));
  let choices = taking([{ rooms: [], beds: 0, cost: 0 }], item);
  for (const house of beside.filter(room => !beside.some(whole => isRoomOf(room, whole)))) {
    let inParts = choices;
    for (const part of beside.filter(room => isRoomOf(room, house)))
      inParts = worthwhile(inParts.concat(taking(inParts, part)));
    choices = worthwhile(inParts.concat(taking(choices, house)));
  }
  const enough = choices.filter(({ beds }) => beds === people);
  const needed = many ? enough.map(({ rooms }) => rooms.length) : [];
  const most = roomsMeant(asked, needed);
  return enough.filter(({ rooms }) => rooms.length <= most).sort((a, b) => a.cost - b.cost)[0]?.rooms ?? [];
}
