import { V346_STAGE } from '../../market/food/stages';
import type { FoodOrder } from '../../market/food/types';
import type { Order } from '../../market/types';
import { backText, sumsOf } from '../../places/orders/gives-back';
import { ordersSeen, recentOrders } from '../../places/orders/my-orders';
import { ORDER_TXT } from '../../places/orders/order-words';
import { isHad, isOpen, stateOf, unpaid } from '../../places/orders/states';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { moment, townDay } from '../../shell/calendar/dates';
import { wait } from '../../shell/clock';
import { call } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, wholeText } from '../../shell/text/words';
import type { Complaint } from './complaints';
import { callsHost, callTo, meant, SIGN_IN, SOON } from './own-bookings';
import { type Reply, saying, type Way } from './reply';

/** The payment, meal or room that somebody complains of, with what is known of it, and the way to the town's team. */

const isMeal = ({ cat, stage, date_for }: Order): boolean =>
  (cat === 'food' || stage !== undefined) && (date_for ?? townDay()) >= townDay(-1);

const ABOUT: Record<Complaint, (order: Order) => boolean> = {
  money: () => true,
  meal: isMeal,
  stay: ({ cat }) => cat === 'stay',
  any: () => true,
};

const MOST = 3;

/** What is still to come is meant before what is over; money may be missing of either. */
function complainedOf(kind: Complaint, question: string): Order[] {
  const all = (SV.user ? ordersSeen() : []).filter(ABOUT[kind]);
  const ahead = all.filter(order => isOpen(order) && !isHad(order));
  const likely = ahead.length && kind !== 'money' ? ahead : all;
  const named = likely.map(order => ({ order, title: order.item.title }));
  return meant(named, question)
    .slice(0, MOST)
    .map(({ order }) => order);
}

/** What is told of an order, and whom to call about it. */
interface Known {
  line: string;
  ways: Way[];
}

function moneyOf(order: Order): Known {
  const { item, amount, receipt, code } = order;
  return {
    line: joined(
      wholeText(item.title),
      k29T(ORDER_TXT[stateOf(order)]),
      money0(amount),
      receipt && `M-Pesa ${receipt}`,
      sumsOf(order) && backText(order),
    ),
    ways: unpaid(order) ? [["I've paid — check now", call('v7Check', code)]] : [],
  };
}

/** How far the kitchen is, who brings it, and by when it was promised. */
async function mealOf(order: Order): Promise<Known> {
  const { code, item, stage, handover, provider } = order;
  const food = stage
    ? await api<FoodOrder>('GET', `food/${code}`, undefined, inTime(SOON)).catch(() => undefined)
    : undefined;
  const by = food?.there_by ?? food?.slot ?? handover?.at;
  const [, how] = V346_STAGE.find(([key]) => key === (food?.stage ?? stage)) ?? [];
  const phone = food?.late?.phone || provider?.phone || provider?.whatsapp;
  const kitchen = provider?.name ?? '';
  return {
    line: joined(
      wholeText(item.title),
      kitchen,
      k29T(how ?? ORDER_TXT[stateOf(order)]),
      food?.runner?.name,
      by && k29T('By {1}', moment(by)),
    ),
    ways: callTo(kitchen, phone),
  };
}

/** The team knows nothing before its button was tapped, and no sentence says so. */
export async function complaint(kind: Complaint, question: string): Promise<Reply> {
  await Promise.race([recentOrders(), wait(SOON)]);
  const orders = complainedOf(kind, question);
  const known = await Promise.all(
    orders.map(async order => (kind === 'meal' ? mealOf(order) : moneyOf(order))),
  );
  const names = orders.map(({ code, item }) => `${code} ${item.title}`);
  return {
    says: saying(
      k29T('I am sorry.'),
      !SV.user && k29T('Sign in to see your bookings.'),
      ...known.map(({ line }) => `${line}.`),
      k29T('Tell the team here: your message goes into its list.'),
    ),
    ways: [
      ...(kind === 'stay' ? await callsHost() : []),
      ['Tell the team', call('writeToTeam', joined(question, ...names))],
      ...known.flatMap(({ ways }) => ways),
      ...orders.map(({ code, item }): Way => [wholeText(item.title), call('openOrder', code)]),
      ...(SV.user ? [] : [SIGN_IN]),
    ],
  };
}
