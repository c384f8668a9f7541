import type { MeGroup } from '../me/types';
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
  ],
});

export const withGuestRows = (groups: MeGroup[]): MeGroup[] => [...groups, guest()];
