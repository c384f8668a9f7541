/*
 * Answers requests about boats that leave at fixed times: it lists departures, books seats, keeps
 * or ends a standing seat, and takes a captain's word on today's sailing. The handlers that change
 * something first check the input and the person, because a refusal ends the request before
 * anything is written. Bookings and callings-off are handed on to the run functions, while
 * standing seats and departures are written to the town here. Both sides share town.departed, so
 * what a captain says here also closes the run to later bookings.
 */
import { termsOfRun } from '../../../src/places/orders/terms';
import { townClock, townDay } from '../../../src/shell/calendar/dates';
import { SEAT, SEATS } from '../../../src/town/boats/timetable';
import { personBy } from '../../accounts/accounts';
import { notTooMany } from '../../accounts/at-once';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { day, oneOf, whole } from '../../asking/fields';
import { asShown } from '../../market/paying/shown-sum';
import { boatOf, runs as runsBoat } from '../kept-boats';
import { boatOfRun } from './departures';
import { parentIn } from './parents';
import { passOf } from './pass';
import { bookSeat, callOff, isAhead, nextRuns, nextStanding, runWith, STANDING_DAYS } from './runs';

/**
 * Limits one standing seat; a single booking may go up to SEATS instead.
 */
const MOST = 6;

/** Boats that leave at fixed times. */
export const runRoutes: Routes = {
  'GET boats/runs': ({ town, query, person }) => {
    // A guest who is not signed in has no id, which matches no standing seat, so the list still
    // comes, without marks.
    const kept = (town.standing ?? []).filter(one => one.person === person?.id);
    return nextRuns(town, query.from, query.to, query.date).map(run => ({
      ...run,
      kept: kept.some(one => one.run === run.id) || undefined,
    }));
  },

  'POST boats/runs/:id/book': ask => {
    const { town, body, params } = ask;
    const seats = whole(body, 'seats', 1, SEATS);
    const run = runWith(params.id);
    const date = day(body, 'date');
    asShown(ask, termsOfRun(date, run, SEAT * seats));
    const pay = oneOf(body, 'pay', ['pass', 'cash']);
    const kept = (town.seats ?? []).filter(
      one => one.person === signedIn(ask).id && one.pay === 'cash' && isAhead(town, one),
    );
    // The sum starts at the seats asked for now: with 2 and 1 cash seats still ahead, asking for 3
    // counts as 6. Seats on a pass are paid already and do not count.
    if (pay === 'cash')
      notTooMany(
        'seats',
        kept.reduce((sum, one) => sum + one.seats, seats),
      );
    const { code } = bookSeat(town, {
      seats,
      person: signedIn(ask).id,
      run: run.id,
      date: date || refuse(400, 'Say for which day'),
      pay,
    });
    return { code };
  },

  'POST boats/runs/:id/standing': ask => {
    const { town, body, params } = ask;
    const { id: person } = signedIn(ask);
    const run = runWith(params.id);
    const days = oneOf(body, 'days', STANDING_DAYS);
    const seats = whole(body, 'seats', 1, MOST);
    const guardian_phone = parentIn(body);
    if (!passOf(town, person).active) refuse(409, 'A seat that is kept needs an active Boat Pass');
    // A person has one standing seat for each run: asking again replaces the old days, seats and
    // parent.
    const others = (town.standing ?? []).filter(one => one.person !== person || one.run !== run.id);
    // The search starts tomorrow: "weekdays" asked for on a Friday skips the weekend and gives
    // Monday, if the run leaves then.
    const next = nextStanding(run, days, townDay(1));
    town.standing = [...others, { person, run: run.id, days, seats, guardian_phone, ...next }];
    return {
      message:
        guardian_phone && !personBy(town, guardian_phone)
          ? `Your seat is kept from ${next.date}, ${run.depart}. The parent’s number has no account here, so nobody is told.`
          : `Your seat is kept from ${next.date}, ${run.depart}`,
    };
  },

  'DELETE boats/runs/:id/standing': ask => {
    const [{ id: person }, { id: run }] = [signedIn(ask), runWith(ask.params.id)];
    // Ends only the repeating; seats already booked from it stay in town.seats.
    ask.town.standing = ask.town.standing?.filter(one => one.person !== person || one.run !== run);
  },

  'POST boats/runs/:id/depart': ask => {
    const run = runWith(ask.params.id);
    const boat = boatOf(ask.town, boatOfRun(run));
    if (!runsBoat(signedIn(ask), boat)) refuse(403, 'Another boat sails this run');
    const status = oneOf(ask.body, 'status', ['onboard', 'completed', 'off']);
    // Must be built just as the run functions build it, number, blank, day, or they would not find
    // the entry.
    const key = `${run.id} ${townDay()}`;
    const before = ask.town.departed?.[key];
    if (before === 'off') refuse(409, 'This boat does not sail today');
    if (status === 'onboard' && before) refuse(409, 'This boat has left already');
    // Who has arrived has left, whatever was tapped.
    if (status === 'completed' && !before && run.depart > townClock())
      refuse(409, 'This boat has not left yet');
    // Returns early because callOff writes "off" itself, and also tells the guests and gives fares
    // back to passes.
    if (status === 'off')
      return before ? refuse(409, 'This boat has left already') : callOff(ask.town, run, townDay());
    ask.town.departed = { ...ask.town.departed, [key]: status };
  },
};
