import { itemBySrv } from '../../places/catalogue/find';
import { k31Det } from '../../places/catalogue/item-record';
import { usedAgain } from '../../places/orders/gives-back';
import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { isBought, isHad, isOpen, isWithSeller, mayCancel, unpaid } from '../../places/orders/states';
import { countedText } from '../../places/prices/counted';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { untilWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { isSure } from '../../shell/parts/ask';
import { k26Bar } from '../../shell/parts/undo-bar';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, mixedText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { backTogether } from '../offers/rules';
import { paidBy } from '../paying/ways';
import type { Order } from '../types';

/** What comes back when a booking is cancelled, until when, and how that is done. */

/** What stands beside their "Pay", and after that: the rules that were read when they were booked. */
export const backOf = (...orders: Order[]): Html | false =>
  backTogether(
    orders.flatMap(({ item, date_for: day, cancel_rule: rule, stage, gone }) => {
      const listing = itemBySrv(item.id);
      const isRuled = (listing || rule) && day && !stage && !gone;
      return isRuled ? [{ sold: { ...listing, name: item.title, rule }, day }] : [];
    }),
    orders.length,
  );

const PLACE = 'ordRule';

export const cancelling = (order: Order): Html => html`<p class="mut" id="${PLACE}">${rule(order)}</p>`;

/** Something that was booked with it has fallen away: its guest can give it back whole. */
export const partOff = ({ part_off }: Order): Html | false =>
  part_off !== undefined &&
  dotted(mixedText(part_off.why), html`All your money comes back if you cancel`, untilWhen(part_off.until));

function rule(order: Order): Html | false {
  const { provider, part_off } = order;
  if (part_off) return partOff(order);
  // What is packed, cooked or carried has no day until which it is free.
  if (isBought(order) && !mayCancel(order) && (order.stage || order.delivers || order.cat === 'shop'))
    return provider !== undefined && (isWithSeller(order) ? toCancel : toReturn)(order, provider);
  const line = (unpaid(order) || isWithSeller(order)) && !isHad(order) && backOf(order);
  return line && html`${line}${!mayCancel(order) && provider && html`<br>${toCancel(order, provider)}`}`;
}

type Seller = NonNullable<Order['provider']>;

/** How a letter to its business names it. */
const named = ({ code, item, date_for }: Order): string => joined(item.title, nice(date_for ?? ''), code);

/** Who may not do it alone asks the business. */
const toCancel = (order: Order, { slug, name }: Seller): Html =>
  html`<button class="link" ${tap('chatStart', slug, name, k29T('I would like to change or cancel this: {1}', named(order)))}>To change or cancel it, write to ${name}</button>`;

/** What has come, or is on its way, goes back to its seller only with their word. */
const toReturn = (order: Order, { slug, name }: Seller): Html =>
  html`<button class="link" ${tap('chatStart', slug, name, k29T('Something is wrong with this: {1}', named(order)))}>Something wrong with it? Write to ${name}</button>`;

/** The listing may have a rule of its own. */
export async function readRule(order: Order): Promise<void> {
  const item = itemBySrv(order.item.id);
  if (!item || !(await k31Det(item))) return;
  const [now = order] = ordersWith([order.code]);
  if ($('ordS')?.dataset.code === order.code) draw($(PLACE), html`${rule(now)}`);
}

/** How much of it is booked: "2 people · 1 child", "3 nights", "3 hours", "2 ×". */
export function amountIn({
  qty,
  counts,
  cat = '',
  seats,
  people = counts ? 0 : qty,
  kids = 0,
  fish,
}: Order): string {
  if (fish) return `${qty} kg`;
  if (seats?.length) return k29T('Seats {1}', seats.join(', '));
  if (cat === 'stay') return k29T('{1} [night|nights]', qty);
  if (['shop', 'food'].includes(cat)) return `${qty} ×`;
  return joined(
    countedText({ counts, qty }),
    people > 0 && k29T('{1} [person|people]', people),
    kids > 0 && k29T('{1} [child|children]', kids),
  );
}

type Left = Pick<Order, 'only_with' | 'hired_with'>;

/** What stays booked though it was only wanted with this, or was to come there. */
const left = ({ only_with = [] }: Left): Order[] => ordersWith(only_with).filter(isOpen);

const namesLeft = (...all: Left[]): string =>
  all
    .flatMap(one => [...left(one).map(({ item }) => item.title), ...(one.hired_with ?? []).map(wholeText)])
    .join(', ');

/** What comes back of money, points and a gift; empty where nothing does. */
function backAgain({ comes_back = 0, credit_back }: Pick<Order, 'comes_back' | 'credit_back'>): string {
  const credit = mixedText(usedAgain(credit_back));
  return [comes_back > 0 && refunded(comes_back), credit && `${credit}.`].filter(Boolean).join(' ');
}

const refunded = (sum: number): string => k29T('You are refunded {1}.', money0(sum));

/** The food that was to be eaten there. */
const foodToo = ({ food_with: food }: Order): string[] =>
  food ? [`${k29T('Also cancelled: {1}.', food.titles.join(', '))} ${backAgain(food)}`.trim()] : [];

/** Asks with which booking it is, what comes back, and what is left without it. */
function isSureOf(order: Order): Promise<boolean | undefined> {
  const { item, date_for, time, comes_back = 0, split, amount, placeless = {} } = order;
  const money = split
    ? comes_back && comes_back < amount
      ? k29T('You and your friends are refunded {1}, each a part of it.', money0(comes_back))
      : k29T('Everybody gets back what they paid')
    : backAgain(order) ||
      // The rest of its package may cost as much more.
      (isBought(order) && amount > 0 ? refunded(0) : k29T('You have not paid for it.'));
  const says = [
    joined(item.title, nice(date_for ?? ''), time, amountIn(order)),
    money,
    ...foodToo(order),
    ...(namesLeft(order) ? [k29T('{1} stays booked: you can cancel it next.', namesLeft(order))] : []),
    ...(namesLeft(placeless)
      ? [
          k29T(
            'Still booked, but without a place: {1}. You can say next where to, or cancel.',
            namesLeft(placeless),
          ),
        ]
      : []),
  ];
  return isSure(html`Cancel this booking?`, { says, yes: html`Cancel the booking` });
}

/** Where the money goes back to, as far as the app knows. Of several who have paid, or several ways, the order itself says it. */
function cancelled(before: Order, { refunded = 0, message }: Order): Html {
  if (before.split || before.credit_back || before.in_parts)
    return dotted(html`Cancelled`, mixedText(message ?? ''));
  const by = paidBy(before);
  const sum = refunded - (before.refunded ?? 0);
  if (!by || sum <= 0) return html`Cancelled`;
  return by === 'card'
    ? html`Cancelled. ${money0(sum)} goes back to your card.`
    : html`Cancelled. ${money0(sum)} goes back to your M-Pesa.`;
}

export async function v42TCancel(code: string): Promise<void> {
  const [order] = ordersWith([code]);
  if (!order || !(await isSureOf(order))) return;
  try {
    const wish = { status: 'cancelled', mark: order.mark };
    const now = await api<Order>('POST', `orders/${code}/status`, wish).catch(
      changedMeanwhile(() => lookAtOrders()),
    );
    toast(html`${cancelled(order, now)}${foodToo(order).map(text => html`<br>${text}`)}`, 5000);
    await lookAtOrders(now);
    const both = [order, order.placeless ?? {}];
    const [next] = both.flatMap(left);
    if (namesLeft(...both))
      k26Bar(html`Still booked: ${namesLeft(...both)}`, 'See it', () =>
        run(next ? call('orderSheet', next) : call('k26Reqs')),
      );
  } catch (error) {
    tell(error);
  }
}
