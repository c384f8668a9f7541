import type { ItemRecord } from '../places/catalogue/item-record';
import type { BoatForecast } from '../places/orders/boat-forecast';
import type { Facts } from '../places/orders/booking-note';
import type { WhoComes } from '../places/orders/somebody-else';
import type { TookPlace } from '../places/orders/took-place';
import type { WhereTo } from '../places/orders/where-to';
import type { Counts } from '../places/prices/counted';
import type { ServerItem } from '../places/types';
import type { Delivery } from './delivery/types';
import type { FoodStage } from './food/types';
import type { Split } from './split/types';

export type { CartLine } from '../places/cart';

/** Who meets a guest, as GET orders/<code>/meeter tells it. */
export interface Meeting {
  meeter?: { name: string; photo?: string; sign?: string } | null;
  /** YYYY-MM-DD HH:MM */
  at?: string | null;
  /** Whom to call when nobody is there. */
  business?: { name: string; phone?: string };
  /** As `share` of its order. */
  share?: string;
}

/** Only the server moves an order from one to another. */
export type OrderStatus =
  | 'requested'
  | 'awaiting_payment'
  | 'paid'
  | 'confirmed'
  | 'on_the_way'
  | 'completed'
  | 'cancelled'
  | 'refunded'
  | 'failed';

export interface Order {
  /** "QZ" and seven letters or digits. */
  code: string;
  status: OrderStatus;
  item: { id: number; title: string; photo?: string };
  /** Its listing, while it is ahead and stands in no list any more. */
  off_sale?: ServerItem & Pick<ItemRecord, 'attrs'>;
  qty: number;
  /** What that number stands for, where it is neither people nor pieces. */
  counts?: Counts;
  /** Whole shillings. */
  amount: number;
  date_for?: string | null;
  time?: string | null;
  /** How long it takes, where its business says it. */
  minutes?: number;
  /** The flight that its boat waits for. */
  flight?: string;
  /** So many minutes late that flight is by now; 0 when it is on time again, none while nobody has said anything. */
  flight_late?: number;
  /** Its guest can still change the hour at which the flight lands, or the boat comes. */
  moves?: 'lands' | 'comes';
  /** Its day and hour without the delay of the flight: YYYY-MM-DD HH:MM. */
  planned?: string;
  /** It was moved: the day that it was booked for before. Plans made for that day mean this. */
  moved_from?: string;
  /** Which line of its guest's cart it was: friends with the same cart know it by that. */
  line?: string;
  /** How many come; `qty` may count nights, or whole boats. */
  people?: number;
  /** So many children come beside them, and so many helpers of the guests. */
  kids?: number;
  helpers?: number;
  /** Which colour or size it is. */
  option?: string;
  /** What else its guest has chosen or said, as the business reads it. */
  note?: string;
  /** What the note says, in fields. */
  facts?: Facts;
  /** Nobody in its kitchen has written back to that. */
  unanswered?: true;
  /** Where somebody comes to its guest; empty when nobody does. */
  comes_to?: string;
  /** Made to the guest's own wishes. */
  custom?: string;
  /** It is made for its guest, and not ready yet. */
  making?: true;
  /** It is made, and waits for its guest: when its shop is open, in the words of the shop. */
  ready?: { hours?: string };
  /** Where a boat or a porter takes them, as they wrote it. */
  to?: string;
  /** Fish is sold by the kilo: where it is fetched, and from when: YYYY-MM-DD HH:MM. */
  fish?: { landing: string; ready_at: string };
  /** Those that the guests chose on a boat. */
  seats?: string[];
  provider?: { slug: string; name: string; whatsapp?: string; phone?: string };
  /** What the guest read about cancelling when they booked: the key of a rule. */
  cancel_rule?: string;
  /** What a deposit has left to pay before the piece leaves its maker. */
  left?: number;
  /** What of the rest was given from hand to hand, beside the amount. */
  cash?: number;
  /** Until when a booking that is held can be paid, in town time: a day, or a minute of it. */
  pay_by?: string | null;
  /** Until when its place is kept for its money, also where nobody has asked to hold it: such a time, or a moment. */
  pay_until?: string | number;
  /** Until when its business says yes or no, a moment: then it ends. */
  answer_by?: number;
  /** The receipt of the mobile-money payment. */
  receipt?: string | null;
  reviewed?: boolean;
  /** Its seller has called it off, or has not done it: its guest can say so in stars. */
  let_down?: true;
  delivers?: boolean;
  /** What the guest says to who brings it, and when and where that is; `fetched` by a runner whom they have sent for it. */
  handover?: { code: string; at: string; to?: string; fetched?: true };
  /** When it was brought: YYYY-MM-DD HH:MM. */
  brought?: string;
  /** Where it comes to its guest, or they to it. */
  where?: WhereTo;
  /** The village that its boat leaves from, wherever it leads. */
  leaves_from?: string;
  /** Who comes to it or takes it, where somebody else has booked it for them. */
  comes?: WhoComes;
  /** Opens it for whoever comes along, without an account. */
  share?: string;
  /** Who brings it can be seen on the map. */
  watched?: boolean;
  cat?: string;
  ship_to?: { name: string; address: string; country: string; phone: string; email: string } | null;
  ship_fee?: number | null;
  carrier?: string | null;
  tracking?: string | null;
  /** What goes back to the guest, and the sums in which it does. */
  refunded?: number;
  sums_back?: number[];
  /** So much of it nobody has sent yet. */
  due_back?: number;
  /** Shillings that come back when the guest cancels now; absent where they have to write to its business. */
  comes_back?: number;
  /** The same of what points and a gift have paid. */
  credit_back?: Pick<Order, 'points' | 'gifted'>;
  /** A deposit had left something, which was paid by itself, and maybe another way. */
  in_parts?: boolean;
  /** Something that was booked with it has fallen away: until this moment all of its money comes back. */
  part_off?: { why: string; until: number };
  /** What its guest has booked only for its sake, by code: a porter who waits for a boat. */
  only_with?: string[];
  /** The same of people who were asked for with it, by what they do. */
  hired_with?: string[];
  /** The same of what was to come to it, and has no place without it. */
  placeless?: Pick<Order, 'only_with' | 'hired_with'>;
  /** The food that ends with it, and what comes back for that. */
  food_with?: { titles: string[]; comes_back: number; credit_back?: Pick<Order, 'points' | 'gifted'> };
  /** Whether it took place: what was said of it, and what its guest can say now. */
  took?: TookPlace;
  /** What became of money that came for an order that could not take it, or why it is gone. */
  message?: string | null;
  /** Nobody can pay it now: others have its place, or its day is over or closed. */
  gone?: boolean;
  /** It is paid, and cannot be as it was booked: its guest chooses another day or the money, or waits to hear. */
  unsure?: 'windy' | 'choose' | 'waits';
  /** Its boat may stay in on its day. */
  forecast?: BoatForecast;
  /** The days to which they can move it now. */
  moves_to?: string[];
  /** Paid in test mode: no money moved, and nobody carries it. */
  test?: boolean;
  /** A kitchen cooks it: how far it is, once it is paid, and the trip it goes with. */
  stage?: FoodStage;
  trip?: string;
  /** What a gift code and points have paid of it; `amount` is the rest. */
  gifted?: number;
  points?: number;
  /** What friends have paid of it so far. */
  shared?: number;
  /** Who pays which part of it; only the guest who split it reads that. */
  split?: Split;
  /** The orders of its package or of its delivery, itself among them: they are paid together. */
  together?: string[];
  /** What their delivery costs, to be paid with them. */
  brings?: number;
  /** The payment that was for its delivery, too, as its receipt has it. */
  paid_with?: PaidOnce;
  /** Goes back when it is cancelled: what comes back is what was read. */
  mark?: string;
}

/** The body of POST orders. */
export interface OrderRequest {
  item_id: number;
  qty: number;
  date_for?: string | null;
  phone?: string;
  /** Which questions the page knows: `places/orders/asks.ts`. */
  asks?: number;
  /** Which line of the guest's cart this is, and with which one it goes along: a porter with the boat that he meets. */
  line?: string;
  along?: string;
  /** Start the payment at once. */
  pay_now?: boolean;
  note?: string;
  /** What the note says, in fields. */
  facts?: Facts;
  variant_id?: number;
  gift?: 1;
  gift_msg?: string;
  people?: number;
  reserve?: boolean;
  use_points?: number;
  voucher?: string;
  /** The person collects it: nobody asks where it goes. */
  collect?: true;
  /** Its delivery is paid with it, also when a gift covers the thing itself. */
  deliver?: true;
  round_up?: boolean;
  custom?: string;
  ship_zone?: number;
  ship_to?: Order['ship_to'];
  ref?: string;
  food_slot?: string;
  trip_code?: string;
  /** The listing to which it was added, by its server id: it is wanted only with that. */
  beside?: number;
  /** The price that the person was shown, before gifts and points: the server asks for no other. */
  shown?: number;
  /** What is left of it to pay after those, as far as the person was told. */
  to_pay?: number;
  /** Who comes to it or takes it; nobody for the person themselves. */
  comes?: WhoComes;
}

/** What the server answers when a payment starts. */
export interface Payment {
  /** "mock": nothing is charged and the orders count as paid. */
  mode: string;
  message: string;
  total?: number;
  /** Followed at payments/<code>. */
  code?: string;
  delivery?: Delivery;
  /** The page that takes a card. */
  redirect_url?: string;
  order?: Order;
}

export interface OrderAnswer {
  order: Order;
  payment: Payment | null;
}

/** Money that has come for something, as the statement of whoever paid shows it. */
export interface PaidOnce {
  /** YYYY-MM-DD */
  day: string;
  sum: number;
  /** The money service's own number for it; cards have none. */
  receipt?: string;
  card?: true;
  /** All that it was for, when that was more than one thing. */
  with?: { title: string; sum: number }[];
  /** What of it was for bringing them. */
  delivery?: number;
}

/** What makes up the price of an order. */
export interface ReceiptSums {
  paid: PaidOnce[];
  /** What friends have paid of it, and a gift, and points. */
  friends?: number;
  gifted?: number;
  points?: number;
  /** What of it the guest has rounded up for a good cause. */
  donation?: number;
  /** What it costs more since something else was taken out of its package, and what of that its own money has paid. */
  no_discount?: number;
  for_rest?: number;
}

/** How a payment stands. */
export interface PaymentState {
  status: 'waiting' | 'paid' | 'failed';
  message?: string;
  /** Opens what it pays for. */
  link?: string;
  /** Of one that failed: nothing was charged, or money may still be taken. */
  charged?: 'no' | 'maybe';
}
