import { K26, type SailSeat, seatStore } from '../../places/seat-cart';
import { leftCart } from '../../places/sharing/friends-paid';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { drawNav } from '../../shell/views/nav';
import { friendsCount, wantedOf } from '../booked';
import { sailKey } from '../my-days/picks';

/** Seats on shared sails have a cart of their own: there, too, nobody pays for what friends with the same plan have paid. */

/** For how many friends had paid when somebody saw their seats go: who takes some again wants them beside those. */
const seen = new Map<string, number>();

export function leaveSeatsToFriends(): void {
  // What a phone is being asked for stays as it was.
  if (K26.busy === 'on the phone') return;
  const [gone, fewer]: [string[], string[]] = [[], []];
  const left = K26.seats.flatMap((seat): SailSeat[] => {
    const thing = sailKey(seat.token);
    const theirs = friendsCount(thing);
    if (!theirs) seen.delete(thing);
    if (!theirs || theirs === seen.get(thing)) return [seat];
    if (S.tab === 'cart') seen.set(thing, theirs);
    const seats = Math.min(seat.seats, wantedOf(thing) - theirs);
    if (seats === seat.seats) return [seat];
    (seats > 0 ? fewer : gone).push(wholeText(seat.title));
    return seats > 0 ? [{ ...seat, seats }] : [];
  });
  if (!gone.length && !fewer.length) return;
  K26.seats = left;
  seatStore.set(left);
  leftCart.says = html`${gone.length > 0 && html`Your friend has booked this: ${gone.join(', ')}`} ${
    fewer.length > 0 &&
    html`Your friend has booked this for some of you, and the rest is in your cart: ${fewer.join(', ')}`
  }`;
  toast(leftCart.says, 5000);
  drawNav();
  drawAgain('cart', call('k26CartRedraw'));
}
