import type { Beginner } from '../../server/account/person';
import type { Saving } from '../../server/account/saves-itself';
import type { SentPaper } from '../../server/papers/types';
import type { CheckedChange } from '../../server/types';
import type { Stars } from '../types';
import type { WorkCatalog, WorkPage } from './types';

/** Somebody's own work profile: the other side of their public page. */

export interface WorkPaper extends SentPaper {
  id: number;
  kind: string;
  label: string;
}

export interface WorkReference {
  name: string;
  phone: string;
  relation: string;
}

export interface VideoCheck {
  /** YYYY-MM-DD HH:MM */
  slot: string;
  /** Anything but "booked" is over. */
  status: string;
  room: string;
  note: string;
}

interface OwnAvailability extends NonNullable<WorkPage['avail']> {
  overnight?: boolean;
  short?: boolean;
  long?: boolean;
}

type Shared = Pick<
  WorkPage,
  | 'name'
  | 'photo'
  | 'headline'
  | 'bio'
  | 'years'
  | 'langs'
  | 'areas'
  | 'roles'
  | 'skills'
  | 'rates'
  | 'photos'
  | 'video'
  | 'badges'
>;

/** The answer of GET and POST me/work. */
export interface WorkProfile extends Shared {
  /** None until it was saved once. */
  id?: number;
  /** Only a guest whom they have agreed to help sees it. */
  phone: string;
  avail: OwnAvailability;
  docs: WorkPaper[];
  /** Guests never see them. */
  refs: WorkReference[];
  /** What the server still needs, and the step in which it is given. */
  missing: { l: string; step: number }[];
  status: 'draft' | 'waiting' | 'live' | 'paused';
  papers_note: string;
  available_now: boolean;
  /** YYYY-MM-DD HH:MM */
  available_until: string;
  callout: boolean;
  women_only: boolean;
  /** The team has not seen it yet. */
  woman_waits?: boolean;
  /** What they have changed since the team looked at them. */
  changes?: CheckedChange[];
  /** Those of the roles of which guests read once their papers are checked. */
  unchecked?: string[];
  /** More for evenings and emergencies, in percent. */
  evening_pct: number;
  /** Days off, YYYY-MM-DD. */
  blocked: string[];
  stars: Stars | null;
  crew: { id: number; name: string }[];
  video_checks: VideoCheck[];
}

/** What the person types, ticks and chooses; only what has changed is sent. */
export type WorkChanges = Partial<Omit<Shared, 'badges'> & Pick<WorkProfile, 'phone' | 'avail' | 'refs'>>;

/** The answer of POST me/work/submit. */
export type WorkSent = { ok: false; missing: WorkProfile['missing'] } | { ok: true; profile: WorkProfile };

/** Where an answer stands: ["name"], ["rates", "day"], ["skills", "cook", "dishes"]. */
export type Place = readonly [field: keyof WorkChanges, key?: string, question?: string];

/** The one profile of a person, whatever opens and closes. */
export interface OwnWork {
  step: number;
  cat: WorkCatalog;
  p: WorkProfile;
  /** As it was when it was last saved from here. */
  saved?: WorkProfile;
  /** What the account has said of a new one: it goes with the first answer. */
  known: WorkChanges;
  /** Why the server did not take fields, by their names. */
  refused: Record<string, string>;
  by: Beginner;
  saving: Saving;
}
