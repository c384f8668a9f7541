import type { ActorFacts } from '../types';

/** Who lives in the town, on every phone. */
export const ACTORS_DEFAULT: ActorFacts[] = [];
