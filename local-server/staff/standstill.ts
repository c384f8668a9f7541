/*
 * Reads and sets until when boats or M-Pesa stand still. A change is first held against the state
 * the sender last saw, then its time is checked and stored, and only then do the follow-up steps
 * run on the town. Both routes answer with the marked state, which the next change is compared
 * with.
 */
import { momentOf } from '../../src/shell/calendar/dates';
import type { StandstillDesk } from '../../src/staff/types';
import { allowed, staffOnly } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { oneOf, text } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { boatsSailAgain } from '../boats/storm';
import { payLater } from '../market/paying/pay-later';
import { standstillIn } from '../town/standstill';

const LONGEST = 7 * 86_400_000;

/** The team says once that no boat sails, or that M-Pesa does not work: boats/storm.ts and `payLater` tell whom it concerns. */
export const standstillRoutes: Routes = {
  'GET team/standstill': (ask): StandstillDesk => {
    allowed(ask, staffOnly);
    return marked(standstillIn(ask.town));
  },
  'POST team/standstill': (ask): StandstillDesk => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    stillAs(body, standstillIn(town));
    const what = oneOf(body, 'what', ['boats', 'mpesa']);
    const said = text(body, 'until');
    const until = said ? momentOf(said) : undefined;
    // Written as a negated range so that NaN is refused as well, since both comparisons are then
    // false.
    if (until !== undefined && !(until > Date.now() && until < Date.now() + LONGEST))
      refuse(400, 'Pick a time within the next seven days');
    // The spread keeps the other standstill: setting `mpesa` leaves the time of `boats` alone.
    // With no time given, the present moment is stored.
    town.standstill = { ...town.standstill, [what]: until ?? Date.now() };
    if (what === 'mpesa') payLater(town);
    else boatsSailAgain(town);
    return marked(standstillIn(town));
  },
};
