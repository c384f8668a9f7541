import type { MeGroup } from '../me/types';
import { k32Team } from '../server/account/rights';
import { SV } from '../server/state';
import { call } from '../shell/operations-table';

/** What the Me tab offers on the water. */

const guest = (): MeGroup => ({
  title: 'Boats',
  rows: [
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

export const withGuestRows = (groups: MeGroup[]): MeGroup[] => [...groups, guest()];

const team = (): MeGroup => ({
  title: 'Boats',
  rows: [
    k32Team() && {
      icon: '💸',
      title: 'Sail money to send back',
      action: call('k26Refunds'),
      sub: 'Seats given up, and sails that did not go',
    },
  ],
});

export const withTeamRows = (groups: MeGroup[]): MeGroup[] => [...groups, team()];
