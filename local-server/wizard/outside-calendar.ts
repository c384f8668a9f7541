import { add, runs, townDay, townTime } from '../../src/shell/calendar/dates';
import type { OutsideCalendar } from '../../src/wizard/types';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { text } from '../asking/fields';
import type { Pages } from '../asking/folder';
import { goneDays } from '../market/booking/rooms';
import { kinOf } from '../market/booking/same-thing';
import type { Happening } from '../store/happenings';
import { changed } from '../store/lately';
import type { Listing, Town } from '../store/town';
import { ownListing, ownListingToChange } from './drafts';
import { fetchPublic } from './fetch-public';
import { busyIn, calendarOf } from './ical';

declare module '../store/town' {
  interface Details {
    /** The calendar of another site, and the periods that are taken there: first day and the day after the last. */
    outside?: {
      url: string;
      busy: [from: string, to: string][];
      /** When it was last tried, as its owner reads it and in ms, and when it was last read. */
      checked?: string;
      read?: number;
      good?: number;
      /** Why it could not be read the last time. */
      error?: string;
      /** Since when nobody knows any more what that site sells, ms: until it is read again, guests ask before they book. */
      stopped?: number;
    };
  }

  interface Town {
    /** For tests: the calendars of other sites, by their addresses, in place of fetching them. */
    calendars?: Record<string, string>;
  }
}

/** The calendars of a listing on other sites: theirs are read here, and this one is there for them to read. */
export const outsideCalendarRoutes: Routes = {
  'GET provider/items/:id/calendar': ask => answerOf(ask, ownListing(ask)),
  'POST provider/items/:id/calendar': async (ask): Promise<OutsideCalendar> => {
    const item = ownListingToChange(ask);
    const url = linkIn(ask);
    item.more ??= {};
    // What is known to be taken stays so until the new link says otherwise.
    const { busy = [], good, stopped } = item.more.outside ?? {};
    item.more.outside = url ? { url, busy, good, stopped } : undefined;
    if (url) await readOutside(ask.town, item);
    bookedAnew(ask.town, item);
    return answerOf(ask, item);
  },
};

const answerOf = ({ base }: Ask, { id, more }: Listing): OutsideCalendar => {
  const { url = null, busy = [], checked = null, error = null, stopped } = more?.outside ?? {};
  const asks = stopped !== undefined;
  return { import_url: url, error, asks, checked, busy, export_url: `${base}/ical/${id}.ics` };
};

function linkIn({ body }: Ask): string {
  const typed = text(body, 'import_url', 'long').replace(/^webcal:/, 'https:');
  const fits = typed === '' || (URL.canParse(typed) && /^https?:/.test(typed));
  return fits ? typed : refuse(400, 'Paste a link that begins with https://');
}

const HOUR = 3_600_000;
/** So long a calendar may be out of reach. */
const PATIENCE = 3 * HOUR;

/** Whatever is sold with it is booked in another way from now on: phones fetch all of it. */
function bookedAnew(town: Town, item: Listing): void {
  for (const one of [item, ...kinOf(town, item)]) one.changed = Date.now();
  changed(town);
}

/** Reads the calendar anew. One that cannot be read leaves what was known of it. */
async function readOutside(town: Town, item: Listing): Promise<void> {
  const outside = item.more!.outside!;
  const before = outside.stopped;
  outside.read = Date.now();
  try {
    const calendar = town.calendars?.[outside.url] ?? (await fetchPublic(outside.url));
    outside.busy = await busyIn(calendar, townDay());
    outside.good = outside.read;
    delete outside.error;
    delete outside.stopped;
  } catch (error) {
    outside.error = (error as Error).message;
    if ((outside.good ?? 0) < outside.read - PATIENCE) outside.stopped ??= outside.read;
  }
  if (outside.stopped !== before) bookedAnew(town, item);
  outside.checked = townTime(Date.now());
}

/** Every hour all of them are read again; nobody waits for it. */
function readOutsideAgain(town: Town): void {
  for (const item of town.items)
    if (item.more?.outside && (item.more.outside.read ?? 0) < Date.now() - HOUR) void readOutside(town, item);
}

/** The calendars that other sites read. */
export const calendarPages: Pages = {
  'GET /ical/:file{\\d+\\.ics}': (c, open) => {
    const { town } = open;
    const item = town.items.find(({ id }) => id === Number.parseInt(c.req.param('file') ?? '', 10));
    if (!item) return c.notFound();
    const taken = runs(goneDays(town, item)).map((days): [string, string] => [
      days[0]!,
      add(days.at(-1)!, 1),
    ]);
    return c.body(calendarOf(`${item.id}@marhalo-zandrel`, taken), 200, {
      'Content-Type': 'text/calendar; charset=utf-8',
    });
  },
};

export const calendarTimes: Happening = {
  tend: readOutsideAgain,
};
