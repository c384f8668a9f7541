import type { TookPlace } from '../places/orders/took-place';
import type { CheckedChange } from '../server/types';

/** Local people whom the town's office has met in person, and what guests ask of them. */

export interface HireRate {
  id: number;
  task: string;
  /** "a day", "an hour". */
  unit: string;
  /** Whole shillings. */
  price: number;
  note?: string;
}

/** One kind of help, with the office's rate card; the first rate is the "from" price. */
export interface HireService {
  /** "babysitter": also the service word of requests and links. */
  id: string;
  emoji: string;
  name: string;
  /** How many people are registered for it. */
  people: number;
  rates: HireRate[];
}

/** The answer of GET hire/services. */
export interface HireServices {
  services: HireService[];
  /** The office's WhatsApp number as international digits; empty for none. */
  hq: { phone: string };
}

export type HireCheck =
  'id' | 'photo' | 'references' | 'good_conduct' | 'first_aid' | 'licence' | 'certificate' | 'portfolio';

export interface Stars {
  avg: number;
  n: number;
}

/** Somebody who is registered at the office. */
export interface HireWorker {
  id: number;
  name: string;
  photo: string | null;
  /** What they mainly do, and what else. */
  service: string;
  also: string[];
  /** The office's registration number, such as QZ-0001. */
  hq_no: string;
  /** Their public work page. */
  person_id: number | null;
  bio: string;
  years: number | null;
  languages: string;
  area: string;
  /** Jobs done through the app. */
  jobs: number;
  checks: HireCheck[];
  available_now: boolean;
  stars: Stars | null;
  women_only: boolean;
  /** Made up, for the team's eyes. */
  demo: boolean;
}

/** A person as the office sees them; only live people are offered. */
export interface OfficeWorker extends HireWorker {
  /** International digits. */
  phone: string;
  whatsapp: string;
  /** "draft" is not sent yet, "waiting" is to be checked. */
  status: 'draft' | 'waiting' | 'live' | 'paused' | 'removed';
  /** What they have changed since the team looked at them. */
  changes?: CheckedChange[];
  mark?: string;
}

export interface WorkerMedia {
  gallery: string[];
  videos: string[];
}

export type HireStatus = 'new' | 'matched' | 'confirmed' | 'done' | 'cancelled';

/** What a provider answered: a price and when they can come. */
export interface HireReply {
  kes: number;
  time: string;
  note: string;
  by: string;
}

/** What everybody may know of a request who sees it at all. */
interface HireRequest {
  code: string;
  service_name: string;
  /** The job on the rate card that was chosen. */
  task?: string;
  days: number;
  place: string;
  /** What both sides say of whether it took place. */
  took?: TookPlace;
}

/** A request as its guest sees it. */
export interface MyHireRequest extends HireRequest {
  date: string;
  status: HireStatus;
  /** The server's words for the status. */
  state: string;
  /** Who answered or was chosen. */
  who: string | null;
  reply: HireReply | null;
  /** The answer can be booked. */
  can_book: boolean;
  hq_note: string;
  /** Once the numbers are shared. */
  phone?: string;
  whatsapp?: string;
  /** Stars were given. */
  reviewed?: boolean;
  /** Nobody came: they can still give stars. */
  let_down?: true;
  /** The house to which they were to come is off. */
  asks_where?: true;
}

/** A request as those see it who may answer it. */
export interface HireAsk extends HireRequest {
  date: string;
  hours: string;
  people: number | null;
  note: string;
  /** The guest's name: for staff, and once it is settled. */
  who?: string;
  /** How to reach the guest, once it is settled. */
  client_phone?: string;
  /** The server's estimate. */
  est: number | null;
  reply: Pick<HireReply, 'kes' | 'time'> | null;
  /** Its day is over. */
  over?: true;
}

/** The answer of GET hire/asks. */
export interface HireAsks {
  asks: HireAsk[];
  /** The viewer answers for the team and sees every request. */
  team: boolean;
}

/** A request as the office sees it. */
export interface OfficeHireRequest extends HireRequest {
  emoji: string;
  service: string;
  status: HireStatus;
  date_from: string;
  hours: string;
  people: number | null;
  note: string;
  client: { name: string; phone: string };
  rate: Omit<HireRate, 'id'> | null;
  est_kes: number | null;
  worker: { id: number; name: string; phone: string; whatsapp: string } | null;
}
