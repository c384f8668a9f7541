import { type KindOf, kindNames, kindOf } from '../../concerned/kind';
import type { Booked } from '../../concerned/people';
import { tell } from '../../concerned/tell';
import type { Town } from '../../store/town';
import type { KeptBoat } from '../kept-boats';
import { sailorOf } from './sailors';

/** All that counts on a boat, of every kind. */
const aheadOf = (town: Town, { id }: KeptBoat): Booked[] =>
  kindNames().flatMap(name => {
    const { all, owed } = kindOf(name) as KindOf<unknown>;
    if (typeof owed === 'string') return [];
    const counts = (booked: unknown): boolean =>
      owed(town, booked).some(({ what, by }) => what && by?.includes(`boat ${id}`));
    return all(town)
      .filter(counts)
      .map(booked => [name, booked] as unknown as Booked);
  });

/** Somebody else sails a boat from now on, or its owner does: whoever had it need not come, and the other one reads what is ahead. */
export function takesOver(town: Town, boat: KeptBoat, captain: number, captain_phone: string): void {
  const ahead = boat.captain_phone === captain_phone ? [] : aheadOf(town, boat);
  const tellSailor = (title: string): void => {
    // A trip of several businesses may have other boats, too.
    const sailors = sailorOf(town, boat);
    for (const booked of ahead)
      tell(town, booked, ({ as, person, phone }) =>
        as === 'does' && sailors.some(one => one.person === person && one.phone === phone)
          ? { title }
          : undefined,
      );
  };
  tellSailor('Somebody else sails this now: you need not go');
  Object.assign(boat, { captain, captain_phone });
  tellSailor('You are booked');
}
