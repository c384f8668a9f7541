/*
 * Adds boat groups to the groups of the Me tab: callers hand in a list and get back a new one with
 * rows for guests, captains or admins. Rows hold no logic of their own; each names an operation
 * that runs through the operations table. Groups are built anew on each call, so they follow who
 * is signed in, their rights and the loaded items. A conditional row whose test fails stays in
 * `rows` as a falsy value.
 */
import type { MeGroup } from '../me/types';
import { DB } from '../places/catalogue/db';
import { k32Team, modAdmin } from '../server/account/rights';
import { SV } from '../server/state';
import { call } from '../shell/operations-table';

/** What the Me tab offers on the water. */

const guest = (): MeGroup => ({
  title: 'Boats',
  rows: [
    {
      icon: '✈',
      title: 'Airport boat',
      action: call('airportOpen'),
      sub: 'Manda airport ⇄ Zandrel, Shela — with your flight',
    },
    {
      icon: '⛵',
      title: 'Boat Pass',
      action: call('openBoat', undefined, undefined, { tab: 'pass' }),
      sub: 'Top up once, ride any boat',
    },
    SV.user && {
      icon: '⛵',
      title: 'My sail seats',
      action: call('k26Mine'),
      sub: 'Paid seats, and your choice if a sail does not go',
    },
  ],
});

/**
 * Guests' boats come last, and the array handed in is not changed. Without a signed-in user the
 * row for sail seats falls away.
 */
export const withGuestRows = (groups: MeGroup[]): MeGroup[] => [...groups, guest()];

/**
 * Built once per call of withCaptainRows, which puts it first where sails() holds and last
 * otherwise, so a captain without listed trips still finds it.
 */
const captain = (): MeGroup => ({
  title: 'At sea',
  main: true,
  rows: [
    {
      icon: '🚤',
      title: 'Captains: my boats & rides',
      action: call('openBoat', undefined, undefined, { tab: 'captain' }),
      sub: 'Register a boat, go online, accept rides',
    },
    { icon: '⚓', title: 'My captain profile', action: call('v316CaptEdit'), sub: 'For captains' },
    k32Team() && {
      icon: '💸',
      title: 'Sail money to send back',
      action: call('k26Refunds'),
      sub: 'Seats given up, and sails that did not go',
    },
  ],
});

/** For admins. */
const v353Menu = (): MeGroup => ({
  title: 'Sails',
  rows: [
    {
      icon: '⛵',
      title: 'Sample sails: add for 3 days',
      action: call('k23Samples', 'add'),
      sub: 'Seven sample sails a day so the pages are not empty. Marked SAMPLE',
    },
    {
      icon: '🧹',
      title: 'Sample sails: remove',
      action: call('k23Samples', 'remove'),
      sub: 'Takes every sample sail away',
    },
  ],
});

/** Whether the business has a boat that sells trips. */
const sails = (): boolean => DB.items.some(({ boat, shop }) => boat && shop?.slug === SV.shop?.slug);

/** Who runs boats finds them before all else. */
export const withCaptainRows = (groups: MeGroup[]): MeGroup[] => [
  ...(sails() ? [captain(), ...groups] : [...groups, captain()]),
  ...(modAdmin() ? [v353Menu()] : []),
];
