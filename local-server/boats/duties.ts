import { townDay } from '../../src/shell/calendar/dates';
import { money0 } from '../../src/shell/text/money';
import { type Personal, runAlone } from '../store/personal';
import type { Town } from '../store/town';
import type { KeptBoat } from './kept-boats';
import { seatsOn } from './sails/sails';
import { passOf } from './taxi/pass';
import { ridesOf, ridesOn } from './taxi/rides';

/** Rides and sails that are still ahead, of those on board and of those who sail; and money on a pass. */

/** The boats that nobody runs any more when this person leaves. */
const boatsAlone = (town: Town, person: number): KeptBoat[] => {
  const own = runAlone(town, person).map(({ id }) => id);
  return town.boats.filter(({ business, owner }) =>
    business === undefined ? owner === person : own.includes(business),
  );
};

const OVER = ['completed', 'cancelled', 'expired'];

export const boatDuties: Personal = {
  holds(town, person) {
    const today = townDay();
    if (ridesOf(town).some(ride => ride.person === person && !OVER.includes(ride.status)))
      return 'You have a boat that isn’t over yet: sail with it or cancel it first';
    if (boatsAlone(town, person).some(boat => ridesOn(town, boat).length))
      return 'Somebody counts on your boat: bring them over, or give the ride back first';
    const sails = (town.sails ?? []).filter(({ off, day }) => !off && day >= today);
    const own = runAlone(town, person).map(({ id }) => id);
    for (const sail of sails) {
      const seats = seatsOn(town, sail).filter(({ paid }) => paid);
      if (seats.some(seat => seat.person === person))
        return 'You have paid for a sail that is still ahead: give your seat up first';
      if (seats.length && own.includes(sail.captain ?? 0))
        return 'Guests have paid for a sail with you: sail it, or give it back first';
    }
    return '';
  },
  loses(town, person) {
    const { balance } = passOf(town, person);
    return balance ? [`There is ${money0(balance)} on your Boat Pass`] : [];
  },
  forgets(town, person) {
    for (const boat of boatsAlone(town, person))
      if (boat.status !== 'draft') Object.assign(boat, { status: 'resting', out: undefined });
  },
};
