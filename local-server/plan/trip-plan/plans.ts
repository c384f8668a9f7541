import { isBought } from '../../../src/places/orders/states';
import { type Paid, type PaidChanges, withChanges } from '../../../src/plan/trip-plan/paid';
import type { TripPlan } from '../../../src/plan/trip-plan/types';
import { may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { seatsIn } from '../../boats/sails/kept-sails';
import { askTeam } from '../../server/usage/tell-team';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Trip plans that were stored. */
    plans?: KeptPlan[];
  }
}

/** A trip plan that somebody has stored, to share it or to go on with the team. */
interface KeptPlan {
  /** Whoever knows it can open the plan and change it. */
  token: string;
  /** Only the phone that made the plan knows it: it alone says what its people need. */
  own?: string;
  title: string;
  data: Partial<TripPlan>;
  /** The planning desk was asked to go on with it. */
  handed?: boolean;
  /** The extras that it was asked to arrange. */
  arranged?: string;
}

/** Characters; two weeks with a note for each part of a day are far below it. */
const LONGEST = 40_000;
const MOST_DAYS = 14;

export const planRoutes: Routes = {
  'POST plans': (ask): { token: string; own: string } => {
    const [token, own] = [secret(), secret()];
    ask.town.plans = [...(ask.town.plans ?? []), { token, own, ...sent(ask) }];
    return { token, own };
  },
  'PUT plans/:token': (ask): { token: string } => {
    const plan = named(ask);
    const { paid } = ask.body;
    if (typeof paid === 'object' && paid) return { token: tell(plan, paid as PaidChanges).token };
    stillAs(ask.body, shown(ask, plan), plan.data);
    const { title, data } = sent(ask);
    // A friend's phone has never seen what is only for the people who look after the guests.
    const { needs, more } = plan.data;
    const own = plan.own === ask.body.own;
    Object.assign(plan, { title, data: own ? { needs, more, ...data } : { ...data, needs, more } });
    return { token: plan.token };
  },
  'GET plans/t/:token': (ask): Shown & { mark: string } => {
    const plan = named(ask);
    return marked(shown(ask, plan), plan.data);
  },
  'POST plans/:token/agent': (ask): { link: string; wa: string | null } => {
    const plan = named(ask);
    const { extras = [], more } = plan.data;
    const arranged = extras.join(', ');
    // The desk hears of a plan once, and again when something else is to be arranged.
    if (!plan.handed || plan.arranged !== arranged)
      askTeam(ask, {
        kind: 'plan',
        facts: [plan.title, arranged && `To arrange: ${arranged}`, more ?? ''],
        plan: plan.token,
      });
    Object.assign(plan, { handed: true, arranged });
    return { link: `${ask.base}/app/?plan=${plan.token}`, wa: ask.town.desks.plan ?? null };
  },
};

interface Shown {
  data: Partial<TripPlan>;
}

/** What is for the people who look after the guests only they read, once they were asked. */
function shown(ask: Ask, { data, handed }: KeptPlan): Shown {
  const { needs, more, ...days } = data;
  const seen = handed && may(ask, team) ? data : days;
  return { data: seen.booked ? { ...seen, booked: reallyBooked(ask.town, seen.booked) } : seen };
}

/** What phones say is booked, as far as the town knows of it: friends leave that out of their carts. */
const reallyBooked = (town: Town, booked: Paid): Paid =>
  Object.fromEntries(
    Object.entries(booked ?? {}).filter(([entry]) => {
      const [thing = '', who] = entry.split('#');
      const theirs = ({ person }: { person: number | null }): boolean => !who || person === Number(who);
      return (
        town.orders.some(
          order =>
            isBought(order) &&
            theirs(order) &&
            // A plan names the day for which it was made.
            [order.date_for ?? '', order.moved_from].some(day => `${order.item.id}@${day}` === thing),
        ) || seatsIn(town).some(seat => !seat.refund && theirs(seat) && `sail:${seat.sail}` === thing)
      );
    }),
  );

/** Whether two people pay for parts of one plan or cart. */
export const payTogether = ({ plans = [] }: Town, ...people: readonly number[]): boolean =>
  plans.some(({ data: { booked } }) => {
    const payers = Object.keys(booked ?? {}).map(entry => entry.split('#')[1]);
    return people.every(person => payers.includes(String(person)));
  });

/** Friends pay at the same time: each changes their own entries, and nothing else. */
function tell(plan: KeptPlan, paid: PaidChanges): KeptPlan {
  const data = { ...plan.data, booked: withChanges(plan.data.booked, paid) };
  return Object.assign(plan, { data: short(data) });
}

const named = ({ town, params }: Ask): KeptPlan =>
  town.plans?.find(({ token }) => token === params.token) ?? refuse(404, 'Plan not found');

function sent({ body }: Ask): Pick<KeptPlan, 'title' | 'data'> {
  const { data } = body;
  const days = (data as Partial<TripPlan> | null | undefined)?.days;
  if (!Array.isArray(days) || days.length > MOST_DAYS) refuse(400, `A plan has at most ${MOST_DAYS} days`);
  return { title: text(body, 'title'), data: short(data as Partial<TripPlan>) };
}

const short = (data: Partial<TripPlan>): Partial<TripPlan> =>
  JSON.stringify(data).length > LONGEST ? refuse(413, 'This plan is too long to be stored') : data;
