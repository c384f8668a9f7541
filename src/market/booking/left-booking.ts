import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { shownPart } from '../../shell/sheets/sheets';
import { type OpenBooking, V42 } from '../state';

/** Whoever was choosing when a call ended the page goes on with what they had chosen, on the same day. */

const left = kept<{ day: string; bk: OpenBooking } | null>('qz-booking', null);

/** The phone may end a hidden page. */
export function keepBooking(): void {
  if (!V42.bk || !shownPart('k42b')) return;
  if (document.hidden) left.set({ day: townDay(), bk: V42.bk });
  else left.remove();
}

/** What was chosen for this listing; what the town says of its days is read anew. */
export function leftOf(id: string): Partial<OpenBooking> {
  const { day, bk } = left.get() ?? {};
  if (bk?.id !== id || day !== townDay()) return {};
  left.remove();
  const { av, times, tide, _tk, _sk, ...chosen } = bk;
  return chosen;
}
