import type { Order } from '../../market/types';
import type { SaidParty } from '../../places/visit';
import type { DayPick } from '../my-days/types';
import type { PartOfDay } from '../types';
import type { Paid } from './paid';

/** What stands in one part of a day: a listing, or a line of text. */
export type TripSlot =
  | {
      /** The listing's app id. */
      id: string;
      /** For this party alone. */
      priv?: boolean;
      note?: string;
      /** When it begins, where somebody has chosen that. */
      time?: string;
    }
  | {
      text: string;
      /** Nothing is wanted there, and something may come. */
      free?: true;
    };

export interface TripDay {
  /** YYYY-MM-DD */
  date: string;
  slots: Partial<Record<PartOfDay, TripSlot | null>>;
  /** What the town celebrates that day. */
  ev: string[];
}

/** Somebody has booked it: their first name, empty where it is not known, and what their order says. */
export interface PlanBooking
  extends Partial<
    Pick<Order, 'time' | 'line' | 'qty' | 'people' | 'kids' | 'helpers' | 'amount' | 'unsure'>
  > {
  by: string;
  /** It was moved to this day. */
  day?: string;
}

export type StepKey = 'who' | 'when' | 'travel' | 'stay' | 'days' | 'extras' | 'review';

export interface TripPlan extends SaidParty {
  v: 1;
  who: 'solo' | 'couple' | 'friends' | 'family' | 'group' | 'birthday' | 'honeymoon';
  kidAges: string;
  pace: 'slow' | 'balanced' | 'full';
  budget: 'simple' | 'comfortable' | 'luxury';
  /** In the order in which they were chosen. */
  interests: string[];
  /**
   * Needs that were ticked, and what was typed beside them, for the people who look after the guests only: a plan that
   * came by a friend's link has none.
   */
  needs?: Record<string, boolean | string>;
  /** Already in town; has a place to stay; comes for one day. */
  skip: { here?: boolean; stay?: boolean; oneday?: boolean };
  /** The first and the last day; empty while not chosen. */
  from: string;
  to: string;
  travel: { from?: string; mode?: string; boat?: boolean; flight?: string };
  /** A listing, a place of their own, or whatever the team chooses. */
  stay: { id?: string; own?: 1; agent?: 1 };
  days: TripDay[];
  extras: string[];
  /** Wishes in the guest's own words, for the same people. */
  more?: string;
  step: StepKey;
  title: string;
  /** The ready-made day that it was made from, and what its days were filled with. */
  preset?: string;
  filled?: string;
  /** It came by the link of somebody else. */
  lent?: boolean;
  /** What the town celebrates, where the days were chosen for it. */
  events?: string[];
  whoDone?: boolean;
  extrasDone?: boolean;
  /** Listings that lay in the cart and get the first places that suit them. */
  wished?: string[];
  /** Its lines in the cart, so that it is there only once. */
  inCart?: string[];
  /** Those of the plans whose place it took. */
  cartBefore?: string[];
  /** What was picked for its days in My days: only on the way from one phone to another. */
  picks?: DayPick[];
  /** The keys of those that came with it: they leave My days with the plan. */
  brought?: string[];
  /** What friends have booked of it, and what they were told is booked here. */
  booked?: Paid;
  told?: Paid;
  /** The plan as the server had it last: whatever is otherwise now was changed on this phone. */
  seen?: Partial<TripPlan>;
  /** Its name on the server, once it is stored there. */
  token?: string;
  /** What the phone that made it shows the server, to say what its people need. */
  own?: string;
  status?: 'saved';
}
