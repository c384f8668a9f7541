import { toListing } from '../me/notes/notes';
import { withId } from '../store/lists';
import type { Town } from '../store/town';
import { untilSeen, type Waiting } from '../store/waiting';

const DAY = 86_400_000;

/** Whoever relies on a calendar hears that it has stopped, and again while it is not mended. */
export const calendarsWait = (town: Town): Waiting[] =>
  town.items.flatMap(item => {
    const { stopped } = item.more?.outside ?? {};
    if (!stopped || item.status !== 'live') return [];
    const business = withId(town.businesses, item.business);
    return untilSeen({
      kind: 'calendar',
      code: item.id,
      person: 0,
      what: item.title,
      since: stopped,
      asked: business?.owners,
      work: business && `${toListing(item)}&of=${business.slug}`,
      remind: [stopped, stopped + DAY, stopped + 7 * DAY],
    });
  });
