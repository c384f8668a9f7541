import type { Drawn } from './drawings';

/** Single people, animals, boats and plants. */
export const FIGURES: Record<string, Drawn> = {};
