import { SV } from '../server/state';
import { call } from '../shell/operations-table';
import { type QuickSection, tile } from '../shell/quick/sections';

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
