/*
 * Takes what friends have booked out of two carts, joins both results into one message, and draws
 * the views again that depend on them.
 */
import { leftCart } from '../../places/sharing/friends-paid';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { drawNav } from '../../shell/views/nav';
import { type Left, leaveToFriends } from '../into-cart';
import { leaveSeatsToFriends } from './seats';

/** What friends have paid leaves both carts, of listings and of seats, and is told in one sentence. */
export function leaveToThem(): void {
  // Both run before the check below, so seats are dealt with even when no listing has left.
  const lefts: Left[] = [leaveToFriends(), leaveSeatsToFriends()];
  const [gone, fewer] = [lefts.flatMap(left => left.gone), lefts.flatMap(left => left.fewer)];
  // When nothing has changed, the earlier message stays and nothing is drawn again.
  if (!gone.length && !fewer.length) return;
  leftCart.says = html`${gone.length > 0 && html`Your friend has booked this: ${gone.join(', ')}`} ${
    fewer.length > 0 &&
    html`Your friend has booked this for some of you, and the rest is in your cart: ${fewer.join(', ')}`
  }`;
  toast(leftCart.says, 5000);
  drawNav();
  drawAgain('cart', call('v30Cart'));
  drawAgain('cart', call('k26CartRedraw'));
  drawAgain('k42c', call('v42Ck'));
}
