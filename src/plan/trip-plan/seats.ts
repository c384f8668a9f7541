import { K26, type SailSeat, seatStore } from '../../places/seat-cart';
import { S } from '../../shell/state';
import { wholeText } from '../../shell/text/words';
import { friendsCount, wantedOf } from '../booked';
import type { Left } from '../into-cart';
import { sailKey } from '../my-days/picks';

/** Seats on shared sails have a cart of their own: there, too, nobody pays for what friends with the same plan have paid. */

/** For how many friends had paid when somebody saw their seats go: who takes some again wants them beside those. */
const seen = new Map<string, number>();

export function leaveSeatsToFriends(): Left {
  const left: Left = { gone: [], fewer: [] };
  // What a phone is being asked for stays as it was.
  if (K26.busy === 'on the phone') return left;
  const lines = K26.seats.flatMap((seat): SailSeat[] => {
    const thing = sailKey(seat.token);
    const theirs = friendsCount(thing);
    if (!theirs) seen.delete(thing);
    if (!theirs || theirs === seen.get(thing)) return [seat];
    if (S.tab === 'cart') seen.set(thing, theirs);
    const seats = Math.min(seat.seats, wantedOf(thing) - theirs);
    if (seats === seat.seats) return [seat];
    left[seats > 0 ? 'fewer' : 'gone'].push(wholeText(seat.title));
    return seats > 0 ? [{ ...seat, seats }] : [];
  });
  if (left.gone.length || left.fewer.length) {
    K26.seats = lines;
    seatStore.set(lines);
  }
  return left;
}
