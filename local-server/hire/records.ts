import type {
  HireReply,
  HireService,
  HireStatus,
  HireWorker,
  OfficeWorker,
  Stars,
} from '../../src/hire/types';
import { type Behind, isSame } from '../accounts/one-person';
import { type Ask, refuse } from '../asking/ask';
import { marked, stillAs } from '../asking/mark';
import { isDoubted } from '../concerned/took-place/words';
import { changesOf, type Wanted } from '../server/checked-anew';
import type { Person, Town } from '../store/town';

declare module '../store/town' {
  interface Town {
    /** Local people for hire, what they do, and what guests asked of them. */
    hire_services?: KeptService[];
    hire_workers?: KeptWorker[];
    hires?: KeptHire[];
  }
}

/** Local people who can be hired, what they do at which rates, and what guests asked of them. */

/** A kind of help; who is registered for it is counted when it is sent. */
export type KeptService = Omit<HireService, 'people'>;

export interface HireReview {
  stars: number;
  by: string;
  /** YYYY-MM-DD */
  at: string;
  text: string;
  /** The code of the hire that it is about. */
  hire?: string;
}

export interface KeptWorker extends Omit<OfficeWorker, 'stars'> {
  /** The account with which they answer requests. */
  account?: number;
  /** They have looked at their requests. */
  opened?: true;
  /** What they have changed since the team looked at them. */
  wanted?: Wanted<Pick<OfficeWorker, 'name' | 'photo'>>;
  /** When they sent their own profile to the office. */
  sent?: number;
  reviews: HireReview[];
  gallery: string[];
  videos: string[];
}

export interface KeptHire {
  code: string;
  /** The guest. */
  person: number;
  service: string;
  /** The person asked for or chosen; none while the office looks for one. */
  worker: number | null;
  rate: number | null;
  /** For what its price is: "a night". */
  paid?: string;
  date_from: string;
  days: number;
  hours: string;
  people: number | null;
  place: string;
  note: string;
  /** The guest's, in international digits. */
  phone: string;
  est_kes: number | null;
  status: HireStatus;
  reply: HireReply | null;
  hq_note: string;
  /** Why it ended, in the guest's words. */
  ended?: 'taken back' | 'declined' | 'refused' | 'cancelled' | 'in vain';
  reviewed?: boolean;
  made: number;
  /** Somebody has answered or changed it: from then on it waits for people. */
  by_hand?: true;
  /** When the practice town's people do the next thing with it by themselves. */
  due?: number;
}

export const servicesOf = (town: Town): KeptService[] => town.hire_services ?? [];
export const workersOf = (town: Town): KeptWorker[] => town.hire_workers ?? [];
export const hiresOf = (town: Town): KeptHire[] => town.hires ?? [];

export const serviceWith = (town: Town, id: string): KeptService | undefined =>
  servicesOf(town).find(service => service.id === id);

export const workerWith = (town: Town, id: number | null): KeptWorker | undefined =>
  workersOf(town).find(worker => worker.id === id);

export const hireWith = (town: Town, code = ''): KeptHire =>
  hiresOf(town).find(hire => hire.code === code) ?? refuse(404, 'There is no such request');

export const does = ({ service, also }: HireWorker | KeptWorker, wanted: string): boolean =>
  service === wanted || also.includes(wanted);

/** Guests are offered live people who may work in their trade; the samples among them are for staff alone. */
export const isOffered = ({ status, demo, service }: KeptWorker, staff: boolean): boolean =>
  status === 'live' && service !== '' && (staff || !demo);

/** What guests have said of somebody. Where one side says that it did not take place, nothing of it counts until that is settled. */
export const reviewsOf = (town: Town, { reviews }: KeptWorker): HireReview[] =>
  reviews.filter(({ hire }) => !(hire && isDoubted(town, 'hire', hire)));

const jobsOf = (town: Town, { id, jobs }: KeptWorker): number =>
  jobs -
  hiresOf(town).filter(
    ({ worker, status, code }) => worker === id && status === 'done' && isDoubted(town, 'hire', code),
  ).length;

export const starsOf = (town: Town, worker: KeptWorker): Stars | null => {
  const reviews = reviewsOf(town, worker);
  if (!reviews.length) return null;
  const sum = reviews.reduce((all, { stars }) => all + stars, 0);
  return { avg: Math.round((10 * sum) / reviews.length) / 10, n: reviews.length };
};

/** A person as guests see them: without phone numbers. */
export function workerOut(town: Town, worker: KeptWorker): HireWorker {
  const { account, opened, reviews, gallery, videos, phone, whatsapp, status, wanted, ...open } = worker;
  return { ...open, jobs: jobsOf(town, worker), stars: starsOf(town, worker) };
}

/** A person as the office sees them. */
const ofWorker = (town: Town, worker: KeptWorker): OfficeWorker => {
  const { phone, whatsapp, status } = worker;
  return { ...workerOut(town, worker), phone, whatsapp, status, changes: changesOf(worker) };
};

/** What somebody of the office can change. */
function written(one: OfficeWorker): unknown[] {
  const { name, service, hq_no, phone, whatsapp, area, languages, bio, also, checks, years, photo } = one;
  return [
    name,
    service,
    hq_no,
    phone,
    whatsapp,
    area,
    languages,
    bio,
    also,
    checks,
    years,
    photo,
    one.status,
    one.changes,
  ];
}

export function officeWorker(town: Town, worker: KeptWorker): OfficeWorker {
  const shown = ofWorker(town, worker);
  return marked(shown, written(shown));
}

/** Ends a change to somebody whom a colleague has changed since. */
export function workerStill({ town, body }: Ask, worker: KeptWorker): void {
  const shown = ofWorker(town, worker);
  stillAs(body, shown, written(shown));
}

export const behindWorker = ({ account, phone, whatsapp }: KeptWorker): Behind => ({
  people: [account],
  phones: [phone, whatsapp],
});

/** Nobody hires themselves, also not with a second account on the same number: stars and jobs come from others. */
export const isOwnHire = (
  town: Town,
  { person, phone }: Pick<KeptHire, 'person' | 'phone'>,
  worker: KeptWorker,
): boolean => isSame(town, { people: [person], phones: [phone] }, behindWorker(worker));
export const OWN_HIRE = 'This is the guest’s own profile: choose somebody else';

/** The registered person who has this account. */
export const workerOfAccount = (town: Town, person: Person): KeptWorker | undefined =>
  workersOf(town).find(
    ({ account, status }) => account === person.id && (status === 'live' || status === 'paused'),
  );
