/*
 * Stores one trail of progress for each signed-in account and hands it back on request. A trail is
 * checked as a whole and replaced as a whole, never merged with the one before. The same records
 * are open to the code that tells a person what is kept of them and forgets it.
 */
import type { GuestProgress } from '../../../src/conditions/today/types';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import type { Personal } from '../../store/personal';

declare module '../../store/town' {
  interface Town {
    /** What each person has seen, tasted and solved. */
    trails?: Record<number, GuestProgress>;
  }
}

/** What a guest has seen, tasted and solved, one record for each account. */
export const keepRoutes: Routes = {
  'GET me/keep': (ask): { data?: GuestProgress } => ({ data: ask.town.trails?.[signedIn(ask).id] }),
  'PUT me/keep': ask => {
    // The account is read before the trail is checked, so a caller who is not signed in gets a 401
    // even with a bad body.
    ask.town.trails = { ...ask.town.trails, [signedIn(ask).id]: progress(ask.body.data) };
  },
};

const MOST = 500;

/**
 * Number.isFinite does not convert, so a mark of "5" as text fails, as do NaN and null.
 */
const isMarks = (value: unknown): value is Record<string, number> =>
  typeof value === 'object' &&
  value !== null &&
  Object.keys(value).length <= MOST &&
  Object.values(value).every(Number.isFinite);

const isHome = (value: unknown): value is GuestProgress['home'] => {
  // No home is allowed: the zeros only let null pass the test below, and the trail still stores
  // null.
  const { x, y, n } = (value ?? { x: 0, y: 0, n: '' }) as Partial<NonNullable<GuestProgress['home']>>;
  return Number.isFinite(x) && Number.isFinite(y) && typeof n === 'string' && n.length <= 200;
};

function progress(data: unknown): GuestProgress {
  // A missing body becomes an empty object, which fails the checks and ends in the 400 instead of
  // an exception. Only the five named fields are kept.
  const { stamps, taste, home, walked, hunts } = (data ?? {}) as Partial<GuestProgress>;
  if (isMarks(stamps) && isMarks(taste) && isMarks(hunts) && isHome(home) && Number.isInteger(walked))
    return { stamps, taste, home, walked: walked!, hunts };
  return refuse(400, 'This is no trail through the town');
}

export const trailRecords: Personal = {
  tells: ({ trails }, person) => ({ trail: trails?.[person] }),
  forgets({ trails }, person) {
    delete trails?.[person];
  },
};
