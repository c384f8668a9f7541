/*
 * Builds the office's morning view: the day's figures, the state of the systems, and what waits
 * for the team. The waiting list can also be asked for alone, and opening one of its entries
 * records who is at it, which colleagues then read in the same list. What a person sees there
 * depends on rightFor, which also guards the opening, so both follow one rule. Some figures are
 * shared with the money and matching reports.
 */
import { toAnswer } from '../../../src/business/studio/booking-days';
import { isBought, isSure } from '../../../src/places/orders/states';
import {
  type Desk,
  isForLeaders,
  isInField,
  type TeamWait,
  type TeamWaits,
} from '../../../src/server/account/desks';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { TownToday } from '../../../src/staff/reports/types';
import { admin, allowed, may, staffOnly, team } from '../../accounts/rights';
import { type Ask, type Routes, signedIn } from '../../asking/ask';
import { othersFirst } from '../../asking/in-turn';
import { waitingNow } from '../../business/owner/all-promises';
import { playing } from '../../market/paying/playing';
import { begin, colleagueAt, lastAt } from '../../store/at-it';
import type { Town } from '../../store/town';
import { teamWaits } from '../../store/waiting';
import { toApprove } from '../sent-to-team';
import { isNew } from './from-people';
import { waitingLong } from './matching';
import { soldSince, total } from './money';

/** What the office looks at first in the morning. */
export const todayRoutes: Routes = {
  'GET team/today': async (ask): Promise<TownToday> => {
    allowed(ask, staffOnly);
    // The figures are taken before the pause and the waiting list after it, so a change made by
    // another request in between shows in the list but not in the figures.
    const numbers = numbersOf(ask.town);
    await othersFirst();
    return { ...numbers, ...systemsOf(ask.town), ...waitsFor(ask) };
  },
  'GET team/waits': (ask): TeamWaits => {
    allowed(ask, team);
    return waitsFor(ask);
  },
  /** Whoever opens it is at it: the others read so. */
  'POST team/waits/:desk/:code': (ask): Pick<TeamWait, 'by'> => {
    const { desk = '', code = '' } = ask.params;
    // The right depends on the desk named in the path, so it cannot be checked before that is
    // read.
    const person = allowed(ask, rightFor(desk as Desk));
    return { by: begin(ask.town, person, desk as Desk, code) };
  },
};

/** Who of the team may see to it. */
const rightFor = (desk: Desk): typeof team => {
  // Field desks are decided first: one that counted as both would be open to the whole team.
  if (isInField(desk)) return team;
  return isForLeaders(desk) ? admin : staffOnly;
};

/** What waits for the team; everybody of it sees what they may see to, and who is at it. */
const waitsFor = (ask: Ask): TeamWaits => ({
  waits: teamWaits(ask.town, waitingNow(ask.town))
    .filter(({ desk }) => may(ask, rightFor(desk)))
    .map(one => ({
      ...one,
      by: colleagueAt(ask.town, signedIn(ask), one.desk, one.code),
      last: lastAt(ask.town, one.desk, one.code, one.since),
    })),
});

const HOUR = 3_600_000;
/**
 * Milliseconds of a rolling week, 604,800,000, not a number of calendar days as in the money
 * report.
 */
const WEEK = 7 * 24 * HOUR;

function numbersOf(town: Town) {
  // Towns without refunds or chats may lack these lists; empty ones make their figures 0.
  const { orders, payments, sent_back = [], chats = [] } = town;
  const now = Date.now();
  // Bookings and failed payments count from the town's midnight. soldSince with 1 day starts at
  // the same moment, so the money of today covers the same span.
  const midnight = momentOf(`${townDay()} 00:00`);
  // Compared with undefined so that a hold with an empty reason still counts as one.
  const held = orders
    .filter(order => isBought(order) && order.payout_hold !== undefined)
    .map(({ code, item, payout_hold }) => ({ code, title: item.title, reason: payout_hold! }));
  // A booking counts as not confirmed three hours after it was paid, or after it was made where no
  // payment time is kept. The money of today is what was paid, without subtracting refunds.
  return {
    bookings_today: orders.filter(({ made }) => made >= midnight).length,
    money_today: total(soldSince(town, 1), ({ paid }) => paid),
    failed_today: payments.filter(({ status, at }) => status === 'failed' && at >= midnight).length,
    waiting_payment: waitingLong(town).length,
    not_confirmed: orders.filter(
      order =>
        toAnswer(order) &&
        !isSure({ ...order, stage: order.food?.stage }) &&
        (order.paid_at ?? order.made) < now - 3 * HOUR,
    ).length,
    chats_unanswered: chats.filter(({ messages }) => {
      // Only the last message decides: any reply after the guest's clears the chat. A chat without
      // messages has no last one and is not counted.
      const last = messages.at(-1);
      return last?.by === 'guest' && last.at < now - HOUR;
    }).length,
    approvals: Object.values(toApprove(town)).flat().length,
    reports_new: town.reports.filter(isNew).length,
    holds: held.length,
    held,
    refunds_week: sent_back.reduce((sum, { at, amount }) => sum + (at > now - WEEK ? amount : 0), 0),
  };
}

/** This server is one process without a push service; payouts wait for somebody to send them. */
const systemsOf = (town: Town) => ({
  mpesa_mode: playing(town).mode === 'mock' ? 'practice, pays at once' : 'practice, no money moves',
  sms_on: town.health.sms === true,
  push_on: false,
  payout_auto: false,
  cron_last: null,
  backup_last: null,
  backup_ok: null,
});
