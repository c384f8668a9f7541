/*
 * Adds the guest's runner errands to the list of My trips, leaving out those still awaiting
 * payment; while none have been read, the trips pass through unchanged.
 */
import { townDay } from '../../shell/calendar/dates';
import { label } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { type OtherTrip, ownList } from '../trips/other-trips';
import { ERRAND_STATUS } from './states';
import type { Errand } from './types';

/** Runners who fetch something, among My trips. */

const errands = ownList<Errand[]>('errands/mine');

export const withErrands = (trips: OtherTrip[]): OtherTrip[] => [
  ...trips,
  ...(errands.get() ?? []).filter(({ status }) => status !== 'awaiting_payment').map(asTrip),
];

/**
 * A pickup_at of 2031-03-04 11:15 is cut into day and time. Days in this form compare correctly as
 * text.
 */
const asTrip = ({ code, place, pickup_at, status, runner, drop }: Errand): OtherTrip => ({
  code,
  day: pickup_at.slice(0, 10),
  at: pickup_at.slice(11, 16),
  icon: '🏃',
  title: place,
  tab: status !== 'delivered' && pickup_at.slice(0, 10) >= townDay() ? 0 : 1,
  status: label(ERRAND_STATUS[status]),
  lines: [runner, drop],
  action: call('v346Mine'),
});
