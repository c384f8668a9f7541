/*
 * Adds the people a user has hired to the trips gathered elsewhere, each turned into the common
 * shape of a trip.
 */
import { type OtherTrip, ownList } from '../market/trips/other-trips';
import { saidAgainst } from '../places/orders/took-place-shown';
import { add, townDay } from '../shell/calendar/dates';
import { call } from '../shell/operations-table';
import { money } from '../shell/text/money';
import { serverText } from '../shell/text/words';
import type { HireStatus, MyHireRequest } from './types';

/** Cooks, guides and other people who were hired, among My trips. */

const requests = ownList<{ requests: MyHireRequest[] }>('me/requests');

/** What is only asked for stands among the service requests. */
const HIRED: HireStatus[] = ['confirmed', 'done'];

/**
 * Until the requests have been read, get gives nothing and the trips pass through with no
 * additions.
 */
export const withHired = (trips: OtherTrip[]): OtherTrip[] => [
  ...trips,
  ...(requests.get()?.requests ?? []).filter(({ status }) => HIRED.includes(status)).map(asTrip),
];

/**
 * The first day counts, so the last one is date plus days less one: three days from the 10th end
 * on the 12th. A confirmed request stays under tab 0 through the 12th and moves to tab 1 on the
 * 13th; one that is done goes there at once.
 */
const asTrip = ({
  code,
  service_name,
  who,
  date,
  days,
  status,
  state,
  place,
  reply,
  took,
}: MyHireRequest): OtherTrip => ({
  code,
  day: date,
  to: days > 1 ? add(date, days - 1) : undefined,
  icon: '🤝',
  tab: status === 'confirmed' && add(date, days - 1) >= townDay() ? 0 : 1,
  title: [serverText(service_name), who].filter(Boolean).join(' · '),
  status: serverText(state),
  lines: [saidAgainst({ took, about: 'help', side: 'guest' }), place, reply && money(reply.kes)],
  action: call('k26Reqs'),
});
