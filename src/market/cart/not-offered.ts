/*
 * Asks the server about cart lines whose listing the phone can't find, and takes out those that it
 * answers with a 404. The local catalogue only picks whom to ask about, with one request for each.
 * The outcome goes into leftCart.says, which is set before the cart is redrawn and then shown as a
 * toast too.
 */
import { v30Item } from '../../places/catalogue/find';
import { leftCart } from '../../places/sharing/friends-paid';
import { V30 } from '../../places/state';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import type { CartLine } from '../types';
import { takeOut } from './along';
import { redrawCart, saveCart } from './cart';

/** What its business no longer offers leaves the cart, which says so. */

/** Only the server knows: the phone may lack a listing that is there. */
const isGone = ({ sid }: CartLine): Promise<boolean> =>
  api('GET', `items/${sid}`).then(
    () => false,
    error => error instanceof RequestFailure && error.status === 404,
  );

export async function leaveNotOffered(): Promise<void> {
  const lacking = V30.cart.filter(({ id, sid }) => sid && !v30Item(id));
  const answers = await Promise.all(lacking.map(isGone));
  // Promise.all keeps the order, so an answer belongs to the line with the same index. The cart
  // may change while the requests run: only a line object that is still in it counts.
  const gone = lacking.filter((line, i) => answers[i] && V30.cart.includes(line));
  if (!gone.length) return;
  const useless = takeOut(gone).filter(line => !gone.includes(line));
  const [names, others] = [gone, useless].map(lines => lines.flatMap(({ title }) => title ?? []).join(', '));
  leftCart.says = html`${
    names
      ? html`No longer offered, and out of your cart: ${names}`
      : html`Something in your cart is no longer offered, and has left it.`
  } ${others && html`Removed ${others} from your cart`}`;
  saveCart();
  redrawCart();
  toast(leftCart.says, 5000);
}
