import type { Html } from '../../../shell/markup';
import { FIGURES } from './figures';
import { SCENES } from './scenes/scenes';

/**
 * How a figure is drawn: 100 units to the height of its kind, its feet or its water line at (0, 0), up is negative y,
 * facing right.
 */
export interface Drawn {
  /** With detail it has a face, seams and folds. */
  still(detail: boolean): Html;
  /** Its parts move by themselves; left out, it is drawn still. */
  moving?(): Html;
}

/** All drawings, by the art key of their kind. */
export const DRAWINGS: Record<string, Drawn> = { ...FIGURES, ...SCENES };
