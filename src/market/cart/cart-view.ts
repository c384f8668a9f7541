import './cart.css';
import { v42Person } from '../../places/prices/price';
import { friendsPaid } from '../../places/sharing/friends-paid';
import { V30 } from '../../places/state';
import { ownNumber } from '../../server/account/mpesa-number';
import { townDay } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw, drawAround, insert } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { stepper } from '../../shell/parts/stepper';
import { S } from '../../shell/state';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { v30View } from '../../shell/views/view-head';
import { openFromHere } from '../../shell/views/view-stack';
import type { Word } from '../../words';
import { isBrought, settlePlace } from '../delivery/delivery';
import { oneTime } from '../delivery/one-time';
import { v344Rounds } from '../delivery/rounds';
import { whereLine } from '../delivery/where-line';
import { drawMealBox, tooLittle } from '../food/cart-box';
import { hasDay, leastNote, soldBy } from '../parts';
import { noKenyanNumber } from '../paying/ways';
import { V344 } from '../state';
import { standsAlone } from './along';
import { needBaskets, v344Baskets } from './baskets';
import {
  amountOf,
  cartPrices,
  cartTimes,
  isMeal,
  isShop,
  isTicked,
  k26RmItem,
  redrawCart,
  type Shown,
  setDay,
  setQty,
  setTick,
  shownLines,
} from './cart';
import { comesBack } from './comes-back';
import { dayInput, lineNote, lineRow } from './line-row';
import { isOnlyAsked, isThere, paidNow } from './paid-now';
import { copyNote } from './shared-cart';
import { swipeAway } from './swipe';

/** The cart as a screen. A change of one line draws that line and the sum again, never the whole list. */

const empty = (): Html => html`<div class="xt-empty"><i aria-hidden="true">🧺</i><h2>Your cart is empty</h2
  ><p>Add sails, dinners, massages, fish, crafts — then pay once.</p><button class="btn gold" ${tap('v30Discover')}>Discover Zandrel</button></div>`;

/** What the number of a line stands for. */
const countedIn = ({ line: { qty }, item }: Shown): Html | undefined => {
  if (item.cat === 'stay') return qty === 1 ? html`night` : html`nights`;
  if (v42Person(item)) return qty === 1 ? html`person` : html`people`;
  return undefined;
};

/** What one of several costs; nights have prices of their own. */
const eachOf = ({ line, item }: Shown, amount: number): number =>
  line.qty > 1 && item.cat !== 'stay' && !leastNote(line, item) ? Math.round(amount / line.qty) : 0;

const row = (shown: Shown, named: boolean): Html => {
  const { line, item, at } = shown;
  const amount = amountOf(shown);
  return lineRow(shown, amount, {
    tick: on('change', 'cartTick', at, self),
    about: [soldBy(item, named, eachOf(shown, amount)), lineNote({ line, item }), whereLine(shown)],
    tools: html`${stepper(line.qty, tap('v30Q', at, -1), tap('v30Q', at, 1), countedIn(shown))}${
      hasDay(item) && dayInput(shown, townDay(1), on('change', 'cartDay', at, value))
    }`,
  });
};

/** Some of the lines, seller by seller. */
function rows(lines: Shown[], from: number): Html {
  const named = !needBaskets(lines);
  return html`${v344Baskets(lines)
    .slice(from, from + AT_ONCE)
    .map(({ shown, head }) => html`${head && html`<li class="ct-h">${head}</li>`}${row(shown, named)}`)}`;
}

/** What the screen says depends on whether food, shopping, bookings or several of them lie in the cart. */
const WORDS = {
  meals: ['At checkout you say where the food goes, then pay once.', 'Check out: where it goes, then pay'],
  shop: [
    'Your shopping list. At checkout you choose where it goes: pick it up, have it brought to you, or sent to a sail or a stay you have booked. One list goes to one place.',
    'Check out: where it goes, then pay',
  ],
  both: [
    'Shopping and bookings together. At checkout you choose where the shopping goes, then pay once.',
    'Check out: dates, where it goes, pay',
  ],
  bookings: [
    'Everything you picked, in one place. Untick what you do not want, then pay once.',
    'Check out — dates, details, pay',
  ],
} satisfies Record<string, [intro: Word, next: Word]>;

function kindOf(lines: Shown[]): keyof typeof WORDS {
  if (!lines.some(isThere)) return 'bookings';
  if (!lines.every(isShop)) return 'both';
  return lines.some(isMeal) ? 'meals' : 'shop';
}

function foot(lines: Shown[]): Html {
  const ticked = lines.filter(({ line }) => isTicked(line));
  const total = ticked.reduce((sum, shown) => sum + amountOf(shown), 0);
  const count = ticked.reduce((sum, shown) => sum + (isShop(shown) ? shown.line.qty : 1), 0);
  const kind = kindOf(lines);
  const little = serverText(tooLittle());
  return html`${little && html`<p class="bad">${little}</p>`}<div class="ct-sum"><span>Total (${count} [item|items])</span><b>${money0(total)}</b></div
    >${isBrought() && html`<p class="mut">and delivery, priced at checkout</p>`}<button class="btn gold wide" ${tap('v42Checkout')}>${label(WORDS[kind][1])}</button>`;
}

/** The quick way: one button, no steps. */
const atOnce = (): Html => {
  const total = paidNow().reduce((sum, shown) => sum + amountOf(shown), 0);
  if (isOnlyAsked()) return html`<button class="btn wide">Send request — no payment yet</button>`;
  return html`<button class="btn wide" ${total === 0 && 'disabled'}><span>Pay ${money0(total)} with ${html`<span>M-Pesa</span>`}</span></button>${comesBack()}`;
};

const payPart = (): Html =>
  html`<form id="ctPay" class="ct-pay" novalidate ${on('submit', 'v30Checkout', self)}>${field(
    'phone',
    'phone',
    'M-Pesa number',
    {
      value: ownNumber(),
    },
  )}${noKenyanNumber()}<div id="ctOnce">${atOnce()}</div><p class="mut">Your name and details come from your account. Things that need the business to confirm first are sent as requests — you pay when they say yes. The money reaches each business after your booking is done.</p
  ><button type="button" class="btn wide" ${tap('v30PlanFromCart')}>🗓 Put these into a day plan</button></form>`;

/** So many lines are drawn in one go: a long cart opens with the first of them, and the others follow. */
const AT_ONCE = 8;

/** The parts of the cart, between which other features put their boxes. */
export const cartBlocks = hookPoint(
  'cartBlocks',
  (lines: Shown[]): Block[] => {
    if (!lines.length) return [{ name: 'empty', markup: html`${copyNote(lines)}${empty()}` }];
    const kind = kindOf(lines);
    return [
      { name: 'intro', markup: html`<p class="mut ct-i">${label(WORDS[kind][0])}</p>${copyNote(lines)}` },
      { name: 'one time', markup: html`<div id="ctWhen">${oneTime()}</div>` },
      { name: 'lines', markup: html`<ul class="ct-l" id="ctLines">${rows(lines, 0)}</ul>` },
      // Nobody can say there where a thing goes.
      ...(lines.some(isShop) ? [] : [{ name: 'pay', markup: payPart() }]),
      { name: 'foot', markup: html`<div class="ct-f" id="ctFoot">${foot(lines)}</div>` },
    ];
  },
  ['packages', 'sail seats', 'kitchen delivery', 'out of stock', 'anything else', 'plan my day'],
);

/** The baskets name the next round once it is known. */
async function readRounds(): Promise<void> {
  const before = V344.roundsAt;
  await v344Rounds();
  if (V344.roundsAt !== before) redrawCart();
}

/** Shows the cart, in front of whatever led there. */
export const v30Cart = (): void => (S.tab === 'cart' ? showCart(false) : openFromHere(() => showCart(true)));

function showCart(opens: boolean): void {
  if (opens) settlePlace();
  if (opens) void cartPrices();
  if (opens) void cartTimes();
  if (opens) void readRounds();
  if (opens) void friendsPaid();
  const lines = shownLines();
  const typed = $<HTMLFormElement>('ctPay')?.querySelector('input')?.value;
  const body = v30View('cart', 'Your cart');
  drawAround(body, html`${cartBlocks(lines).map(({ markup }) => markup)}`);
  const phone = $('ctPay')?.querySelector('input');
  if (phone && typed) phone.value = typed;
  const list = $('ctLines');
  if (!list) return;
  // While one line leaves, the next may be on its way already: by then it has another place.
  swipeAway(list, gone => {
    const away = lines.find(({ at }) => at === Number(gone.dataset.at));
    if (away) k26RmItem(V30.cart.indexOf(away.line), true);
  });
  const follow = (from: number): void => {
    if (from >= lines.length || !list.isConnected) return;
    insert(list, 'append', rows(lines, from));
    next(from + AT_ONCE);
  };
  // A cart that is drawn again is whole at once, so that it stays where it was scrolled to.
  const next = (from: number): unknown => (opens ? setTimeout(() => follow(from), 30) : follow(from));
  next(AT_ONCE);
}

/** Draws the sum again, and the line that has changed. */
function changed(at?: number): void {
  const lines = shownLines();
  const shown = lines.find(one => one.at === at);
  if (shown && isMeal(shown)) drawMealBox();
  const old = $('ctLines')?.querySelector(`[data-at="${at}"]`);
  if (shown && old) {
    const again = document.activeElement?.getAttribute('aria-label');
    const fresh = insert(old, 'after', row(shown, !needBaskets(lines)));
    old.remove();
    if (again) fresh.querySelector<HTMLElement>(`[aria-label="${CSS.escape(again)}"]`)?.focus();
  }
  draw($('ctFoot'), foot(lines));
  draw($('ctOnce'), atOnce());
}

export function cartTick(at: number, box: HTMLInputElement): void {
  setTick(at, box.checked);
  // What is to come with the food says whether it can, and what goes along with something is ticked with it.
  if (shownLines().some(shown => shown.at === at && (isMeal(shown) || !standsAlone(shown.line))))
    return redrawCart();
  changed(at);
  draw($('ctWhen'), html`${oneTime()}`);
  // All that is ticked comes together: its heads say when.
  const heads = v344Baskets(shownLines()).flatMap(({ head }) => head ?? []);
  for (const [i, head] of $('ctLines')!.querySelectorAll('.ct-h').entries()) draw(head, heads[i]!);
}

/** Adds to a line of the cart, or takes away. */
export function v30Q(at: number, by: number): void {
  setQty(at, by);
  changed(at);
}

export function cartDay(at: number, day: string): void {
  if (setDay(at, day)) redrawCart();
  else changed(at);
}
