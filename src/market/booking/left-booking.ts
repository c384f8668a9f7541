import { v30Item } from '../../places/catalogue/find';
import { CHOSEN } from '../../places/visit';
import { kept } from '../../server/account/kept';
import { NOBODY, whose } from '../../server/account/person';
import { townDay } from '../../shell/calendar/dates';
import { shownPart } from '../../shell/sheets/sheets';
import { type OpenBooking, V42 } from '../state';

/** Whoever was choosing and went back, or was called away, goes on with what they had chosen, on the same day. */

interface Left {
  day: string;
  bk: OpenBooking;
  /** What had been said of it. */
  sentence?: string;
}

/** The last booking of this page, until it lies in the cart: whose it is, and how it began. */
interface Last extends Left {
  who?: number;
  began: OpenBooking;
  /** A day or an hour was named for it. */
  named: boolean;
}

const phone = kept<Left | null>('qz-booking', null);
let last: Last | undefined;

/** The phone may end a hidden page. */
export function keepBooking(): void {
  if (!V42.bk || !shownPart('k42b')) return;
  // Who is called away from what they wanted on a day comes back to that day.
  const bk = { ...V42.bk, chosen: V42.bk.chosen || last?.named };
  if (document.hidden) phone.set({ day: townDay(), bk, sentence: sentenceOf(bk.id) });
  else phone.remove();
}

/** It lies in the cart. */
export function bookingDone(): void {
  last = undefined;
}

/** What a sentence has asked of it. */
const sentenceOf = (id: string): string => JSON.stringify(CHOSEN.counted(v30Item(id)!));
const NONE = '{}';

/** Who comes is one answer. */
const PARTY: readonly (keyof OpenBooking)[] = ['people', 'kids', 'all'];

/** Whether another day or number was said elsewhere since the last booking began. */
function isNewer(now: OpenBooking, key: keyof OpenBooking): boolean {
  if (PARTY.includes(key))
    return Boolean(last && now.people) && PARTY.some(one => now[one] !== last!.began[one]);
  const isSaid = key === 'days' ? now.days.a : now[key];
  return Boolean(last && isSaid) && JSON.stringify(now[key]) !== JSON.stringify(last?.began[key]);
}

/** What was chosen for this listing before; what was said since, and what the town says of its days, is newer. */
function chosenBefore(now: OpenBooking): Partial<OpenBooking> {
  if (last?.who !== NOBODY && last?.who !== whose()) last = undefined;
  const { day, bk, sentence } = last ?? phone.get() ?? {};
  if (bk?.id !== now.id || day !== townDay()) return {};
  phone.remove();
  if (![sentence, NONE].includes(sentenceOf(now.id))) return {};
  const { av, times, tide, _tk, _sk, any, pick, ticked, days, chosen, ...typed } = bk;
  // Days and rooms that only the app has chosen are proposed anew, and whoever opens a house by itself wants that one.
  const isMeant = ticked && any === now.any && (any || pick[now.id]);
  return Object.fromEntries(
    Object.entries({ ...typed, ...(chosen && { days, chosen }), ...(isMeant && { pick, ticked }) }).filter(
      ([key]) => !isNewer(now, key as keyof OpenBooking),
    ),
  );
}

/** Begins a booking, where its last one was left unless a day or an hour is `named` for it. */
export function beginBooking(now: OpenBooking, named: boolean): OpenBooking {
  const bk = { ...structuredClone(now), ...(!named && chosenBefore(now)) };
  last = { day: townDay(), bk, who: whose(), began: now, named, sentence: sentenceOf(now.id) };
  return bk;
}
