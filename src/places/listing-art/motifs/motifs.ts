import { CRAFTS } from './crafts';
import { FOOD } from './food';
import { HOMES } from './homes';
import { HOUSEHOLD } from './household';
import { LEISURE } from './leisure';
import { MARKET } from './market';
import type { PaletteKey } from './palettes';
import { PHARMACY } from './pharmacy';
import { AT_SEA } from './sea';
import { TRAVEL } from './travel';
import { WORK } from './work';

/** The drawings for listings. Each stands on the shadow at 60, 101 and reads in every palette. */
export const K28_ART = {
  ...CRAFTS,
  ...MARKET,
  ...HOUSEHOLD,
  ...AT_SEA,
  ...TRAVEL,
  ...PHARMACY,
  ...FOOD,
  ...HOMES,
  ...WORK,
  ...LEISURE,
};

type MotifKey = keyof typeof K28_ART;

/** A motif and its palette. */
export type Look = readonly [MotifKey, PaletteKey];
