/*
 * Adds the shares that somebody has in friends' bookings to the end of their other trips. Each
 * share becomes an ordinary trip entry, and its action opens the sheet of that share by its token.
 */
import { townDay } from '../../shell/calendar/dates';
import { html, label } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { type OtherTrip, ownList } from '../trips/other-trips';
import type { MyShare } from './types';
import { unsureFor } from './unsure';

/** What somebody has paid a share of, among My trips: a friend has booked it for both. */

const shares = ownList<MyShare[]>('me/shares');

/**
 * As long as there is no list of shares, the trips stay as they came.
 */
export const withShares = (trips: OtherTrip[]): OtherTrip[] => [
  ...trips,
  ...(shares.get() ?? []).map(asTrip),
];

function asTrip(view: MyShare): OtherTrip {
  const { token, what, date_for: day, time, area, share, status, people, unsure, sure: isSure } = view;
  // A share with the status "back" goes to tab 2 whatever its day. Otherwise the day decides:
  // today or later gives tab 0, yesterday gives tab 1.
  const isOff = status === 'back';
  return {
    code: `share-${token}`,
    tab: isOff ? 2 : day >= townDay() ? 0 : 1,
    refunded: isOff,
    day,
    at: time,
    icon: '👥',
    title: what,
    where: [area, 'Zandrel, Kenya'].filter(Boolean).join(', '),
    status: label(isOff ? 'Cancelled' : isSure ? 'Booked' : 'Paid'),
    lines: [
      area,
      html`Your share: ${money0(share)}`,
      unsure && unsureFor(people[0]?.name ?? '', unsure),
      !isOff && !isSure && html`The booking is confirmed when everyone has paid.`,
    ],
    receipt: token,
    action: call('v3SplitOpen', token),
  };
}
