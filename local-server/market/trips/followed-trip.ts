import { hourThere } from '../../../src/shell/calendar/deadline';

declare module '../../store/town' {
  interface Town {
    trips: FollowedTrip[];
  }
}

/** A boat trip that family and friends may follow by its link, or a guest's way home, which their host follows. */
export interface FollowedTrip {
  token: string;
  person: number;
  title: string;
  /** The booking of a guest who lets others follow it. */
  order?: string;
  /** Where the boat was last, and when. */
  at?: { lat: number; lng: number; acc: number; when: number };
  over?: boolean;
  /** The boat whose crew shares it with the owner, until somebody ends it. */
  boat?: number;
  /** When the boat's owner, or the host of a guest on their way home, is told that nothing comes from it. */
  silent?: number;
}

const MINUTE = 60_000;

/** When those who follow it are told that nothing comes: somebody alone at night is looked for sooner than a boat. */
export const silentFrom = ({ to }: Pick<FollowedTrip, 'to'>): number => Date.now() + (to ? 10 : 30) * MINUTE;

/** What they read then. */
export const lastHeard = ({ at }: FollowedTrip): string =>
  at ? `The last position came at ${hourThere(at.when)}` : 'No position has come yet';

export const isOver = ({ over, ends = Number.POSITIVE_INFINITY }: FollowedTrip): boolean =>
  over === true || ends <= Date.now();
