import type { ClosedDays, Payout } from '../../src/business/types';
import type { DhowBuild, Essentials } from '../../src/conditions/guides/types';
import type { TreasureHunt } from '../../src/conditions/hunts/types';
import type { GuestProgress } from '../../src/conditions/today/types';
import type { TileWords } from '../../src/explore/home/tile-words';
import type { ProducerGroup } from '../../src/explore/types';
import type {
  CareLine,
  KitchenLimits,
  Order,
  SeatPlan,
  Substitution,
  WorkPhone,
} from '../../src/market/types';
import type { Passkey } from '../../src/me/types';
import type { Provider, ServerItem } from '../../src/places/types';
import type { EventRecord, Health, User } from '../../src/server/types';
import type { AlertTopic } from '../../src/staff/types';
import type { AvatarLook } from '../../src/town/living/types';
import type { BuildingLook } from '../../src/town/types';
import type { ListingStatus, Seasons } from '../../src/wizard/types';
import type { Sailor } from '../boats/captains/sailors';
import type { KeptBoat } from '../boats/fleet';
import type { KeptSailSeat } from '../boats/sails/sail-seats';
import type { KeptSail } from '../boats/sails/sails';
import type { KeptPass } from '../boats/taxi/pass';
import type { BoatMoney } from '../boats/taxi/pass-routes';
import type { KeptRide } from '../boats/taxi/rides';
import type { KeptSeat, StandingSeat } from '../boats/taxi/runs';
import type { KeptPost, KeptReply } from '../community/posts';
import type { Culture } from '../conditions/culture/kept';
import type { KeptTownStory } from '../conditions/guides/stories';
import type { KeptDayTrip } from '../conditions/heritage/day-trips';
import type { KeptEntry } from '../conditions/history/history';
import type { KeptRecording } from '../conditions/walks/walks';
import type { KeptSaid } from '../discover/comments/said';
import type { KeptCallOut } from '../hire/call-outs';
import type { KeptHire, KeptService, KeptWorker } from '../hire/records';
import type { KeptWorkPage } from '../hire/work-pages';
import type { KeptWish } from '../market/basket/wishes';
import type { KeptDelivery } from '../market/delivery/under-way';
import type { KeptErrand } from '../market/errands/errands';
import type { Gift, KeptRunner } from '../market/errands/runners';
import type { KeptPackageAsk } from '../market/extras/package-asks';
import type { KeptCatch } from '../market/fish/catches';
import type { KeptStaff } from '../market/food/staff';
import type { FoodWork, KeptAsk, KeptMessage } from '../market/food/work';
import type { KeptList } from '../market/gifts/lists';
import type { KeptVoucher } from '../market/gifts/vouchers';
import type { Offers } from '../market/offers/deals';
import type { KeptPayment } from '../market/paying/payments';
import type { Playing } from '../market/paying/playing';
import type { KeptPrompt } from '../market/paying/prompts';
import type { Goods } from '../market/shop/goods';
import type { KeptSplit } from '../market/split/splits';
import type { KeptTip } from '../market/tips/tips';
import type { SharedTrip } from '../market/trips/shared-trips';
import type { PersonNote } from '../me/notes/notes';
import type { KeptMark } from '../places/marks/marks';
import type { TeamCalendar } from '../plan/calendar/calendar-entries';
import type { KeptGroupTrip } from '../plan/group-trips/group-trips';
import type { KeptPlaces } from '../plan/group-trips/places';
import type { KeptInterest } from '../plan/interests/interests';
import type { KeptPackageRequest } from '../plan/packages/packages';
import type { KeptPartnerTrip } from '../plan/shared-trips/partner-trips';
import type { KeptVisits } from '../plan/trip/visit';
import type { KeptPlan } from '../plan/trip-plan/plans';
import type { Desks } from '../server/settings';
import type { KeptActor } from '../town/living/actors';
import type { Friendship } from '../town/living/friends';
import type { KeptParcel } from '../town/parcels/land';

export interface Person extends User {
  /** Signs up businesses for the operator and counts as team. */
  agent: boolean;
  /** Records the stops of audio walks. */
  guide?: boolean;
  /** Salt and hash; a person who signs in by code has none. */
  password?: string;
  /** Slugs of the businesses that the person follows. */
  following: string[];
  /** Listings they want to hear about, and the businesses on their list. */
  watching?: number[];
  vendors?: string[];
  /** The one of their businesses that they work on now. */
  shop?: number;
  /** The currency that they see beside the shillings. */
  currency?: string;
  /** News that they get by SMS. */
  alerts?: AlertTopic[];
  /** The language that they chose. */
  lang?: string;
  /** Where notices for their phone go. */
  push_token?: string;
  passkeys?: KeptPasskey[];
  /** How they look on the map, and the code by which friends find them. */
  look?: AvatarLook;
  friend_code?: string;
}

export interface KeptPasskey extends Passkey {
  /** The phone's own name for it, and its public key on the curve P-256: all URL-safe Base64. */
  credential: string;
  x: string;
  y: string;
}

export interface Session {
  /** Hash of the sign-in token. */
  token: string;
  person: number;
  /** The team's second check has been passed. */
  checked?: boolean;
}

/** A code that was sent, until it is used or runs out. */
export interface SentCode {
  code: string;
  until: number;
  wrong: number;
}

export interface Business extends Omit<Provider, 'rating' | 'reviews'> {
  whatsapp: string;
  status: 'live' | 'pending' | 'suspended';
  /** Who runs it: ids of people. */
  owners: number[];
  /** The code with which its owner takes it over. */
  claim?: string;
  /** What the team noted about its owners. */
  run_by?: { women: boolean; youth: boolean };
  /** It is a group of people who sell together. */
  group?: Pick<ProducerGroup, 'group' | 'members' | 'note'>;
  /** False: no summary of its week by SMS. */
  weekly?: boolean;
  // What only its owner and the team see and change.
  email?: string;
  socials?: Record<string, string>;
  languages?: string[];
  amenities?: string[];
  closed?: ClosedDays[];
  payout?: Payout;
  /** Shillings that it has got so far. */
  paid_out?: number;
  /** What the team wrote about its page. */
  check?: { state: string; note: string };
  /** The town may feature its films. */
  share_reels?: boolean;
  /** Its owner has opened the bookings in the studio, and answers them from then on. */
  bookings_opened?: true;
  /** It cooks for the town, within these limits. */
  kitchen?: KitchenLimits;
}

/** A listing as it is kept; its business and its rating are looked up when it is sent. */
export interface Listing extends Omit<ServerItem, 'provider' | 'rating' | 'reviews'> {
  business: number;
  status: ListingStatus;
  /** When it last changed. */
  changed: number;
  more?: Details;
}

/** What only the page of a listing tells, and how much of it there is. */
export interface Details {
  /** Pieces in the shop; absent when nobody counts them. */
  stock?: number;
  /** Boats: the plan of the seats, and how high the sea must stand to leave, metres above its middle. */
  seats?: SeatPlan;
  tide_from?: number;
  /** The pieces are those of this one day: a pot is full again tomorrow. */
  stock_day?: string;
  /** Houses, seats or hours that a day has: 0 for no limit, absent for what is usual in its category. */
  per_day?: number;
  /** Strangers share it: with so many people it goes ahead. */
  shared_from?: number;
  /** Weekdays on which it rests, 0 for Sunday. */
  rests?: number[];
  /** Start times, HH:MM. */
  times?: string[];
  /** The same as their owner typed them. */
  times_typed?: string;
  variants?: Variant[];
  gift_wrap_kes?: number;
  goods?: Goods;
  returns?: string;
  attrs?: Record<string, unknown>;
  /** What makes it easy to reach and use. */
  access?: string[];
  /** It is drawn whatever photos it has, as this kind of thing; empty for what its name says. */
  drawn?: string;
  /** The months that its owner calls the best. */
  best?: string;
  /** Feed tags that its words don't give away. */
  tags?: string[];
  /** Prices through the year, and until when its offer holds. */
  seasons?: Seasons;
  offer_until?: string;
  /** How far its owner came in the wizard. */
  draft_step?: number;
  /** The team has approved it, so its owner may hide and show it; or refused it. */
  approved?: boolean;
  /** The key of the page that shows it before it is live, and until when. */
  preview?: { key: string; until: number };
  /** The calendar of another site, and the periods that are taken there: first day and the day after the last. */
  outside?: {
    url: string;
    busy: [from: string, to: string][];
    checked?: string;
    error?: string;
    read?: number;
  };
}

export interface Variant {
  id: number;
  name: string;
  price_delta?: number;
  stock?: number;
}

/** A booking or purchase, as it is kept. */
export interface KeptOrder extends Order {
  /** Who made it; 0 for one that came by telephone. */
  person: number;
  business: number;
  made: number;
  /** Until when it keeps its place unpaid. */
  held: number;
  /** The mobile-money number that was given with it. */
  phone: string;
  note: string;
  variant?: number;
  /** Points that paid a part of it. */
  points?: number;
  /** When the business answers by itself. */
  answers?: number;
  meeter?: { name: string; photo: string; sign: string };
  /** Who wants it, when they have no account. */
  guest?: string;
  /** Made to the guest's own wishes, and whether a part of it is paid. */
  custom?: string;
  deposit?: boolean;
  /** What the parcel weighs. */
  kg?: number;
  ship_zone?: number;
  /** Reserved fish: when it is landed, and can be paid. */
  lands?: number;
  /** A kitchen cooks it. */
  food?: FoodWork;
}

/** A phone of the team; `holder` is the member who has it. */
export type KeptPhone = Omit<WorkPhone, 'staff'> & { holder?: number; abstract_photo?: string };

/** The first answer to a write, for when the same write arrives again. */
export interface KeptAnswer {
  /** Hash of what was asked. */
  asked: string;
  status: number;
  body: unknown;
  at: number;
}

/** Points earned or spent. */
export interface PointsEntry {
  person: number;
  delta: number;
  reason: string;
  ref: string;
  /** YYYY-MM-DD HH:MM */
  created_at: string;
}

/** What a person told the team. */
export interface Note {
  from: number | null;
  at: number;
  [field: string]: unknown;
}

/** A plan that the care team made for a caller. */
export interface KeptCareLink {
  /** 24 hexadecimal digits. */
  id: string;
  person: number;
  lines: CareLine[];
  at: number;
  used?: boolean;
}

/** Everything that a town's server knows, as plain records: this is what its file holds. */
export interface Town {
  health: Health;
  people: Person[];
  sessions: Session[];
  /** Whether team members pass a second check when they sign in. */
  two_step?: boolean;
  /** By email address or phone number, with what the code is for before it. */
  codes: Record<string, SentCode>;
  businesses: Business[];
  items: Listing[];
  orders: KeptOrder[];
  payments: KeptPayment[];
  /** Bookings that friends pay together. */
  splits?: KeptSplit[];
  tips?: KeptTip[];
  /** How payments and businesses behave in this town, where it differs from the usual. */
  playing: Partial<Playing>;
  points: PointsEntry[];
  /** Deals, packages and rules of the businesses. */
  offers?: Offers;
  /** Presents, and lists of places that people pass on. */
  vouchers?: KeptVoucher[];
  lists?: KeptList[];
  /** Who wants to hear when a day has a place again. */
  waiting: { person: number; item: number; day: string }[];
  trips: SharedTrip[];
  boats: KeptBoat[];
  sailors: Sailor[];
  /** Absent until somebody asks for a boat, pays for one or is told something. */
  rides?: KeptRide[];
  prompts?: KeptPrompt[];
  passes?: KeptPass[];
  seats?: KeptSeat[];
  standing?: StandingSeat[];
  /** Boats with fixed times that have left, by their number and day. */
  departed?: Record<string, 'onboard' | 'completed'>;
  /** What was paid to boats by their number. */
  boat_money?: BoatMoney[];
  /** The food and runner team, its phones, and what is said and suggested on food orders. */
  food_staff?: KeptStaff[];
  work_phones?: KeptPhone[];
  food_asks?: KeptAsk[];
  food_msgs?: KeptMessage[];
  /** Links that sign a caller in and fill their cart. */
  care_links?: KeptCareLink[];
  wishes?: KeptWish[];
  package_asks?: KeptPackageAsk[];
  /** What guests ask of ready-made plans; the sample ones are there once the team has added them. */
  package_requests?: KeptPackageRequest[];
  sample_packages?: boolean;
  /** Tags that guests have given to listings. */
  marks?: KeptMark[];
  /** Trips that strangers take together, and the places on them that are paid. */
  group_trips?: KeptGroupTrip[];
  partner_trips?: KeptPartnerTrip[];
  places?: KeptPlaces[];
  notes?: PersonNote[];
  /** What is being brought, and what guests want done when something is sold out meanwhile, by person. */
  deliveries?: KeptDelivery[];
  substitutes?: Record<number, Substitution>;
  errands?: KeptErrand[];
  /** Runners who save for college, and what people gave them. */
  runners?: KeptRunner[];
  gifts?: Gift[];
  catches?: KeptCatch[];
  /** Local people for hire, what they do, and what guests asked of them. */
  hire_services?: KeptService[];
  hire_workers?: KeptWorker[];
  hires?: KeptHire[];
  work_pages?: KeptWorkPage[];
  callouts?: KeptCallOut[];
  /** The last day whose boats are known. */
  fished?: string;
  /** What is sold without standing in any list: catches, and a runner's errand. */
  unlisted?: Listing[];
  /** The heritage sites that people plan to see, by person, and the days among them that they asked for. */
  site_plans?: Record<number, string[]>;
  day_trips?: KeptDayTrip[];
  /** What each person has seen, tasted and solved. */
  trails?: Record<number, GuestProgress>;
  /** What visitors should know, once the team has written it anew. */
  essentials?: Essentials['sections'];
  /** What people told of the town's doors and dhows, the newest first. */
  town_stories?: KeptTownStory[];
  /** Boats that the team added to those of the yards. */
  builds?: DhowBuild[];
  /** The boat that somebody picked to win, by "race:person". */
  race_picks?: Record<string, string>;
  /** Doors, sounds, recipes and donkeys; absent until somebody looks. */
  culture?: Culture;
  /** The history book, once the team has changed it. */
  history?: KeptEntry[];
  /** Absent until somebody looks for them. */
  hunts?: TreasureHunt[];
  /** What businesses and the team have put on everybody's map; absent until somebody looks. */
  actors?: KeptActor[];
  /** What guides recorded for the audio walks. */
  walk_audio?: KeptRecording[];
  /** What the team has changed in the town calendar. */
  calendar?: TeamCalendar;
  /** Trip plans that were stored. */
  plans?: KeptPlan[];
  sails?: KeptSail[];
  sail_seats?: KeptSailSeat[];
  /** The last day that has its sails; further days get theirs when they come near. */
  sails_until?: string;
  /** The team has taken the sample sails away. */
  no_sample_sails?: boolean;
  /** Visits as their guests plan them, and who would go along on far voyages. */
  visits?: KeptVisits;
  /** Who asked whom to be seen on the map, and who said yes. */
  friendships?: Friendship[];
  interests?: KeptInterest[];
  /** What the team wrote about buildings and lanes, by their ids. */
  looks: Record<string, BuildingLook>;
  desks: Desks;
  /** "live", "staging", or "local" for the town on one's own machine. */
  env: string;
  /** What guests asked about listings. */
  questions: Note[];
  events: EventRecord[];
  /** Land for sale; absent until somebody looks. */
  parcels?: KeptParcel[];
  /** Who likes a thing, by its social key ("item:12"). */
  likes: Record<string, number[]>;
  /** What people say about things; absent until somebody asks. */
  said?: KeptSaid[];
  /** The members' page, the oldest first; absent until somebody opens it. */
  posts?: KeptPost[];
  replies?: KeptReply[];
  /** What photos show, by their paths. */
  captions?: Record<string, string>;
  /** For tests: the calendars of other sites, by their addresses, in place of fetching them. */
  calendars?: Record<string, string>;
  /** Who uploaded a file, by its path. */
  uploads: Record<string, number>;
  /** Translations that the team added, by language and English text. */
  words: Record<string, Record<string, string>>;
  /** The team's words for the quick tiles. */
  tiles: TileWords;
  /** How often something happened: "view item:12", "open search", … */
  counts: Record<string, number>;
  feedback: Note[];
  reports: Note[];
  errors: Note[];
  /** By person and idempotency key. */
  answers: Record<string, KeptAnswer>;
  lastId: number;
  /** Stands at the end of every refusal; a hostile town shows with it that texts are escaped. */
  refusalEnd: string;
}

export const nextId = (town: Town): number => ++town.lastId;

export function count(town: Town, what: string): void {
  town.counts[what] = (town.counts[what] ?? 0) + 1;
}

/** Adds to a list that keeps only its newest entries. */
export function keepNote(list: Note[], note: Note): void {
  list.push(note);
  if (list.length > 500) list.shift();
}
