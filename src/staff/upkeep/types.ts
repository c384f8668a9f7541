import type { Clip } from '../../places/types';

/** What people do in the app over some days: the answer of GET admin/funnel. */
export interface Funnel {
  open: number;
  view_item: number;
  view_biz: number;
  book_start: number;
  orders: number;
  paid: number;
  new_users: number;
  signin_done: number;
  map_card: number;
  reel: number;
  search: number;
  contact: number;
  cart_add: number;
  share: number;
}

/** How whole the pages of the businesses are, the most complete first: the answer of GET admin/health-profiles. */
export interface ProfilesHealth {
  total: number;
  claimed: number;
  complete: number;
  /** Nobody runs them yet, but they can be called or written to. */
  reachable: number;
  rows: ProfileHealth[];
}

export interface ProfileHealth {
  slug: string;
  name: string;
  score: number;
  /** The highest score. */
  of: number;
  claimed: boolean;
  reach: boolean;
}

/** The answer of GET team/wipe. */
export interface TownSize {
  version: string;
  businesses: number;
  listings: number;
  bookings: number;
  trash: number;
}

/** What is in the town to show it, and is not real. */
export interface Samples {
  businesses: number;
  listings?: number;
  people: number;
  sails?: number;
  packages?: number;
  airlines?: number;
  /** What is real to the town and still calls itself a sample. */
  left?: string[];
}

/** What was added or taken away: the answer of POST team/samples. */
export type SamplesChanged = Partial<
  Record<'listings' | 'people' | 'businesses_removed' | 'people_removed', number>
>;

/** The answer of GET team/progress. */
export interface RealData {
  total: { businesses: number; claimed: number; listings: number; with_photos: number; drafts: number };
}

/** Listings whose details contradict each other or are missing: the answer of GET admin/datacheck. */
export interface DataCheck {
  count: number;
  items: { title: string; business: string; cat: string; area: string; why: string[] }[];
}

/** Where something is put right. */
export type FixPlace = 'problems' | 'vendors' | 'items' | 'vetting' | 'ads' | 'rounds' | 'words' | 'settings';

/** Something that the agent would do next. */
export interface AdvicePoint {
  title: string;
  why: string;
  where: string;
}

export interface SiteAdvice {
  /** Town time, as 2027-01-31T08:30:00. */
  at: string;
  by: string;
  summary: string;
  fix: AdvicePoint[];
  ideas: AdvicePoint[];
}

/** The daily check of the town's data: the answer of GET team/site-check. */
export interface SiteCheck {
  at: string;
  /** The agent can be asked. */
  ai: boolean;
  agent?: SiteAdvice;
  checks: {
    level: string;
    title: string;
    n: number;
    why: string;
    list: string[];
    where: string;
  }[];
}

/** Who may edit what, and what can be uploaded: the answer of GET admin/levels. */
export interface Levels {
  /** Whose pages agents may edit. */
  agent_edit: 'unclaimed' | 'all' | 'none';
  upload_photo_mb: number;
  upload_photo_px: number;
  upload_gallery_max: number;
  upload_video_on: 0 | 1;
  upload_video_mb: number;
  upload_video_max: number;
  reviews_booked_only: 0 | 1;
}

export interface LevelsPage extends Levels {
  mark?: string;
  server_max_mb?: number;
  staff: { name: string; role: string; super: boolean }[];
}

export interface DraftProfile {
  slug: string;
  name: string;
  kind: string;
  status: string;
  bio: string;
}

export type VisitOutcome =
  | 'called'
  | 'visit'
  | 'no_answer'
  | 'call_back'
  | 'claimed'
  | 'needs_photos'
  | 'not_interested'
  | 'wrong_number';

/** A business that a field agent visits or calls. */
export interface VendorToVisit {
  id: number;
  name: string;
  kind: string;
  category: string;
  area: string;
  claimed: 0 | 1;
  /** International digits. */
  phone: string;
  /** What came of it last and when, as "called|2027-01-31 08:30"; absent before the first time. */
  last_call?: string;
}

/** A photo or film that waits on this phone for its business. */
export interface TrayItem extends Clip {
  kind: 'image' | 'video';
}
