import type { Facts } from '../../places/orders/booking-note';
import type { TookPlace } from '../../places/orders/took-place';

/** How far a kitchen's order has come, from the pot to the door. */
export type FoodStage =
  'new' | 'accepted' | 'cooking' | 'ready' | 'checked' | 'packed' | 'onway' | 'delivered' | 'declined';

/** What somebody is to one order. */
export type FoodRole = 'guest' | 'kitchen' | 'team' | 'runner' | 'captain';

/** A kitchen's order, as everybody who works on it sees it. */
export interface FoodOrder {
  code: string;
  qty: number;
  item: { title: string; photo?: string };
  amount: number;
  kitchen: { name: string; slug: string };
  /** The same name, for the lists of the team and of the runners. */
  kitchen_name: string;
  stage: FoodStage;
  /** The trip that it goes with may not take place: nobody cooks it or sets out with it. */
  on_hold?: true;
  /** When it is to be there: YYYY-MM-DD HH:MM in town time; none for as soon as it is ready. */
  slot: string | null;
  /** When it is promised, once it is paid with its way to the guest. */
  there_by?: string;
  /** The booked trip that it goes with, and the order that it adds to. */
  trip: string | null;
  extra_of: string | null;
  role: FoodRole;
  runner: { name: string } | null;
  /** Minutes until it arrives, while it is on its way. */
  eta_min?: number;
  /** Who brings it can be seen on the map. */
  watched?: boolean;
  /** Only the guest learns it. */
  drop_code?: string;
  /** Where it goes, and whom to call there: only for who brings it. */
  to?: string;
  phone?: string;
  /** What the guest has chosen and said; who only carries it does not read that. */
  note?: string;
  facts?: Facts;
  ready_photo?: string;
  packed_photo?: string;
  /** 0 when the team has sent it back, with what the kitchen must put right. */
  check_ok: 0 | 1;
  check_note?: string;
  /** It has not come in time: its guest calls the kitchen, and takes it back, or says so once somebody carries it. */
  late?: { phone: string; left?: true };
  took?: TookPlace;
  /** Nobody in the kitchen has written back to what its guest has said. */
  unanswered?: true;
  /** Why the kitchen could not take it; or, in the town's own words, why it ended by itself. */
  why?: string;
  ended?: string;
  /** For the team: why its members cannot carry it at its hour, by their ids; empty for those who can. */
  cannot?: Record<number, string>;
  /** For the team: which member carries it, whom to call at the kitchen, and what whoever chooses a runner has seen. */
  runner_id?: number;
  kitchen_phone?: string;
  mark?: string;
  /** The kitchen declined it, and the money is still to go back. */
  refund_due?: boolean;
  /** What goes back: its price, and what was paid for bringing it when nothing else is brought. */
  refund?: number;
  asks: FoodAsk[];
}

/** A dish that somebody suggests to add; it is ordered when the guest says yes. */
export interface FoodAsk {
  id: number;
  qty: number;
  title: string;
  amount: number;
  by: FoodRole;
  note?: string;
  status: 'asked' | 'approved' | 'declined';
}

export interface FoodMessage {
  id: number;
  uid: number;
  role: FoodRole;
  /** YYYY-MM-DD HH:MM */
  at: string;
  body: string;
  /** A voice note's path. */
  audio: string;
}

/** A kitchen that takes orders. */
export interface KitchenInfo {
  slug: string;
  /** It is cooking now. */
  open: boolean;
  /** It takes no orders today. */
  paused: boolean;
  /** HH:MM in town time. */
  open_time: string;
  last_time: string;
  /** The days ahead on which it is closed, and the portions left on those for which some are ordered. */
  off?: string[];
  left?: Record<string, number>;
  /** On days ahead that have other hours: when it opens, and its last order. */
  hours?: Record<string, [open_time: string, last_time: string]>;
  /** What it asks of an order, as in its limits. */
  day_cap?: number;
  min_order?: number;
  bulk_qty?: number;
  bulk_hours?: number;
  villages?: string;
  /** What single dishes ask beside that, by listing: so many minutes ahead, at certain meals, not on some days. */
  dishes?: Record<number, { ahead?: number; served?: string[]; off?: string[] }>;
}

/** What a kitchen can do. */
export interface KitchenLimits extends Pick<KitchenInfo, 'open_time' | 'last_time' | 'paused'> {
  /** Portions a day; 0 for as many as are ordered. */
  day_cap: number;
  /** The smallest order, shillings. */
  min_order: number;
  /** From so many portions on it needs so many hours of notice. */
  bulk_qty: number;
  bulk_hours: number;
  /** The villages to which it delivers; empty for all. */
  villages: string;
  /** What whoever changes them has seen. */
  mark?: string;
}

export type TeamRole = 'runner' | 'agent' | 'kitchen' | 'night' | 'lead';

export type AgeBand = 'u16' | '16-17' | '18+';

/** A member of the food and runner team. */
export interface FoodStaff {
  id: number;
  name: string;
  role: TeamRole;
  age_band: AgeBand;
  status: 'active' | 'left';
  phone: { serial: string } | null;
  /** Why they cannot work now; empty when they can. */
  now: string;
  policy_signed: boolean;
  parent_signed: boolean;
  /** Their account in the app. */
  user_id: number | null;
  /** The number of a member without one, in international digits. */
  call?: string;
  /** What whoever changes their form has seen. */
  mark?: string;
}

export interface WorkPhone {
  id: number;
  serial: string;
  model: string;
  status: 'store' | 'issued' | 'lost' | 'returned' | 'locked';
  staff: { name: string } | null;
  lock_asked?: boolean;
  /** The number that the police gave to its loss. */
  abstract_ref?: string;
}
