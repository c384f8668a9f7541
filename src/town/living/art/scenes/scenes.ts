import type { Drawn } from '../drawings';

/** Small scenes of several people at work or at play. */
export const SCENES: Record<string, Drawn> = {};
