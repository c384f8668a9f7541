/*
 * Appends the requests read through `me/packages` to the trips it is given, keeping those trips
 * first. While no answer is there yet, nothing is added.
 */
import { type OtherTrip, ownList } from '../../market/trips/other-trips';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { peopleText } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import type { PackageRequest } from './types';

/** Ready-made plans that the team has confirmed, among My trips. */

const requests = ownList<{ requests: PackageRequest[] }>('me/packages');

export const withPackages = (trips: OtherTrip[]): OtherTrip[] => [
  ...trips,
  ...(requests.get()?.requests ?? [])
    // What is an order stands there as one.
    .filter(({ status, order }) => !order && ['confirmed', 'done'].includes(status))
    .map(asTrip),
];

/**
 * A confirmed package for today or later gets tab 0. One whose day is past gets tab 1, as does a
 * done one even if its day is still ahead.
 */
const asTrip = ({ id, title, choices, total, status }: PackageRequest): OtherTrip => ({
  code: `package-${id}`,
  day: choices.day,
  at: choices.time,
  icon: '🎁',
  title,
  tab: status === 'confirmed' && choices.day >= townDay() ? 0 : 1,
  status: status === 'done' ? html`Done` : html`Confirmed`,
  lines: [html`${peopleText(choices.people)} · ${money(total)}`],
  action: call('k25Mine'),
});
