import type { Happening } from '../../../store/happenings';
import { becomes } from '../changes';
import { doubts } from './doubts';
import { hangingOn } from './leans';

/**
 * A booking may not take place, and its guest has chosen nothing: when somebody would begin to cook or set out for it, what
 * hangs on it ends with its money. What is said by mistake can be taken back for a while.
 */

const A_WHILE = 30 * 60_000;

export const unsureTimes: Happening = {
  due: town =>
    doubts(town).flatMap(doubt =>
      hangingOn(town, doubt).flatMap(({ waits }) =>
        waits
          ? {
              at: Math.max(waits.until, doubt.since + A_WHILE),
              happen: () => waits.off(becomes({ ...doubt, now: 'unsure' })),
            }
          : [],
      ),
    ),
};
