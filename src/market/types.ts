import type { Reason } from '../server/requests/reasons';

/** A line of the one cart. */
export interface CartLine {
  /** The listing's app id, and its server id, which the order names. */
  id: string;
  sid?: number;
  /** Quantity, nights or people, as the screen that added it decided. */
  qty: number;
  /** Empty, or a day. */
  date: string;
  /** False leaves it out of checkout and totals; absent counts as ticked. */
  tick?: boolean;
  /** The start time, HH:MM, and the seats on a boat. */
  time?: string;
  seats?: string[];
  /** How many come. */
  people?: number;
  /** How the nights of a stay were picked: from day to day, one by one, or by the month. */
  nights?: 'range' | 'days' | 'months';
  /** What else the business should know, in English, and what people wrote themselves. */
  note: string;
  /** The chosen option of a product, its name, and what it changes in the price. */
  variant?: number;
  option?: string;
  delta?: number;
  gift?: 1;
  gift_msg?: string;
  /** What the gift wrap costs. */
  wrap?: number;
  /** Food from a kitchen: when it is to be there (empty for as soon as it is ready), and the trip it goes with. */
  slot?: string;
  trip?: string;
  /** The person chose that time. */
  timed?: boolean;
  /** The listing that it was added to, by its server id: it is for the same day. */
  beside?: number;
  /** It lies in the cart of a friend, too. */
  copy?: true;
  /** Names the line while it is being ordered and paid. */
  key?: string;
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
  qty: number;
  /** Whole shillings. */
  amount: number;
  date_for?: string | null;
  time?: string | null;
  /** The flight that its boat waits for. */
  flight?: string;
  /** How many come; `qty` may count nights, or whole boats. */
  people?: number;
  /** Those that the guests chose on a boat. */
  seats?: string[];
  provider?: { slug: string; name: string; whatsapp?: string; phone?: string };
  /** What the guest read about cancelling when they booked: the key of a rule. */
  cancel_rule?: string;
  /** What a deposit has left to pay before the piece leaves its maker. */
  left?: number;
  /** The last day to pay a booking that is held. */
  pay_by?: string | null;
  /** The receipt of the mobile-money payment. */
  receipt?: string | null;
  reviewed?: boolean;
  delivers?: boolean;
  /** What the guest says to who brings it, and when that is. */
  handover?: { code: string; at: string };
  /** Who brings it can be seen on the map. */
  watched?: boolean;
  cat?: string;
  ship_to?: { name: string; address: string; country: string; phone: string; email: string } | null;
  ship_fee?: number | null;
  carrier?: string | null;
  tracking?: string | null;
  /** What has gone back to the guest so far, and the sums in which it did. */
  refunded?: number;
  sums_back?: number[];
  /** Shillings that come back when the guest cancels now; absent where they have to write to its business. */
  comes_back?: number;
  /** What became of money that came for an order that could not take it. */
  message?: string | null;
  /** Paid in test mode: no money moved, and nobody carries it. */
  test?: boolean;
  /** A kitchen cooks it: how far it is, once it is paid, and the trip it goes with. */
  stage?: FoodStage;
  trip?: string;
  /** What a gift code has paid of it; `amount` is the rest. */
  gifted?: number;
  /** What friends have paid of it so far. */
  shared?: number;
  /** Who pays which part of it; only the guest who split it reads that. */
  split?: Split;
  /** The orders of its package or of its delivery, itself among them: they are paid together. */
  together?: string[];
  /** What their delivery costs, to be paid with them. */
  brings?: number;
}

/** A boat trip that family and friends follow, as the phone keeps it. */
export interface LiveShare {
  token: string;
  /** Its order. */
  code: string;
  begun: number;
}

/** The body of POST orders. */
export interface OrderRequest {
  item_id: number;
  qty: number;
  date_for?: string | null;
  phone?: string;
  /** Start the payment at once. */
  pay_now?: boolean;
  note?: string;
  variant_id?: number;
  gift?: 1;
  gift_msg?: string;
  people?: number;
  reserve?: boolean;
  use_points?: number;
  voucher?: string;
  /** Its delivery is paid with it, also when a gift covers the thing itself. */
  deliver?: true;
  round_up?: boolean;
  custom?: string;
  ship_zone?: number;
  ship_to?: Order['ship_to'];
  ref?: string;
  food_slot?: string;
  trip_code?: string;
}

/** The seats of a boat: "1A" is the one at the left of the bow. Before the columns in `gap` there is an aisle. */
export interface SeatPlan {
  rows: number;
  cols: number;
  gap: number[];
}

/** The seats on one departure, and those that are sold. */
export interface SeatMap {
  map: SeatPlan;
  taken: string[];
}

/** Whether the tide lets a boat leave at each of its times on one day. */
export interface TideTimes {
  tide_need: boolean;
  times: { time: string; ok: boolean }[];
}

/** How many people go along on one day, and how many it takes. */
export interface SharedSeats {
  shared: boolean;
  taken: number;
  seats?: number;
  min?: number;
}

/** When the coming days are good for a boat trip. */
export interface BestHours {
  boat: boolean;
  best: { date: string; time: string; why: string }[];
}

/** A kind of thing that goes with a listing, and who offers it. */
export interface Extra {
  /** "lunch", "cook", … */
  key: string;
  label: string;
  /** The lowest price, shillings. */
  from?: number;
  n: number;
  items: { id: number; title: string; photo?: string; by: string; price?: number; unit?: string }[];
}

export interface Extras {
  extras: Extra[];
  /** What the listing has already. */
  included: string[];
  /** A caregiver rides free. */
  care_seat: boolean;
  /** "house" can be compared with one that has staff. */
  ctx?: 'house';
}

/** What a house costs a night with a cook and help of one's own, and a similar one that has both. */
export interface BuiltPrice {
  ok: boolean;
  house: number;
  cook?: { by: string; per_day: number };
  help?: { by: string; per_day: number };
  total: number;
  staffed?: { id: number; title: string; price: number };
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

/** How a payment stands. */
export interface PaymentState {
  status: 'waiting' | 'paid' | 'failed';
  message?: string;
  /** Of one that failed: nothing was charged, or money may still be taken. */
  charged?: 'no' | 'maybe';
}

/** Where shopping is brought to. */
export interface Drop {
  kind: 'here' | 'room' | 'jetty' | 'house' | 'boat';
  text: string;
  area?: string;
  lat?: number | null;
  lng?: number | null;
  /** YYYY-MM-DDTHH:MM; empty for as soon as it is ready. */
  when?: string;
}

/** When shopping is brought to people together. */
export interface DeliveryRounds {
  /** Times of the day in the town, HH:MM. */
  rounds: string[];
  /** So many minutes before a round it takes nothing more. */
  cutoff_min: number;
  /** The carrier may be paid in cash. */
  cod?: boolean;
}

export interface Quote {
  /** Shillings; null when it cannot be told. */
  fee: number | null;
  note?: string;
  parts?: { label: string; kes: number }[];
  to?: string;
}

/** With the others on a round, or alone at a chosen time. */
export type BringMode = 'round' | 'direct';

/** What it costs to have things brought that are paid already. */
export interface BringQuote extends Quote {
  options?: { mode: BringMode; fee: number; at: string }[];
  weight_kg?: number;
  carrier?: Carrier;
  /** The sea at the hour of the delivery. */
  tide?: { known: boolean; low: boolean };
}

export type Carrier = 'donkey' | 'runner';

/** Shopping on its way to the guest. */
export interface Delivery {
  code: string;
  /** Shillings. */
  fee: number;
  /** When it is there: YYYY-MM-DD HH:MM in town time. */
  when_at: string;
  drop: { text: string };
  /** Said to the courier when the shopping is handed over. */
  drop_code: string;
}

export type DeliveryStatus = 'awaiting_payment' | 'packing' | 'on_the_way' | 'delivered';

/** A delivery in the guest's own list. */
export interface MyDelivery extends Delivery {
  status: DeliveryStatus;
  /** Who carries it; empty while nobody does. */
  by: string;
  items: { title: string; picked: boolean }[];
}

/** The answer of POST deliveries. */
export interface Brought {
  delivery: Delivery;
  pay: { message: string };
  /** What may go wrong with it, each said by itself. */
  warnings: string[];
}

/** What a shop does when something is sold out meanwhile. */
export type Substitution = 'swap' | 'call' | 'refund';

/** Something that a business packs for its round. */
export interface PackingRow {
  id: string;
  qty: number;
  title: string;
  /** What the guest chose or wrote, such as the colour. */
  note?: string;
  /** Its order's code. */
  order: string;
  to: string;
  /** Times are town time, YYYY-MM-DD HH:MM. */
  ready_by: string;
  carrier: Carrier;
  if_out: Substitution | '';
  picked: boolean;
  packed: boolean;
  /** Its round; null when it goes by itself, at `when`. */
  round: string | null;
  when: string;
}

/** A round as the team sees it. */
export interface TeamRound {
  at: string;
  parcels: number;
  kg: number;
  packed: number;
  stops: number;
  list: {
    code: string;
    to: string;
    carrier: Carrier;
    taken: boolean;
    packed: number;
    of: number;
    cash: boolean;
    status: DeliveryStatus;
  }[];
}

/** One thing on a bill. */
export interface Thing {
  title: string;
  /** What was chosen about it, such as its colour. */
  note?: string;
  day?: string | null;
  amount: number;
  /** The business has to confirm it before it is paid. */
  asked?: boolean;
}

/** What could not be had, the sentence that says why, and the same for code. */
export type Refusal = [name: string, why: string, reason?: Reason];

/** What the last screen of a checkout says. */
export interface Done {
  /** Nothing was charged: the server only plays payments. */
  test?: boolean;
  /**
   * How the payment stands; none when none was started. "over": nobody wants its orders any more. "part": a card has
   * paid some of them, and goes on with the next.
   */
  money?: 'waiting' | 'paid' | 'part' | 'failed' | 'late' | 'over';
  /** How many of its orders were called off, as far as the screen says it. */
  off?: number;
  /** Followed at payments/<code>. */
  payment?: string;
  /** The page on which a card is being charged. */
  card?: string;
  /** How the same orders were asked for, to ask for them again. */
  again?: { path: string; body: object; codes: string[] };
  shop?: boolean;
  /** What was bought or asked for, and the sum of what is paid now. */
  things: Thing[];
  total?: number;
  /** The orders that left the cart, those to pay first, and how many of them are paid now. */
  codes: string[];
  payable: number;
  /** The only booking, when friends may pay it together. */
  share?: Order;
  bad: Refusal[];
  msg?: string;
  delivery?: Delivery;
  /** Orders that kitchens cook. */
  meals?: string[];
  /** How many orders the delivery brings. */
  deliver?: number;
  /** Where shopping is collected, with the order to show. */
  pick?: [shop: string, code: string][];
}

// ---- food from the town's kitchens ----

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
  ready_photo?: string;
  packed_photo?: string;
  /** 0 when the team has sent it back, with what the kitchen must put right. */
  check_ok: 0 | 1;
  check_note?: string;
  /** Why the kitchen could not take it. */
  why?: string;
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
}

/** What a kitchen can do. */
export interface KitchenLimits extends Pick<KitchenInfo, 'open_time' | 'last_time' | 'paused'> {
  /** Portions a day. */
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

/** What a guest says of something they booked or bought. */
export interface Review {
  user: { name: string };
  /** 1 to 5 stars. */
  rating: number;
  body: string;
  /** The media path of their own photo. */
  photo?: string | null;
  /** They had booked it. */
  verified?: boolean;
  /** What the business answered. */
  reply?: string | null;
}

/** The body of POST reviews. */
export interface NewReview {
  item_id: number;
  rating: number;
  body: string;
  photo?: string;
}

// ---- the basket that is written as one text ----

export interface BasketItem {
  /** The listing's server id. */
  id: number;
  title: string;
  /** Who sells it. */
  by: string;
  price: number;
  unit?: string;
  /** So many of the thing come as one piece; one when absent. */
  pack?: number;
}

/** One thing that somebody asked for, and who has it. */
export interface BasketLine {
  /** The words it was asked with. */
  want: string;
  /** The day that was named with it. */
  day?: string;
  qty: number;
  item: BasketItem;
  /** The same thing from other sellers. */
  others: BasketItem[];
}

/** The answer of POST basket/parse. */
export interface BasketAnswer {
  lines: (Omit<BasketLine, 'others'> & Partial<Pick<BasketLine, 'others'>>)[];
  /** What nobody sells. */
  missing?: string[];
  night?: boolean;
}

/** The answer of POST night/check. */
export interface NightAnswer {
  ok: boolean;
  why?: string;
}

export interface DeliverPlace {
  name: string;
  area: string;
}

/** What the care team put together for somebody. */
export interface CareLine {
  item_id: number;
  qty: number;
  date_for?: string;
}

/** The answer of POST care/links/<id>/session: the link signs in whom it was made for. */
export interface CareSession {
  token: string;
  lines: CareLine[];
}

// ---- parcels ----

/** What sending a parcel costs; without a fee the team quotes the freight. */
export interface ParcelQuote {
  fee: number | null;
  kg: number;
}

/** The answer of GET team/shop. */
export interface TeamShop {
  /** Old things that wait for a check. */
  antiques: { id: number; title: string; photos: string[]; price: number; provider: { name: string } }[];
  shipping: (Pick<Order, 'code' | 'status' | 'ship_fee' | 'carrier' | 'tracking'> & {
    item: { title: string };
    ship_to: { name: string; country: string; kg?: number };
  })[];
}

// ---- runners ----

/** What one errand costs, whole shillings. */
export interface ErrandPrice {
  price: number;
}

/** Something that a runner collects from a restaurant or shop, which the guest pays there. */
export interface Errand {
  id: number;
  code: string;
  place: string;
  /** YYYY-MM-DD HH:MM in town time. */
  pickup_at: string;
  /** The name under which it was ordered there. */
  name_on: string;
  /** Where to bring it. */
  drop: string;
  status: 'awaiting_payment' | 'booked' | 'assigned' | 'picked' | 'delivered';
  runner: string | null;
}

/** What a runner has to carry; `me` is none for somebody who is not in the team. */
export interface RunnerJobs {
  /** Why they cannot work now; empty when they can. */
  me: { now: string } | null;
  orders: FoodOrder[];
  errands: Errand[];
}

/** A runner who saves for college. Amounts are whole shillings. */
export interface RunnerProfile {
  id: number;
  name: string;
  village: string;
  photo: string;
  course: string;
  college: string;
  goal: string;
  fee_paid: number;
  fee_total: number;
  left: number;
}

// ---- fish ----

/** What a boat has caught, or expects to. */
export interface Catch {
  id: number;
  /** The listing that stands for it. */
  item_id: number;
  species: string;
  by: { name: string };
  photo: string;
  landing: string;
  /** When it is landed: YYYY-MM-DD HH:MM in town time. */
  ready_at: string;
  price_kg: number;
  /** Kilos that are still free; null when nobody counts them. */
  left_kg: number | null;
  /** Which boat brought it, and how fresh it is: of what lies in the cold room. */
  boat?: string;
  grade?: Grade;
  mine: boolean;
}

/** "A" was landed today. */
export type Grade = 'A' | 'B';

/** A booking that friends pay together; the first share is that of the guest who booked. */
export interface Split {
  shares: SplitShare[];
  /** Town time, YYYY-MM-DD HH:MM: whoever has paid by then gets it back when somebody has not. */
  until: string;
}

export interface SplitShare {
  name: string;
  /** Whole shillings. */
  share: number;
  /** The address that opens this share for anybody, and the text that names it. */
  link: string;
  token: string;
  paid?: boolean;
}

/** What whoever has its link sees of a share. */
export interface ShareView {
  what: string;
  date_for: string;
  name: string;
  share: number;
  people: { name: string; paid: boolean }[];
  /** "back": it was paid and the money went back; "closed": nobody has to pay it any more. */
  status: 'open' | 'paid' | 'back' | 'closed';
  until: string;
}

/** Somebody of a business who can be thanked by name. */
export interface CrewMember {
  id: number;
  name: string;
  role: string;
}

/** What a business asks a guest to pay in their chat. */
export interface PayRequest {
  /** "PR" and upper-case letters or digits. */
  id: string;
  title: string;
  amount: number;
  status: 'open' | 'paid' | 'cancelled';
  /** The viewer is the one who is asked. */
  mine: boolean;
}
