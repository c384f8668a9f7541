import { ANIMALS } from './animals';
import { BOATS } from './boats';
import { PEOPLE } from './people';
import type { Drawn } from './pieces';
import { THINGS } from './things';

/** Single people, animals, boats and plants. */
export const FIGURES: Record<string, Drawn> = { ...PEOPLE, ...ANIMALS, ...BOATS, ...THINGS };
