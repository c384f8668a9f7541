import type { Town } from '../store/town';
import type { Waiting } from '../store/waiting';
import { listingWaits } from './listing-waits';

const DAY = 86_400_000;

/** Whoever relies on a calendar hears that it has stopped, and again while it is not mended. */
export const calendarsWait = (town: Town): Waiting[] =>
  town.items.flatMap(item => {
    const { stopped } = item.more?.outside ?? {};
    if (!stopped || item.status !== 'live') return [];
    const remind = [stopped, stopped + DAY, stopped + 7 * DAY];
    return listingWaits(town, item, { kind: 'calendar', step: 7, since: stopped, remind });
  });
