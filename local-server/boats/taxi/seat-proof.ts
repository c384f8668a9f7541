import { LATE } from '../../../src/places/orders/took-place';
import { townDay } from '../../../src/shell/calendar/dates';
import { SEAT } from '../../../src/town/boats/timetable';
import { happened } from '../../concerned/tell';
import type { Proof } from '../../concerned/took-place/proof';
import { wordOn } from '../../concerned/took-place/words';
import { OFF } from '../../market/orders/ending';
import { BACK } from '../../store/waiting';
import {
  asksCaptain,
  backOnPass,
  costOf,
  fareBack,
  hasSailed,
  hasSeat,
  type KeptSeat,
  leavesAt,
  runWith,
  wayOn,
} from './runs';

/** It is paid in the boat, by who came. */
const isInCash = ({ pay }: KeptSeat): boolean => pay === 'cash';

/** Whether a boat with fixed times has carried somebody: its captain says it of all at once, and each guest for themselves. */
export const seatProof: Proof<KeptSeat> = {
  free: isInCash,
  may(town, seat, side) {
    const gone = Date.now() - leavesAt(seat);
    if (!asksCaptain(town, seat) || gone < 0 || seat.date < townDay(-1)) return [];
    // Who has paid before and stays away has paid all the same.
    if (side === 'seller') return isInCash(seat) && !seat.had ? ['absent'] : [];
    return [
      ...(hasSailed(town, seat) ? [] : (['had'] as const)),
      ...(gone >= LATE && !seat.had ? (['not had'] as const) : []),
    ];
  },
  had(_, seat) {
    seat.had = true;
  },
  missed: fareBack,
  facts(town, seat) {
    const left = costOf(town, seat);
    return {
      title: wayOn(runWith(seat.run), seat.date),
      amount: SEAT * seat.seats,
      status: left ? 'confirmed' : 'cancelled',
      left: asksCaptain(town, seat) && !isInCash(seat) ? left : 0,
    };
  },
  caseTells: true,
  back(town, seat, { amount, reason }) {
    const money = backOnPass(town, seat, amount);
    if (leavesAt(seat) <= Date.now() || hasSeat(town, seat)) return false;
    const guests = { title: OFF, more: reason, money };
    const follows = 'The seat that you follow was given back';
    happened(town, ['seat', seat], 'failed', { guests, follows, sellers: BACK });
    return true;
  },
  decided(town, seat, isSellers) {
    const wasThere = isSellers !== (wordOn(town, 'seat', seat.code)?.says === 'absent');
    if (wasThere) seat.had = true;
    else if (isInCash(seat)) fareBack(town, seat);
  },
};
