import { MOVES, type Move, mustBeSure, V346_STAGE } from '../../../src/market/food/stages';
import type { FoodRole, FoodStage } from '../../../src/market/food/types';
import { momentOf } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { tryAt } from '../../accounts/tries';
import { refuse } from '../../asking/ask';
import { hasCome } from '../../concerned/tell';
import { settled } from '../../concerned/took-place/words';
import { type Happening, waits } from '../../store/happenings';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { ended } from '../orders/ending';
import { WAIT } from '../orders/lacking';
import { openOrders } from '../orders/open-orders';
import { tellHow, whichOrder } from '../orders/order-notes';
import { accepted } from '../orders/orders';
import { playing } from '../paying/playing';
import { handsOver, handTo, relieved, whoHas, whyNotWork } from './staff';
import { type FoodWork, type KitchenOrder, mayBeInVain } from './work';

/** The steps of a kitchen's order. They alone move its status. */

/** What somebody gives with a step. */
interface Given {
  photo?: string;
  note?: string;
  code?: string;
}

const PUT: Record<'photo' | 'note' | 'reason', (food: FoodWork, to: FoodStage, given: Given) => void> = {
  photo(food, to, { photo }) {
    food[to === 'ready' ? 'ready_photo' : 'packed_photo'] = photo || refuse(400, 'Take the photo first');
  },
  note(food, _, { note }) {
    food.check_note = note || refuse(400, 'Say what the kitchen should put right');
  },
  reason(food, _, { note }) {
    food.why = note || 'The kitchen cannot cook it this time';
  },
};

function mustHaveCode(town: Town, { code, food }: KitchenOrder, roles: FoodRole[], given: Given): void {
  const right = roles.includes('team') ? undefined : tryAt(town, 'food', code);
  if (given.code !== food.drop_code) refuse(409, 'That is not the guest’s code — ask them again');
  right?.();
}

/** Takes an order a step further for somebody who may do that. */
export function moveBy(
  town: Town,
  order: KitchenOrder,
  roles: FoodRole[],
  to: FoodStage,
  given: Given,
): void {
  const { food } = order;
  const move = MOVES.find(one => one.from === food.stage && one.to === to);
  if (food.stage === 'declined') refuse(409, `This order is over: ${food.why ?? order.message}`);
  if (!move) return refuse(409, 'Somebody has moved this order already');
  if (!move.who.some(role => roles.includes(role))) refuse(403, 'This step is not yours');
  if (to === 'accepted' && withId(town.businesses, order.business)?.stopped)
    refuse(409, 'This kitchen is closed for now: nobody cooks there');
  if (order.where_by && mustBeSure(to))
    refuse(409, 'Its guest is asked where it goes now: wait for the answer');
  if (mayBeInVain(town, order) && mustBeSure(to)) refuse(409, WAIT);
  if (move.needs === 'runner' && !food.runner) refuse(409, 'The team chooses a runner first');
  if (move.needs === 'code') mustHaveCode(town, order, roles, given);
  food.by_hand = true;
  delete order.answers;
  step(town, order, move, given, Date.now());
}

const NOT_THIS_TIME: Partial<Record<FoodStage, string>> = {
  new: 'The kitchen could not take your order',
  packed: 'Your food could not be delivered',
};

function step(town: Town, order: KitchenOrder, { from, to, needs }: Move, given: Given, at: number): void {
  const { food } = order;
  if (needs && needs in PUT) PUT[needs as keyof typeof PUT](food, to, given);
  if (to === 'checked') delete food.check_note;
  food.stage = to;
  if (to === 'accepted') accepted(town, order, at);
  if (to === 'onway') {
    Object.assign(order, { status: 'on_the_way' });
    food.left = at;
    delete food.from;
    tellHow(town, order, 'Your food is on its way', `Your code for the runner: ${food.drop_code}`);
  }
  if (from === 'onway' && to === 'packed') {
    order.status = 'confirmed';
    delete food.runner;
    tellHow(town, order, 'Nobody opened the door', 'Your food is back with our team: write to them there');
  }
  if (to === 'delivered') {
    Object.assign(order, { status: 'completed', ended_at: at });
    settled(town, 'order', order.code);
    hasCome(town, ['order', order]);
  }
  if (to === 'declined') {
    const title = NOT_THIS_TIME[from] ?? 'The kitchen cannot cook your order after all';
    ended(town, order, at, food.why, undefined, { title: 'This order is off', more: food.why }, title);
  }
}

// ---- who carries it ----

/** When the runner is on the way: at the chosen time, else now. */
export const carriedAt = ({ slot }: FoodWork): number => (slot ? momentOf(slot) : Date.now());

/** Gives an order to a member of the team, as far as the rules for young people and the night let them. */
export function giveTo(town: Town, order: KitchenOrder, staff: number): void {
  const { food } = order;
  if (['onway', 'delivered', 'declined'].includes(food.stage))
    refuse(409, 'This order has its runner already');
  const one =
    town.food_staff?.find(({ id }) => id === staff) ?? refuse(404, 'This person is not in the team');
  const why = whyNotWork(one, carriedAt(food));
  if (why) refuse(409, `${one.name}: ${why}`);
  const has = whoHas(town, food.from);
  const from = has && joined(`Take it from ${has.name}`, has.phone && `+${has.phone}`);
  handTo(
    town,
    food.runner,
    one.id,
    order.code,
    'A delivery for you',
    joined(whichOrder(order), food.to, from),
  );
  if (has) handsOver(town, food.from, order.code, whichOrder(order), one);
  food.runner = one.id;
}

/** Who carried it has left the team: somebody else takes it over. */
export function foodHandedOn(town: Town, order: KitchenOrder): void {
  const { food } = order;
  const { runner } = food;
  delete food.runner;
  relieved(town, runner, order.code);
  if (food.stage !== 'onway') return;
  food.from = runner;
  handsOver(town, runner, order.code, whichOrder(order));
  food.stage = 'packed';
  order.status = 'confirmed';
  if (!food.by_hand) order.answers = Date.now() + playing(town).beat;
  tellHow(town, order, 'Somebody else brings it to you');
}

// ---- the practice town ----

/** The practice town's own pictures. */
const SEALED = '/uploads/dish-parcel.webp';
const NO_FISH = 'What it needs did not come to the market today';

/** Somebody without an account of their own carries it, so that nobody is asked who is not there. */
const somebody = (town: Town, food: FoodWork): number | undefined =>
  town.food_staff?.find(one => !one.user_id && !whyNotWork(one, carriedAt(food)))?.id;

/** What the people of the practice town do with an order when its time has come. */
function kitchenActs(town: Town, order: KitchenOrder): void {
  const { food } = order;
  const at = order.answers!;
  const { kitchen, stops, beat } = playing(town);
  delete order.answers;
  // A kept town may hold one whose money still waits for that.
  if (food.stage === 'declined') return ended(town, order, at, food.why);
  // Who has once looked at their orders answers them from then on.
  const looks = town.businesses.find(({ id }) => id === order.business)?.bookings_opened;
  if (food.by_hand || food.stage === stops || (food.stage === 'new' && looks)) return;
  const next = V346_STAGE[V346_STAGE.findIndex(([key]) => key === food.stage) + 1]?.[0];
  const to = kitchen === 'declines' ? 'declined' : next;
  const move = MOVES.find(one => one.from === food.stage && one.to === to);
  if (!move) return;
  if (move.needs === 'runner') food.runner ??= somebody(town, food);
  const photo = to === 'ready' ? order.item.photo || SEALED : SEALED;
  step(town, order, move, { photo, note: NO_FISH }, at);
  if (to === 'declined' || to === 'delivered') return;
  order.answers = at + (to === 'onway' ? 4 : 1) * beat;
  if (to === 'accepted') order.answers = Math.max(order.answers, cooksFrom(food));
}

const HOUR = 3_600_000;

/** What is wanted at an hour is cooked an hour before, everything else at once. */
export const cooksFrom = ({ slot }: FoodWork): number => (slot ? momentOf(slot) - HOUR : 0);

export const kitchenTimes: Happening = {
  ...waits(
    town => openOrders(town).filter((order): order is KitchenOrder => order.food !== undefined),
    (order, town) => (order.where_by || mayBeInVain(town, order) ? undefined : order.answers),
    kitchenActs,
  ),
};
