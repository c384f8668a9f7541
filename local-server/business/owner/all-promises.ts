import { advertEnds, advertsRun, advertsWait, isOwed, promosIn } from '../../adverts/kept';
import { passesWait } from '../../boats/taxi/pass';
import { requestsWait } from '../../community/requests/requests';
import { business, type Called, type Owed, ofAll, type Party } from '../../concerned/kind';
import { wordsWait } from '../../concerned/took-place/word-waits';
import { dayTripsWait } from '../../conditions/heritage/day-trips';
import { daysWanted } from '../../discover/saved/watched';
import { priceWaits } from '../../market/extras/package-asks';
import { unsaidWaits } from '../../market/orders/kinds/order-waits';
import { restsWait } from '../../market/shipping/rest';
import { act, dealsIn, dealWaits, offerOf } from '../../me/creators/creators';
import { helpCallsWait } from '../../me/notes/help-calls';
import { sentToTeam } from '../../staff/sent-to-team';
import type { Happening } from '../../store/happenings';
import { lately } from '../../store/lately';
import type { Town } from '../../store/town';
import { endOver, remindAll, type Waiting, withQuestion } from '../../store/waiting';
import { calendarsWait } from '../../wizard/stopped-calendars';
import { typedDatesWait } from '../../wizard/typed-dates';
import { entriesOf } from '../ledger/entries';
import { accountsOf, balanceOf } from '../ledger/ledger';
import { helpOf, helpWaits } from '../licences/help';
import { isPlanOwed, planEnds, plansWait } from './plans';

declare module '../../concerned/kind' {
  interface Owed {
    /** Why whoever leaves has to see to it first. Without a reason it ends with them. */
    what?: keyof typeof FIRST;
  }
}

/**
 * All that is promised or owed in the town, by whom and to whom. Whatever can end asks here, through promised.ts; a new
 * kind of promise is one entry.
 */

type Refusals = Record<string, [by?: string, to?: string]>;

/** Why somebody who leaves has to see to it first: whoever gives it, and whoever gets it. */
export const FIRST = {
  order: [
    'Guests have paid your business for what is still ahead: have them first, or give their money back',
    'You have paid bookings that aren’t finished yet',
  ],
  ride: [
    'Somebody counts on your boat: bring them over, or give the ride back first',
    'You have a boat that isn’t over yet: sail with it or cancel it first',
  ],
  sail: [
    'Guests have paid for a sail with you: sail it, or give it back first',
    'You have paid for a sail that is still ahead: give your seat up first',
  ],
  trip: ['Guests have paid for a trip with you that is still ahead: it has to be over first'],
  work: ['A guest counts on you: do the work, or say that you cannot come first'],
  shift: ['You have a shift that is still ahead: it has to be over first'],
  carrying: ['You carry something to a guest: bring it first'],
  money: ['Your business has earned money that is not sent yet: wait for your next payout first'],
} satisfies Refusals;

const deals = (town: Town): Owed[] =>
  dealsIn(town)
    .filter(({ status }) => status !== 'done' && status !== 'declined')
    .map((deal): Owed => {
      const by = [business(offerOf(town, deal).business)];
      return deal.status === 'applied'
        ? { by, needs: by, off: () => act(town, deal, 'business', 'decline') }
        : { by, to: [deal.person] };
    });

const adverts = (town: Town): Owed[] =>
  promosIn(town)
    .filter(isOwed)
    .map((promo): Owed => {
      const by: Party[] = [business(promo.booked!.business), `advert ${promo.id}`];
      const called: Called = { code: `advert ${promo.id}`, says: promo.title, day: '', ends: true };
      return { by, called, needs: by, off: () => advertEnds(town, promo) };
    });

const plans = (town: Town): Owed[] =>
  town.businesses
    .filter(one => isPlanOwed(town, one))
    .map(one => {
      const called: Called = { code: `plan ${one.id}`, says: `Plan of ${one.name}`, day: '', ends: true };
      return { called, needs: [business(one.id)], off: () => planEnds(town, one) };
    });

/** Money that was earned: what is not sent yet, and what stands in the books. */
function earnings(town: Town): Owed[] {
  const isBusiness = (to: string): to is Party => to.startsWith('business ');
  return [
    ...[...accountsOf(town).values()].flatMap((account): Owed[] => {
      if (!isBusiness(account.to)) return [];
      return [{ what: balanceOf(account).balance > 0 ? 'money' : undefined, by: [account.to] }];
    }),
    ...entriesOf(town).flatMap(({ boat }): Owed[] => (boat ? [{ by: [`boat ${boat}`] }] : [])),
  ];
}

/** What is owed or promised and is no booking. */
const OWED: ((town: Town) => Owed[])[] = [deals, adverts, plans, earnings];

/** What is no booking, and somebody waits for it; each says until when. */
const WAITS: ((town: Town) => (Waiting | undefined)[])[] = [
  town => dealsIn(town).map(deal => dealWaits(town, deal)),
  town => (town.package_asks ?? []).map(ask => priceWaits(town, ask)),
  town => helpOf(town).map(helpWaits),
  restsWait,
  unsaidWaits,
  wordsWait,
  helpCallsWait,
  dayTripsWait,
  sentToTeam,
  advertsWait,
  advertsRun,
  plansWait,
  passesWait,
  requestsWait,
  daysWanted,
  calendarsWait,
  typedDatesWait,
];

/** Whom the team has stopped does nothing more, also for those who have paid. */
export function allOwed(town: Town): (Owed & Required<Pick<Owed, 'by' | 'needs'>>)[] {
  const stopped = town.businesses.flatMap(({ id, stopped }) => (stopped ? business(id) : []));
  const all = [...ofAll(town, 'owed'), ...OWED.flatMap(owed => owed(town))];
  return all.map(({ by = [], needs = [], ...one }) => {
    return { ...one, by, needs: [...needs, ...by.filter(party => stopped.includes(party))] };
  });
}

/** All that somebody waits for, the first to end first. */
export const waitingOf = (town: Town): Waiting[] =>
  [...ofAll(town, 'waits'), ...WAITS.flatMap(waits => waits(town))]
    .filter(one => one !== undefined)
    .flatMap(withQuestion)
    .sort((one, other) => one.until - other.until);

/** The same for who only reads it: found once, until the town changes. */
export const waitingNow = (town: Town): readonly Waiting[] => lately(town, 'waiting', () => waitingOf(town));

/** Whoever lets somebody wait for long is reminded, and what is over ends: nothing can be agreed to later than that. */
export const waitingTimes: Happening = {
  tend(town) {
    town.reminded = remindAll(town, endOver(town, waitingOf));
  },
};
