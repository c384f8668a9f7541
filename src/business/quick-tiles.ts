import { SV } from '../server/state';
import { call } from '../shell/operations-table';
import { xNew } from '../shell/parts/rows';
import { type QuickSection, tile } from '../shell/quick/sections';

/** Whoever has something to offer finds it before all else. */
export const withAdding = (sections: QuickSection[]): QuickSection[] => [
  {
    tiles: [],
    more: xNew(
      'List something',
      call('v322Add'),
      'A room, a trip, food, a craft or a service — step by step',
    ),
    place: 'top',
  },
  ...sections,
];

/** What the owner of a business does most, on the Quick screen. */
export function withBusinessTiles(sections: QuickSection[]): QuickSection[] | undefined {
  if (!SV.user || !(SV.shop || SV.shops.length)) return;
  const tiles = [
    tile('chart', 'This week', call('v3Week')),
    tile('coin', 'Prices', call('v3Prices')),
    tile('people', 'Staff', call('v3Staff')),
    tile('star', 'Grow', call('v3Tiers')),
  ];
  return [...sections, { title: 'My business', tiles, place: 'foot' }];
}
