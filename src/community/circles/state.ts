import type { Circles } from '../types';

/** The circles as they were read, and what of them is shown. */
export const K27 = {
  /** The circles as they were last read, and when that was. */
  cir: { circles: [], talk: [] } as Circles,
  cirAt: Number.NEGATIVE_INFINITY,
  /** The circle that is open; 0 for none. */
  cf: 0,
  /** What the page shows: everything, or the list of circles. */
  jt: '' as '' | 'c',
};
