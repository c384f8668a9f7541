import { isAsked, isBought } from '../../../src/places/orders/states';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { OfficeWaits, TownToday } from '../../../src/staff/reports/types';
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { refunds } from '../../boats/sails/sail-seats';
import { waitingOf } from '../../business/owner/all-promises';
import { withoutRunner } from '../../market/errands/errands';
import { playing } from '../../market/paying/playing';
import type { Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';
import { pendingWork } from '../approvals';
import { gapsIn } from '../planning/gaps';
import { isNew } from './from-people';
import { waitingLong } from './matching';
import { soldSince, total } from './money';
import { waitingPromos } from './promos';

/** What the office looks at first in the morning. */
export const todayRoutes: Routes = {
  'GET team/today': (ask): TownToday => {
    allowed(ask, staffOnly);
    const numbers = numbersOf(ask.town);
    return { ...numbers, ...systemsOf(ask.town), waits: waitsOf(ask.town, numbers) };
  },
};

const HOUR = 3_600_000;
const WEEK = 7 * 24 * HOUR;

function numbersOf(town: Town) {
  const { orders, payments, sent_back = [], chats = [] } = town;
  const now = Date.now();
  const midnight = momentOf(`${townDay()} 00:00`);
  const held = orders
    .filter(order => isBought(order) && order.payout_hold !== undefined)
    .map(({ code, item, payout_hold }) => ({ code, title: item.title, reason: payout_hold! }));
  return {
    bookings_today: orders.filter(({ made }) => made >= midnight).length,
    money_today: total(soldSince(town, 1), ({ paid }) => paid),
    failed_today: payments.filter(({ status, at }) => status === 'failed' && at >= midnight).length,
    waiting_payment: waitingLong(town).length,
    not_confirmed: orders.filter(
      order => (order.status === 'paid' || isAsked(order)) && (order.paid_at ?? order.made) < now - 3 * HOUR,
    ).length,
    chats_unanswered: chats.filter(({ messages }) => {
      const last = messages.at(-1);
      return last?.by === 'guest' && last.at < now - HOUR;
    }).length,
    approvals: Object.values(pendingWork(town)).flat().length,
    reports_new: town.reports.filter(isNew).length,
    holds: held.length,
    held,
    refunds_week: sent_back.reduce((sum, { at, amount }) => sum + (at > now - WEEK ? amount : 0), 0),
  };
}

const howMany = (town: Town, kind: Waiting['kind']): number =>
  waitingOf(town).filter(one => one.kind === kind).length;

/** What waits behind each tool of the office. */
const waitsOf = (town: Town, { approvals, reports_new }: ReturnType<typeof numbersOf>): OfficeWaits => ({
  approvals,
  reports: reports_new,
  adverts: waitingPromos(town).filter(({ booked }) => booked!.paid).length,
  packages: howMany(town, 'package'),
  package_asks: howMany(town, 'price'),
  hires: howMany(town, 'hire'),
  licences: howMany(town, 'licence'),
  refunds: refunds(town).filter(({ state }) => state === 'due').length,
  gaps: gapsIn(town).length,
  errands: withoutRunner(town).length,
});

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
