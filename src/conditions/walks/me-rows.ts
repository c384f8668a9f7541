import type { MeGroup } from '../../me/types';
import { meIsTeam } from '../../server/account/rights';
import { SV } from '../../server/state';
import { call } from '../../shell/operations-table';

/** Who may record the stops of the audio walks finds them here. */
export const withGuideRows = (groups: MeGroup[]): MeGroup[] => [
  ...groups,
  {
    title: 'More in Zandrel',
    rows: [
      SV.user !== null &&
        (meIsTeam() || SV.guide) && {
          icon: '🎧',
          title: 'Record walk stops',
          action: call('v321Record'),
          sub: 'For registered guides',
        },
    ],
  },
];
