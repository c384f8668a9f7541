import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { shownPart } from '../../shell/sheets/sheets';
import { type OpenBooking, V42 } from '../state';

/** Whoever was choosing and went back, or was called away, goes on with what they had chosen, on the same day. */

interface Left {
  day: string;
  bk: OpenBooking;
  /** What the sheet began with; a new page no longer knows what was said then. */
  began?: OpenBooking;
}

const phone = kept<Left | null>('qz-booking', null);
let last: Left | undefined;

/** The phone may end a hidden page. */
export function keepBooking(): void {
  if (!V42.bk || !shownPart('k42b')) return;
  if (document.hidden) phone.set({ day: townDay(), bk: V42.bk });
  else phone.remove();
}

/** It lies in the cart. */
export function bookingDone(): void {
  last = undefined;
}

/** What was chosen for this listing before; what was said since, and what the town says of its days, is newer. */
function chosenBefore(now: OpenBooking): Partial<OpenBooking> {
  const { day, bk, began } = last ?? phone.get() ?? {};
  if (bk?.id !== now.id || day !== townDay()) return {};
  phone.remove();
  const { av, times, tide, _tk, _sk, ...chosen } = bk;
  const isSaid = (key: string): boolean => {
    const [said, before] = [now, began ?? now].map(one => JSON.stringify(one[key as keyof OpenBooking]));
    return said !== before;
  };
  return Object.fromEntries(Object.entries(chosen).filter(([key]) => !isSaid(key)));
}

/** Begins a booking, where its last one was left unless a day or an hour is `named` for it. */
export function beginBooking(now: OpenBooking, named: boolean): OpenBooking {
  const bk = { ...structuredClone(now), ...(!named && chosenBefore(now)) };
  last = { day: townDay(), bk, began: now };
  return bk;
}
