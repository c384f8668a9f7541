import { FIGURES } from './figures';
import type { Drawn } from './pieces';
import { SCENES } from './scenes/scenes';

/** All drawings, by the art key of their kind. */
export const DRAWINGS: Record<string, Drawn> = { ...FIGURES, ...SCENES };
