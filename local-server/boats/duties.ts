import { money0 } from '../../src/shell/text/money';
import { type Personal, stays } from '../store/personal';
import { seatsIn } from './sails/kept-sails';
import { seatBack } from './sails/sail-seats';
import { passOf } from './taxi/pass';

/** Money on a pass, and what was paid for sails. */
export const boatDuties: Personal = {
  ...stays('sail_seats'),
  loses(town, person) {
    const { balance } = passOf(town, person);
    return balance ? [`There is ${money0(balance)} on your Boat Pass`] : [];
  },
  forgets(town, person) {
    for (const seat of seatsIn(town).filter(one => one.person === person)) {
      // Their sail was called off, and they have not chosen another one.
      if (seat.refund === 'offer') seatBack(town, seat);
      seat.phone = '';
    }
  },
};
