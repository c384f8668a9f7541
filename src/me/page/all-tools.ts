import { meIsSuper, meIsTeam, modAdmin } from '../../server/account/rights';
import { SV } from '../../server/state';
import { call } from '../../shell/operations-table';
import type { MeGroup } from '../types';

/** Further tools of the team and of a business, under "Everything else". */
export const allTools = (groups: MeGroup[]): MeGroup[] => [
  ...groups,
  {
    title: 'Team tools',
    rows: [
      meIsTeam() && {
        icon: '📣',
        title: 'Send an SMS alert',
        action: call('xTeamAlert'),
        sub: 'Fish landed, boat times, events',
      },
      modAdmin() && { icon: '🎖', title: 'Make someone an agent', action: call('xTeamRole') },
      meIsSuper() && {
        icon: '👑',
        title: 'Admins',
        action: call('xAdmins'),
        sub: 'Super admin: make or remove admins',
      },
    ],
  },
  {
    title: 'My business',
    rows: [
      SV.shop && {
        icon: '➕',
        title: 'Add another business',
        action: call('studioNewShop'),
        sub: 'Run several businesses from one account',
      },
      { icon: '🏝', title: 'List land for sale', action: call('landList') },
    ],
  },
];
