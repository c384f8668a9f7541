import { BEAUTY } from './beauty';
import { BOAT_MARKET } from './boat-market';
import { BUILDERS } from './builders';
import { CORNER_SHOPS } from './corner-shops';
import { CRAFTS } from './crafts';
import { FARMS } from './farms';
import { HEALTH } from './health';
import { HOUSEHOLD } from './household';
import { ISLAND_SHOPS } from './island-shops';
import { MARKET } from './market';
import { MOVERS } from './movers';
import { OFFICES } from './offices';
import { OUTINGS } from './outings';
import { PROPERTY } from './property';
import { STAYS } from './stays';
import { TEACHERS } from './teachers';
import { TOWN_SHOPS } from './town-shops';
import type { Trader } from './trader';

/** What somebody makes with their own hands is made in Zandrel. */
const madeHere = (maker: Trader): Trader => ({
  ...maker,
  sells: maker.sells.map(ware => ({
    ...ware,
    more: { ...ware.more, attrs: { ...ware.more?.attrs, made: 'Zandrel' } },
  })),
});

/** Everybody who trades in the sample town beside the businesses of its first days. */
export const TRADERS: Trader[] = [
  ...MARKET,
  ...FARMS,
  ...PROPERTY,
  ...BOAT_MARKET,
  ...HOUSEHOLD,
  ...BUILDERS,
  ...MOVERS,
  ...OFFICES,
  ...BEAUTY,
  ...TEACHERS,
  ...HEALTH,
  ...STAYS,
  ...OUTINGS,
  ...TOWN_SHOPS,
  ...CORNER_SHOPS,
  ...[...CRAFTS, ...ISLAND_SHOPS].map(madeHere),
];
