import type { Told } from '../../places/orders/took-place';

export type TripKind = 'friends' | 'couple' | 'family' | 'birthday' | 'honeymoon' | 'solo' | 'group';
export type TripPay = 'deposit' | 'full';
export type TripStatus = 'live' | 'draft' | 'closed';

/** A part of a trip that a party can have for itself, and the shillings which that adds. */
export interface TripPart {
  key: string;
  name: string;
  private_add?: number;
}

export type TripDayText = string | { title: string; text?: string };

/** A trip on fixed dates that goes ahead once enough people have joined. */
export interface GroupTrip {
  id: number;
  slug: string;
  title: string;
  line: string;
  /** First and last day, YYYY-MM-DD. */
  starts: string;
  ends: string;
  from_city: string;
  img: string;
  /** Whole shillings for each person. */
  price_pp: number;
  min: number;
  max: number;
  joined: number;
  /** Places that nobody has or is paying for just now; not every server tells it. */
  left?: number;
  /** Per cent. */
  deposit_pct: number;
  days: TripDayText[];
  includes: string;
  parts: TripPart[];
  sponsor?: { name: string; logo: string; link: string } | null;
  /** Who came by the same invitation. */
  group?: { name: string; party: number }[];
  /** Keys of the parts that one of them has paid for the whole group. */
  group_private?: string[];
  /** The person who asks has joined: with so many, and what they have paid of what it costs. */
  mine?: {
    party: number;
    paid: number;
    amount: number;
    share: string;
    /** The team has moved or closed it since: do they still come? */
    asked?: boolean;
  } & Told;
  status?: TripStatus;
  mark?: string;
}

/** A trip that somebody has a place on, as GET me/trips tells it. */
export interface BookedTrip
  extends Pick<GroupTrip, 'slug' | 'title' | 'starts'>,
    Partial<Pick<GroupTrip, 'ends'>> {
  party: number;
  /** Shillings, of the whole. */
  paid: number;
  amount: number;
  /** The money goes back: it did not fill, and is off, or they did not come along when it was changed. */
  back: boolean;
  /** Nobody has sent it yet. */
  due_back?: boolean;
  off?: boolean;
}

/** What POST trips/<slug>/join takes. */
export interface TripJoin {
  party: number;
  kind: TripKind;
  /** Keys of the parts that are private. */
  private: string[];
  needs: string;
  phone: string;
  pay: TripPay;
  /** The invitation; empty for none. */
  group: string;
  /** So many have joined with them before: these come as well. */
  had?: number;
}

export interface TripJoined {
  message: string;
  /** Shillings that are asked for now, of the whole. */
  paying: number;
  amount: number;
  /** Invites friends into the same group. */
  share: string;
  /** Names the payment; without one the trip itself says what is paid. */
  code?: string;
}

/** One joiner, for the team. */
export interface TripPerson extends Told {
  name: string;
  /** In international digits; empty for none. */
  phone?: string;
  party: number;
  kind: TripKind;
  group: string;
  status: string;
  paid: number;
  amount: number;
  /** Names of the parts that are private. */
  private: string[];
  needs: string;
}

/** What PATCH team/trips/<id> takes. */
export interface TripEdit
  extends Pick<
    GroupTrip,
    | 'title'
    | 'line'
    | 'starts'
    | 'ends'
    | 'from_city'
    | 'price_pp'
    | 'deposit_pct'
    | 'img'
    | 'includes'
    | 'days'
  > {
  min_people: number;
  max_people: number;
  parts: TripPart[];
  sponsor_name: string;
  sponsor_logo: string;
  sponsor_link: string;
  status: TripStatus;
}
