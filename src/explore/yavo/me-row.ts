import type { MeGroup } from '../../me/types';
import { call } from '../../shell/operations-table';

/** What helps guests to find things, first of all. */
export const withFind = (groups: MeGroup[]): MeGroup[] => [
  {
    title: 'Find',
    main: true,
    rows: [
      {
        icon: '💬',
        title: 'Ask in your own words',
        action: call('v316Ask'),
        sub: 'Typed or with a photo',
      },
    ],
  },
  ...groups,
];
