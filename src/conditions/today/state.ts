import type { MapPoint } from '../../map/types';
import type { WalkTarget } from '../../town/walking/walk-search';

export type TodayTab = 'today' | 'pass' | 'taste' | 'hunt' | 'story' | 'nature' | 'words';

/** The Today sheet: it opens on the tab that was used last. */
export const K19S = {
  tab: 'today' as TodayTab,
  /** Where the person was when the way was last measured. */
  last: null as MapPoint | null,
  /** The houses that the last search for the own one found. */
  hc: [] as WalkTarget[],
};
