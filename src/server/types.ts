import type { ProviderSummary, ServerItem } from '../places/types';
import type { EventNeed } from '../plan/types';

/** Who a signed-in person is; the field-agent and super flags stand beside it. */
export type UserRole = 'client' | 'provider' | 'agent' | 'admin';

export interface User {
  id: number;
  name: string;
  /** International digits without a plus. */
  phone: string;
  email: string;
  /** A media path, empty for none. */
  avatar: string;
  bio: string;
  role: UserRole;
  super: boolean;
  /** Registered at the office for hire; the account's own record tells it. */
  worker?: boolean;
}

/** What somebody does in a business that is not theirs. */
export type StaffRole = 'cashier' | 'manager' | 'captain' | 'front desk' | 'kitchen';

/** What there is to do in a business: its money and its staff, its page and listings, bookings and chats, the till and its stock. */
export type ShopWork = 'own' | 'run' | 'bookings' | 'till';

/** A business of the signed-in person, or one that they work for. */
export interface OwnShop extends ProviderSummary {
  /** "live", "pending" while it waits for the team, … */
  status: string;
  /** What its owner said it offers when it was opened: "transport", "shop", … */
  category?: string;
  logo?: string;
  /** What a member of its staff may do; absent for its owner, who may do everything. */
  reach?: ShopWork[];
}

/** The answer of GET me. */
export interface Me {
  user: User;
  provider: OwnShop | null;
  shops: OwnShop[];
  following: string[];
  /** A field agent signs up businesses for the operator and counts as team. */
  agent: boolean;
  /** A registered guide records the stops of audio walks. */
  guide?: boolean;
  /** The team's second sign-in check is due. */
  two_step: boolean;
  /** Businesses that ask whether they work there. */
  asked?: WorkAsked[];
}

export interface WorkAsked {
  id: number;
  business: string;
}

/** What does not work in the whole town now, each until when the team has said. */
export interface Standstill {
  /** All boats stay in. */
  boats?: number;
  /** Nobody can pay with it. */
  mpesa?: number;
}

/** The answer of GET health: the server's public settings. */
export interface Health {
  /** Its assistant answers, and translates. */
  yavo?: boolean;
  /** It translates also while that is off. */
  translates?: boolean;
  social?: { google?: boolean; facebook?: boolean };
  /** False: do not offer sign-in with a texted code. */
  sms?: boolean;
  ai?: { whatsapp?: boolean };
  /** Modules that are switched off hold false. */
  mods?: Record<string, boolean>;
  /** Areas where the service opens first. */
  pilot?: string[];
  card?: boolean;
  /** As dotted numbers: 3.48.6. */
  version?: string;
  ussd?: string;
  standstill?: Standstill;
}

/** What every sign-in road answers. */
export interface SignIn {
  token: string;
  user: User;
  created?: boolean;
}

/** The answer of POST like. */
export interface Liked {
  likes: number;
}

/** The answer of GET catalogue/changes: what happened since a mark. */
export interface CatalogueChanges {
  /** Changed and new listings. */
  items: ServerItem[];
  /** Ids of listings that are gone. */
  gone: number[];
  /** Ids of all listings that there are, for a phone that doesn't know all of them, and where “gone” cannot reach back so far. */
  live_ids?: number[];
  /** The new mark. */
  at: string;
  /** The changes did not fit into this answer. */
  more?: boolean;
  /** Ids of the listings that did not fit. */
  later?: number[];
  standstill?: Standstill;
}

/** An event of the town. */
export interface EventRecord {
  id: number;
  title: string;
  kind: string;
  /** First day, YYYY-MM-DD. */
  starts: string;
  /** Last day, empty for a one-day event. */
  ends?: string;
  /** In words: "From 16:00". */
  time?: string;
  venue?: string;
  /** Whole shillings, 0 for free. */
  price: number;
  body?: string;
  link?: string;
  photo?: string;
  lat?: number | null;
  lng?: number | null;
  tickets?: EventPass[];
  /** What going there takes: a boat, a guide, a photographer. */
  needs?: EventNeed[];
  /** It comes again every year on the same days. */
  annual?: boolean;
  /** For the team, which changes it. */
  mark?: string;
}

/** What became of a request: the answer of DELETE sent/<key>. */
export interface Became {
  done: boolean;
  /** What was answered. */
  answer?: unknown;
}

/** One kind of festival pass. */
export interface EventPass {
  name: string;
  sub?: string;
  prices: [label: string, shillings: number, note?: string][];
  /** What belongs to it, and what doesn't. */
  has: string[];
  not?: string[];
}

/** What people wanted: the answer of GET admin/wanted. */
export interface Wanted {
  /** By kind, the most frequent first. */
  counts: Record<string, { val: string; n: number }[]>;
  advice: { text: string }[];
  note: string;
}

/** Something that the team had checked and its owner has changed: guests read the old until the team has looked again. */
export interface CheckedChange {
  was: string;
  now: string;
  /** Both are paths of pictures. */
  picture?: boolean;
}

/** Whom to call in need. */
export interface EmergencyNumber {
  name: string;
  /** As people read it aloud, with blanks. */
  phone: string;
}
