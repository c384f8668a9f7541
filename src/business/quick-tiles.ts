import { shopMay } from '../server/account/rights';
import { SV } from '../server/state';
import { html } from '../shell/markup';
import { call } from '../shell/operations-table';
import { xNew, xRow } from '../shell/parts/rows';
import { type QuickSection, tile } from '../shell/quick/sections';

/** Whoever has something to offer finds it before all else, and a business its day. */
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
  ...(SV.user && shopMay('bookings') ? [today()] : []),
  ...sections,
];

const today = (): QuickSection => ({
  tiles: [],
  more: html`<div class="x-card">${xRow('📋', 'To do today', call('v331Today'), 'What you promised, and what waits for an answer')}</div>`,
  place: 'top',
});

/** What the owner of a business does most, on the Quick screen. */
export function withBusinessTiles(sections: QuickSection[]): QuickSection[] | undefined {
  if (!SV.user || !shopMay('run')) return;
  const tiles = [
    tile('chart', 'This week', call('v3Week')),
    tile('coin', 'Prices', call('v3Prices')),
    ...(shopMay('own') ? [tile('people', 'Staff', call('v3Staff'))] : []),
    tile('star', 'Grow', call('v3Tiers')),
  ];
  return [...sections, { title: 'My business', tiles, place: 'foot' }];
}
