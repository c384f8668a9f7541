/*
 * Gathers for admins, in one answer, the money and bookings that disagree: payments that came but
 * still stand as waiting, bookings unpaid for too long, bought bookings without a receipt, and
 * failed payouts. It reads the town's records afresh at each request and changes none of them.
 * Three of the lists look back fourteen days, while the long unpaid bookings have no such limit.
 * That list comes from waitingLong, which the morning figures count too, so both change together.
 */
import { isBought } from '../../../src/places/orders/states';
import { townTime } from '../../../src/shell/calendar/dates';
import type { MoneyMatching } from '../../../src/staff/reports/types';
import { admin, allowed } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import type { Earner } from '../../business/ledger/entries';
import { type KeptOrder, toPay } from '../../market/orders/kept-order';
import { leftOf } from '../../market/orders/money-back';
import { wayOf } from '../../market/paying/kept-payments';
import type { Town } from '../../store/town';

/** Money and bookings that do not fit together. */
export const matchingRoutes: Routes = {
  'GET team/reconcile': (ask): MoneyMatching => {
    allowed(ask, admin);
    const { town } = ask;
    // A rolling span of 14 × 86,400,000 ms back from this moment, not from a midnight.
    const since = Date.now() - 14 * DAY;
    return {
      money_not_matched: town.payments
        .filter(({ came, status, at }) => came && status === 'waiting' && at >= since)
        .map(({ receipt, total, by, at, orders }) => ({
          receipt,
          amount: total,
          phone: wayOf(by),
          at: townTime(at),
          booking: orders[0] ?? '',
          status: town.orders.find(({ code }) => code === orders[0])?.status ?? 'no such booking',
        })),
      waiting_long: waitingLong(town).map(order => ({
        code: order.code,
        phone: order.phone,
        amount: toPay(order),
      })),
      paid_no_receipt: town.orders
        .filter(order => order.made >= since && lacksReceipt(town, order))
        .map(order => ({ code: order.code, amount: leftOf(order), mpesa_receipt: null })),
      payouts_failed: (town.paid_out ?? [])
        .filter(({ failed, at, to }, index, all) => {
          // A failure drops out once a later entry for the same earner went through, which relies
          // on paid_out being in order of time. Failed then sent shows nothing; sent then failed
          // shows the failure.
          const sentSince = all.slice(index + 1).some(one => one.to === to && !one.failed);
          return failed && at >= since && !sentSince;
        })
        .map(({ to, failed, amount }) => ({
          name: nameOf(town, to),
          note: failed!,
          amount,
        })),
    };
  },
};

/**
 * Earners are written as kind and id, such as "business 7". One that fits neither list gets an
 * empty name, so its row still appears.
 */
const nameOf = ({ businesses, people }: Town, to: Earner): string =>
  (businesses.find(({ id }) => to === `business ${id}`) ?? people.find(({ id }) => to === `person ${id}`))
    ?.name ?? '';

const DAY = 86_400_000;
const HALF_HOUR = DAY / 48;

/** Asked for money half an hour ago or earlier, and nobody has said that it is paid later. */
export const waitingLong = ({ orders }: Town): KeptOrder[] =>
  orders.filter(
    ({ status, pay_by, made }) => status === 'awaiting_payment' && !pay_by && made <= Date.now() - HALF_HOUR,
  );

/** Cards and practice payments have no receipt of the mobile-money service. */
const lacksReceipt = ({ payments }: Town, order: KeptOrder): boolean =>
  isBought(order) &&
  order.amount > 0 &&
  !order.receipt &&
  !order.test &&
  !order.shared &&
  !payments.some(({ by, came, orders }) => 'page' in by && came && orders.includes(order.code));
