import type { AudioWalk } from './types';

/** The audio walk that somebody is on. */
export const V3W = {
  list: [] as AudioWalk[],
  w: null as AudioWalk | null,
  /** Stops that were heard since the walk was opened, the latest last. */
  played: new Set<number>(),
  /** Follows the walker, whatever else is open. */
  watch: undefined as number | undefined,
  /** The recording that plays. */
  a: null as HTMLAudioElement | null,
};
