import type { Action } from '../shell/operations-table';
import type { ListingDraft } from './types';

/** What was measured of a photo: its size in pixels and its brightness, 0 to 255. */
export interface PhotoMeta {
  w: number;
  h: number;
  lum: number;
}

/** The open wizard. */
export interface WizardSession {
  /** The listing; none until it is chosen what it is. There is one record for each draft, and the queue keeps it true. */
  it: ListingDraft | null;
  /** The step that shows, 1 to 9. */
  step: number;
  /** What to do when the wizard has closed. */
  onDone?: Action;
  /** The search text of the first step. */
  q: string;
  /** Its business. */
  as: string;
  /** What was told about the listing, for the server to write it. */
  said: string;
  /** A health business sees the other kinds as well. */
  allKinds: boolean;
  /** Of the photos that were added in this opening, by their paths. */
  meta: Record<string, PhotoMeta>;
}

export let qzwSess: WizardSession | null = null;

export const setSession = (session: WizardSession | null): void => {
  qzwSess = session;
};

/** Beside the nine steps: the rooms, packages or options of the listing. */
export const UNITS = 10;

/** Whether a draft is the one that shows, at this step. */
export const shows = (draft: ListingDraft, step: number): boolean =>
  qzwSess?.it === draft && qzwSess.step === step;
