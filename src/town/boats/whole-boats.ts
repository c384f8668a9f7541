import { momentOf } from '../../shell/calendar/dates';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { BOAT_CLS, type BoatClass } from './fares';
import type { Jetty } from './jetty-list';
import { fareOver } from './way-over';

/** What a party is told that takes a boat for itself. */

/** So many boats of a kind take them all. */
export const boatsNeeded = (boat: BoatClass, people: number): number =>
  Math.ceil(people / BOAT_CLS[boat].cap);

/** How many a boat takes, and what as many cost as a party needs; nothing where they fit in one. */
export function severalBoats(boat: BoatClass, people: number, fare: number): string | undefined {
  const boats = boatsNeeded(boat, people);
  return boats > 1
    ? k29T('This boat takes {1} people: {2} boats cost {3}.', BOAT_CLS[boat].cap, boats, money(boats * fare))
    : undefined;
}

/** Nobody can ask for a boat taxi ahead, but they can know what it will cost. */
export function onTheDay(from: Jetty, to: Jetty, people: number, day: string, time: string): string {
  const { boat, fare } = fareOver(from, to, people, momentOf(`${day} ${time || '12:00'}`));
  const comes = k29T(
    'A boat taxi comes at once: ask for it when you want to leave, {1} for up to {2} people.',
    money(fare),
    BOAT_CLS[boat].cap,
  );
  return `${comes} ${severalBoats(boat, people, fare) ?? ''}`.trim();
}
