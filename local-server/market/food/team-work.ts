/*
 * Serves the team's board of kitchen orders, its list of members and the register of work phones.
 * Every route checks the team's right before it does anything else. Orders, members and phones are
 * read from the town and changed in place, then turned into what the app may see. Where two people
 * could work on the same thing, a change is held against the state it started from: a mark for
 * runners and members, the phone's present status for phones. A phone's holder is the id of a
 * member, which ties the two lists together.
 */
import type { AgeBand, FoodOrder, FoodStaff, TeamRole, WorkPhone } from '../../../src/market/food/types';
import { phoneNumber } from '../../../src/shell/text/phone';
import { isEmail, loginName, personBy } from '../../accounts/accounts';
import { allowed, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { type Fields, flag, oneOf, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { stops } from '../../business/owner/promised';
import { ownUpload } from '../../media/uploads';
import { nextId, type Town } from '../../store/town';
import type { KeptPhone } from './staff';
import { ANOTHER, type KeptStaff, staffOf, whyNotWork, whyNoWorker } from './staff';
import { carriedAt, giveTo } from './stages';
import { foodFor, foodOf, isWork, type KitchenOrder } from './work';

/** What the food and runner team works with: its board, its people and their phones. */
export const foodTeamRoutes: Routes = {
  'GET team/food': (ask): { orders: FoodOrder[]; staff: FoodStaff[] } => {
    allowed(ask, team);
    const { town } = ask;
    // A declined order stays on the board until its money is refunded. A delivered one stays for a
    // day counted from `made`, not from its delivery: made 25 hours ago and delivered just now, it
    // is gone at once.
    const orders = town.orders
      .filter(isWork)
      .filter(({ food, status, made }) =>
        food.stage === 'declined'
          ? status !== 'refunded'
          : food.stage !== 'delivered' || made > Date.now() - DAY,
      );
    // Gives 1 for delivered and 0 for the rest, so delivered orders go to the end; within both
    // groups the oldest comes first. The sort works on the filtered copy and leaves the town's own
    // order alone.
    const late = (stage: string): number => Number(stage === 'delivered');
    return {
      orders: orders
        .sort((a, b) => late(a.food.stage) - late(b.food.stage) || a.made - b.made)
        .map(order => forTeam(town, order)),
      staff: active(town).map(staffOf(town)),
    };
  },
  'POST team/food/:code/runner': (ask): FoodOrder => {
    allowed(ask, team);
    const { order } = foodFor(ask);
    // The value checked here has to be built like the one that `forTeam` marks, `runner ?? 0`. If
    // the two differ, the check no longer speaks of the runner that was on the screen.
    stillAs(ask.body, {}, order.food.runner ?? 0, ANOTHER);
    giveTo(ask.town, order, Number(ask.body.staff_id));
    return forTeam(ask.town, order);
  },

  'GET team/staff': (ask): FoodStaff[] => {
    allowed(ask, team);
    return (ask.town.food_staff ?? []).map(one => marked(staffOf(ask.town)(one), written(one)));
  },
  'POST team/staff': (ask): FoodStaff => {
    allowed(ask, team);
    // `staffIn` is spread last so that an account it finds replaces the `null`; without a login
    // the `null` stays.
    const one: KeptStaff = { id: nextId(ask.town), status: 'active', user_id: null, ...staffIn(ask) };
    ask.town.food_staff = [...(ask.town.food_staff ?? []), one];
    return staffOf(ask.town)(one);
  },
  'PATCH team/staff/:id': (ask): FoodStaff => {
    allowed(ask, team);
    const one = staffBy(ask.town, ask.params.id);
    // This has to run before the assignment below, which overwrites the values it compares.
    // `written` leaves out `looked`, so a member who merely looked for work does not make the
    // team's form outdated.
    stillAs(ask.body, staffOf(ask.town)(one), written(one));
    // Both sources are worked out before `Object.assign` writes, so a refused field leaves the
    // member as they were. An empty login adds no keys, and the account linked before stays.
    Object.assign(one, staffIn(ask), { status: oneOf(ask.body, 'status', ['active', 'left']) });
    if (one.status === 'left') stops(ask.town, `carrier ${one.id}`);
    return staffOf(ask.town)(one);
  },

  'GET team/phones': (ask): { phones: WorkPhone[]; console: string | null } => {
    allowed(ask, team);
    return { phones: (ask.town.work_phones ?? []).map(phoneOf(ask.town)), console: null };
  },
  'POST team/phones': (ask): WorkPhone => {
    allowed(ask, team);
    const { town, body } = ask;
    const serial = text(body, 'serial') || refuse(400, 'Type the serial number');
    if (town.work_phones?.some(phone => phone.serial === serial))
      refuse(409, 'This phone is registered already');
    // It starts in `store`, one of the two states from which `issue` takes a phone.
    const phone: KeptPhone = { id: nextId(town), serial, model: text(body, 'model'), status: 'store' };
    town.work_phones = [...(town.work_phones ?? []), phone];
    return phoneOf(town)(phone);
  },
  'POST team/phones/:id': (ask): WorkPhone => {
    allowed(ask, team);
    const phone = ask.town.work_phones?.find(({ id }) => id === Number(ask.params.id));
    if (!phone) return refuse(404, 'This phone is not registered');
    const action = oneOf(ask.body, 'action', Object.keys(ACTIONS) as (keyof typeof ACTIONS)[]);
    const [from, act]: Action = ACTIONS[action];
    // Locking a phone that a colleague has just taken back ends here: `lock` starts from `issued`,
    // the phone is `returned`, so the answer is 409 and nothing is written.
    if (!from.includes(phone.status)) refuse(409, 'Somebody has changed this phone already');
    act(ask, phone);
    return phoneOf(ask.town)(phone);
  },
};

const DAY = 86_400_000;

const forTeam = (town: Town, order: KitchenOrder): FoodOrder => {
  const { runner } = order.food;
  const shown = {
    ...foodOf(town, order, 'team'),
    cannot: whoCannot(town, order),
    runner_id: runner,
    kitchen_phone: town.businesses.find(({ id }) => id === order.business)?.phone,
  };
  return marked(shown, runner ?? 0);
};

/** Who of the team may not carry a meal at its hour, and why. */
const whoCannot = (town: Town, { food }: KitchenOrder): Record<number, string> =>
  Object.fromEntries(active(town).map(one => [one.id, whyNotWork(one, carriedAt(food))]));

const active = (town: Town): KeptStaff[] =>
  (town.food_staff ?? []).filter(({ status }) => status === 'active');

/**
 * Ids come from the path or the body, so they are turned into numbers first. What is no number
 * becomes NaN, which equals no id and ends in the 404.
 */
const staffBy = (town: Town, id: unknown): KeptStaff =>
  town.food_staff?.find(one => one.id === Number(id)) ?? refuse(404, 'This person is not in the team');

const ROLES: TeamRole[] = ['runner', 'agent', 'kitchen', 'night', 'lead'];
const AGES: AgeBand[] = ['u16', '16-17', '18+'];

/** What the team writes down about a member; when they looked for work changes by itself. */
const written = ({ looked: _, ...one }: KeptStaff): object => one;

/**
 * Checks what the team typed for a new or a changed member; `id` and `status` are left to the
 * routes. Role and age are judged together: `night` with `16-17` is refused, `runner` with `16-17`
 * passes here.
 */
function staffIn({ town, body }: Ask): Omit<KeptStaff, 'id' | 'status' | 'user_id'> & Partial<KeptStaff> {
  const role = oneOf(body, 'role', ROLES);
  const age_band = oneOf(body, 'age_band', AGES);
  if (role === 'night' && age_band !== '18+') refuse(409, 'The night unit is for adults only');
  return {
    name: text(body, 'name') || refuse(400, 'Type the name'),
    role,
    age_band,
    policy_signed: flag(body, 'policy_signed'),
    parent_signed: flag(body, 'parent_signed'),
    ...accountIn(town, body),
  };
}

/** The account that a member uses in the app, by its email address or phone number; a number without one is for calling them. */
function accountIn(town: Town, body: Fields): Partial<KeptStaff> {
  const login = text(body, 'login');
  if (!login) return {};
  // The account is looked for first: a number that belongs to one is linked by `user_id` and not
  // kept as `call`. A number without one becomes `call`, and anything else is refused.
  const person = personBy(town, isEmail(login) ? login.toLowerCase() : loginName(login));
  const call = phoneNumber(login);
  if (!person && call) return { call };
  return { user_id: person?.id ?? refuse(404, 'Nobody has an account with this email or phone') };
}

/**
 * Puts the holder's name in place of their id and keeps the photo of the abstract back. It
 * searches the whole staff list, not just `active`, so a phone still shows a holder who has left
 * the team.
 */
const phoneOf =
  (town: Town) =>
  ({ holder, abstract_photo: _, ...phone }: KeptPhone): WorkPhone => {
    const one = town.food_staff?.find(({ id }) => id === holder);
    return { ...phone, staff: one ? { name: one.name } : null };
  };

type Action = [from: WorkPhone['status'][], act: (ask: Ask, phone: KeptPhone) => void];

/** What can be done with a phone, from which states. */
const ACTIONS = {
  issue: [
    ['store', 'returned'],
    ({ town, body }, phone) => {
      const one = staffBy(town, body.staff_id);
      // The member is judged before the phone is touched, so a refusal leaves it where it was,
      // without a holder.
      const why = whyNoWorker(one);
      if (why) refuse(409, `${one.name}: ${why}`);
      Object.assign(phone, { status: 'issued', holder: one.id });
    },
  ],
  return: [['issued', 'locked'], (_, phone) => void Object.assign(phone, back('returned'))],
  lock: [['issued'], (_, phone) => void Object.assign(phone, { status: 'locked', lock_asked: true })],
  unlock: [['locked'], (_, phone) => void Object.assign(phone, { status: 'issued', lock_asked: undefined })],
  lost: [
    ['issued'],
    (ask, phone) => {
      // `holder` is not cleared, so the register still shows who had the phone when it was lost.
      // Without an abstract number the refusal comes before anything is written.
      const { abstract_photo: photo } = ask.body;
      Object.assign(phone, {
        status: 'lost',
        lock_asked: true,
        abstract_ref: text(ask.body, 'abstract_ref') || refuse(400, 'Type the police abstract number'),
        abstract_photo: photo ? ownUpload(ask, photo, 'photo') : undefined,
      });
    },
  ],
  found: [['lost'], (_, phone) => void Object.assign(phone, back('store'))],
} satisfies Record<string, Action>;

/**
 * The keys are written out as `undefined` on purpose: `Object.assign` copies them over the old
 * values. Left out, they would let a phone in the store keep its last holder and its lock.
 */
const back = (status: WorkPhone['status']): Partial<KeptPhone> => ({
  status,
  holder: undefined,
  lock_asked: undefined,
  abstract_ref: undefined,
  abstract_photo: undefined,
});
