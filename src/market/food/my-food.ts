/*
 * Draws a signed-in guest's food orders, with the open suggestions for their trips above them and
 * their errands below. Opening the view puts up a placeholder at once; three reads then run side
 * by side and their results fill the element with the id foodMy. That order matters, because the
 * reads look the element up only when they finish. Somebody who is not signed in gets a sign-in
 * prompt, and no read is started.
 */
import type { FoodAsk, FoodOrder } from './types';
import './food.css';
import { pictureRow } from '../../places/card/row';
import { recentOrders } from '../../places/orders/my-orders';
import { takesFood } from '../../places/orders/states';
import { needAccount } from '../../server/account/need-account';
import { api, img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, isEmpty, join } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { v30View } from '../../shell/views/view-head';
import { myErrands } from '../errands/errand-list';
import { drawRead, followFood, isNew } from './follow';
import { dishName, stageText } from './order-parts';

/** The guest's own food orders, and what the captain of a trip suggests. */

const VIEW = 'foodMine';

/** A trip with what is suggested for it. */
interface Suggested {
  code: string;
  asks: FoodAsk[];
}

/** Trips ahead on which somebody has suggested food. */
async function suggestions(): Promise<Suggested[]> {
  // Orders that carry a stage are left out here, before a request is spent on each trip that
  // remains.
  const trips = (await recentOrders()).filter(order => !order.stage && takesFood(order));
  const all = await Promise.all(
    trips.map(async ({ code }): Promise<Suggested> => {
      // Each trip catches its own failure and counts as having no suggestions, so one failed
      // request does not reject the whole Promise.all.
      const { asks } = await api<{ asks: FoodAsk[] }>('GET', `trip-food/${code}`).catch(() => ({ asks: [] }));
      return { code, asks: asks.filter(({ status }) => status === 'asked') };
    }),
  );
  // Trips without an open suggestion are dropped, since mineAgain shows the heading as soon as
  // this list has an entry.
  return all.filter(({ asks }) => asks.length > 0);
}

/**
 * Approving passes on the amount that is shown here, together with the suggestion's id and the
 * trip's code.
 */
const suggested = ({ code, asks }: Suggested): Html[] =>
  asks.map(
    ({ id, qty, title, amount, note }) =>
      html`<li class="x-box"><div><b>${qty} × ${title}</b><small>${dotted(money0(amount), html`trip ${code}`, note)}</small></div><button class="btn" ${tap('v346Approve', id, code, amount)}>Approve and pay</button><button class="btn" ${tap('v346Decline', id)}>No thanks</button></li>`,
  );

const row = (order: FoodOrder): Html =>
  pictureRow(call('v346Track', order.code), {
    picture: order.item.photo && img(order.item.photo),
    cat: 'food',
    name: dishName(order),
    line: dotted(order.kitchen.name, stageText(order), order.slot && moment(order.slot)),
  });

const none = (): Html =>
  empty(
    html`No food orders yet. Zandrel kitchens cook Swahili meals, snacks and sweets; order from Food.`,
    html`<button class="btn gold" ${tap('v341Home', 'food')}>Open Food</button>`,
  );

/** The meals that the person has ordered. */
export function v346Mine(): void {
  const body = v30View(VIEW, 'My food orders');
  const known = SV.on && SV.user !== null;
  // The key differs for guests and strangers, so signing in counts as a new page and replaces the
  // prompt with the placeholder.
  if (isNew(body, known ? 'mine' : 'nobody')) draw(body, known ? coming() : signIn());
  if (!known) return;
  void mineAgain();
  followFood();
}

const coming = (): Html => html`<div id="foodMy"><p class="mut" role="status">…</p></div>`;

const signIn = (): Html =>
  html`<div class="xt-empty"><p>Sign in to see your food orders.</p><button class="btn gold" ${tap('foodSignIn')}>Sign in</button></div>`;

export const foodSignIn = (): void => void needAccount(call('v346Mine'));

export async function mineAgain(): Promise<void> {
  // Failures of the orders and errands become values instead of rejections, so the check below can
  // draw them with a way to try again.
  const [food, trips, errands] = await Promise.all([
    api<FoodOrder[]>('GET', 'food/mine').catch((error: Error) => error),
    suggestions(),
    myErrands().catch((error: Error) => error),
  ]);
  // Either failure replaces the whole list, suggestions included. The cast holds because errands
  // must be the error when food is not.
  if (food instanceof Error || errands instanceof Error)
    return drawRead($('foodMy'), food instanceof Error ? food : (errands as Error), call('mineAgain'));
  drawRead(
    $('foodMy'),
    join([
      trips.length > 0 &&
        html`<h3>Your captain suggests food for your trip</h3><ul class="ft-x">${trips.flatMap(suggested)}</ul>`,
      food.length ? html`<div class="x-card">${food.map(row)}</div>` : isEmpty(errands) && none(),
      errands,
    ]),
  );
}
