/*
 * Wraps the quick sections that it is given in new lists: tiles for guests come before them, tiles
 * for team money after them. The tiles hold operations by name.
 */
import { k32Team } from '../../server/account/rights';
import { call } from '../../shell/operations-table';
import { type QuickSection, tile } from '../../shell/quick/sections';

/** What stands among the quick actions for those who book, and for the team that looks after the money. */

export const withOffers = (sections: QuickSection[]): QuickSection[] => [
  {
    tiles: [
      tile('refresh', 'Book again', call('v5Again')),
      tile('gift', 'Packages', call('v5Packs')),
      tile('help', 'Ask a local', call('v5Ask')),
      tile('coins', 'Currency', call('v5Cur')),
    ],
  },
  ...sections,
];

/**
 * Outside the team the answer is undefined, not the unchanged list, so a caller has to expect
 * both.
 */
export const withTeamMoney = (sections: QuickSection[]): QuickSection[] | undefined =>
  k32Team()
    ? [
        ...sections,
        {
          title: 'Team · money',
          tiles: [
            tile('coin', 'This week', call('v5Money')),
            tile('people', 'Agents', call('v5Agents')),
            tile('search', 'Lost sales', call('v5Lost')),
            tile('gift', 'Packages', call('v5Packs')),
          ],
        },
      ]
    : undefined;
