import { smallPhoto } from '../../shell/storage/light-copies';
import '../cart/cart.css';
import './orders.css';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { pictureOf } from '../../places/listing-art/picture-of';
import { forecastLine } from '../../places/orders/boat-forecast';
import { bookedItem } from '../../places/orders/booked-item';
import { comesToGuest, orderFacts } from '../../places/orders/booking-note';
import { saidOf } from '../../places/orders/promised';
import {
  canBeBrought,
  dayAndHour,
  isHad,
  isOff,
  isToPay,
  lastDay,
  restOf,
  unpaid,
} from '../../places/orders/states';
import { aboutOf, saidAgainst } from '../../places/orders/took-place-shown';
import { whereText } from '../../places/orders/where-text';
import { countedText } from '../../places/prices/counted';
import { moment, nice, townDay } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { nightsText, peopleText } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { k29T, wholeText } from '../../shell/text/words';
import type { Word } from '../../words';
import { asksForMoney, paidWith, toPay } from '../paying/to-pay';
import { canPay } from '../paying/ways';
import type { Order } from '../types';
import { backOf } from './cancelling';

/** The picture of what was ordered, also when its listing is gone. */
const photoOf = ({ item, cat = '' }: Order): Html =>
  pictureOf(item.id, item.title, cat, smallPhoto(item.photo ?? ''));

/** Who sells it; a house that is its own business is not named twice, nor a shop where it is collected. */
export const sellerOf = ({ item, provider, where }: Order): string | undefined =>
  provider && (item.title === provider.name || where?.text?.startsWith(provider.name))
    ? undefined
    : provider?.name;

/** It is not over yet, and nobody has called it off. */
export const isAhead = (order: Order): boolean =>
  lastDay(order) >= townDay() && !isOff(order) && !isHad(order);

type Booked = Pick<
  Order,
  | 'cat'
  | 'date_for'
  | 'time'
  | 'handover'
  | 'brought'
  | 'flight'
  | 'qty'
  | 'counts'
  | 'people'
  | 'fish'
  | 'kids'
  | 'to'
  | 'option'
  | 'where'
  | 'facts'
  | 'note'
  | 'comes_to'
>;

const whenText = ([day, at]: [string, string]): string[] => [nice(day), at];

/** For when it is booked, for how many and where to; a stay also says when it ends, and fish where it is fetched. */
export const bookedFor = ({
  cat,
  date_for,
  time,
  handover,
  brought,
  flight,
  qty,
  counts,
  people,
  fish,
  kids,
  to,
  option,
  where,
  facts,
  note,
  comes_to,
}: Booked): Html =>
  dotted(
    option,
    cat === 'food' && !people && !fish && html`${qty} [portion|portions]`,
    fish && dotted(`${qty} kg`, wholeText(fish.landing), moment(fish.ready_at)),
    ...(cat === 'stay' && date_for
      ? [`${nice(date_for)} – ${nice(lastDay({ cat, date_for, qty }))}`, nightsText(qty)]
      : [...whenText(dayAndHour({ date_for, time, handover, brought })), flight && html`Flight ${flight}`]),
    countedText({ counts, qty }),
    people && peopleText(people),
    kids && html`${kids} [child|children]`,
    to && where?.at !== 'asked' && html`Going to ${to}`,
    // Fish says it beside its hour.
    !fish && whereText(where, comesToGuest({ comes_to, facts, note })),
  );

/** What else was chosen for it, and what its business was told. */
export const saidWith = ({
  custom,
  where,
  ...order
}: Pick<Order, 'facts' | 'note' | 'unanswered' | 'custom' | 'where'>): Html =>
  html`${saidOf(where?.at === 'asked' ? { facts: { ...orderFacts(order), place: undefined } } : order)}${custom && html`<small class="said">${html`🪚 Custom: “${custom}”`}</small>`}`;

interface Shown {
  /** What a tap on its picture or title does. */
  open: Html;
  /** How it stands, over the title. */
  status?: Part;
  /** Lines under the title. */
  lines: Part[];
  more?: Part;
  tools: Part;
}

/** One order in a list. */
export const orderRow = (order: Order, { open, status, lines, more, tools }: Shown): Html =>
  html`<li class="x-box ord" data-code="${order.code}" data-status="${order.unsure ?? order.status}"><button class="ct-p" aria-label="Open order ${order.code}" ${open}>${photoOf(order)}</button><div>${
    status && html`<small class="ord-s">${status}</small>`
  }<button class="ord-t" id="of-${order.code}" ${open}>${order.item.title}</button>${[
    saidAgainst({ took: order.took, about: aboutOf(order.cat), side: 'guest' }),
    ...lines,
    forecastLine(order.forecast),
    restText(order),
    asksForMoney(order) && paidTogether(order),
    paidWithDelivery(order),
    unpaid(order) && backOf(order),
  ]
    .filter(Boolean)
    .map(
      line => html`<small>${line}</small>`,
    )}${saidWith(order)}${more}</div><div class="ord-a">${tools}</div></li>`;

/** What else a button of such a row is about, for whoever hears it alone. */
export const ofOrder = (code: string): Html => html`aria-describedby="of-${code}"`;

export const small = ({ code }: Pick<Order, 'code'>, name: Word | Html, action: Html): Html =>
  html`<button class="btn" ${ofOrder(code)} ${action}>${label(name)}</button>`;

/** What a kitchen cooks is followed from the pot to the door. */
export const followFood = (order: Order): Html | false =>
  order.stage !== undefined &&
  !isOff(order) &&
  html`<button class="btn ${!isHad(order) && 'gold'} wide" ${tap(call('closeSheet'), call('v346Track', order.code))}>Follow your food</button>`;

/** The booking to which it was to come is off. What is brought and not paid yet asks with its Pay button. */
export const whereNow = (order: Order): Html | false =>
  order.where?.at === 'asked' &&
  !order.gone &&
  (comesToGuest(order) || !isToPay(order)) &&
  html`<button class="btn gold" ${ofOrder(order.code)} ${tap('sayWhere', order.code)}>${whereText(order.where, comesToGuest(order))}</button>`;

/** Its guest collects it, and its shop has it carried to them, too. */
export const haveItBrought = (order: Order): Html | false =>
  canBeBrought(order) &&
  comesBy(bookedItem(order) ?? {}, 'carried') &&
  small(order, 'Have it brought to you', tap('v316Bring', order.code));

/** Somebody can be seen walking to the guest with it. What is paid in test mode a figure brings. */
export const isComing = ({ status, ship_to, watched, test }: Order): boolean =>
  status === 'on_the_way' && !ship_to && Boolean(watched || test);

/** Who brings it can be followed on the map. */
export const watchIt = (code: string): Html =>
  html`<button class="btn gold wide" ${tap(call('closeSheet'), call('trackOrder', code))}>🛵 Watch it come to you</button>`;

/** What its Pay button does: who shares an order with friends sees first who pays which part. */
export const payAction = (order: Order): Action =>
  order.split ? call('v3Split', order) : call('payOrder', order.code);

/** What that button says: a piece made to a wish begins with a deposit, and friends pay a part each. */
export function payText(order: Order): Html {
  const [own] = order.split?.shares ?? [];
  const sum = money(toPay(order));
  if (own && !own.paid) return dotted(html`Pay my share`, money(own.share));
  if (own) return html`Pay the rest: ${sum}`;
  return order.left ? html`Pay ${sum} deposit` : html`Pay ${sum}`;
}

/** All that this payment is for: a package is paid at once, and who brings something with it. */
export const paidFor = (order: Order): string =>
  [...paidWith(order).map(({ item }) => item.title), order.brings !== undefined && k29T('Delivery')]
    .filter(Boolean)
    .join(', ');

/** The same beside the Pay button, where that asks for more than the order that it stands at. */
export const paidTogether = (order: Order): Html | false =>
  unpaid(order) &&
  (paidWith(order).length > 1 || order.brings !== undefined) &&
  html`Paid together: ${paidFor(order)}`;

/** What its guest has paid at once, where that was more than the price of what was brought. */
const paidWithDelivery = ({ paid_with: paid }: Order): Html | undefined =>
  paid && html`Paid together: ${html`${money(paid.sum)} (${label('Delivery')} ${money(paid.delivery!)})`}`;

/** Until when it can be paid; nothing while its guest cannot pay it. */
export const payUntil = (order: Order): string => {
  const until = unpaid(order) && !order.gone && (order.pay_until ?? order.pay_by);
  return until ? byWhen(until) : '';
};

/** The same as a line of its own. */
export const payByLine = (order: Order): Html | false =>
  payUntil(order) !== '' && html`📌 Pay by ${payUntil(order)}`;

/** What a deposit has left, and until when it is paid. */
export function restText(order: Order): Html | false {
  if (!order.left || !(unpaid(order) || restOf(order))) return false;
  if (order.cat === 'transport') return html`${money(order.left)} is left to pay`;
  return order.ship_to
    ? html`${money(order.left)} is left to pay before it is sent`
    : html`${money(order.left)} is left to pay, here or when you collect it`;
}

export const mayShare = ({ split, together, gone, where, status, date_for: day }: Order): boolean =>
  !split &&
  !together &&
  !gone &&
  where?.at !== 'asked' &&
  status === 'awaiting_payment' &&
  canPay('friends', { day });

export const shareWithFriends = (order: Order): Html | false =>
  mayShare(order) && small(order, html`👥 Split`, tap('v3Split', order));
