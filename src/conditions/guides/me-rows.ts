/*
 * Adds a group with the door lens and the sea report to the Me tab.
 */
import type { MeGroup } from '../../me/types';
import { call } from '../../shell/operations-table';

/** Two tools of the Me tab. */
const rows = (): MeGroup => ({
  title: 'Doors & sea',
  rows: [
    { icon: '🚪', title: 'Door lens', action: call('v316Lens'), sub: 'Point the camera at a carved door' },
    {
      icon: '🐠',
      title: 'Snorkel & fishing',
      action: call('v330Sea'),
      sub: 'Clear days ahead and what was caught',
    },
  ],
});

/**
 * The group goes last, in a new list; the one passed in stays unchanged.
 */
export const withGuideRows = (groups: MeGroup[]): MeGroup[] => [...groups, rows()];
