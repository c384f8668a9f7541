import { ANIMALS } from './animals';
import { BOATS } from './boats';
import type { Drawn } from './drawings';
import { PEOPLE } from './people';
import { THINGS } from './things';

/** Single people, animals, boats and plants. */
export const FIGURES: Record<string, Drawn> = { ...PEOPLE, ...ANIMALS, ...BOATS, ...THINGS };
