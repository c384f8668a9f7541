import type { DayPlan } from './types';

export type TripStyle = 'activities' | 'both' | 'stay' | 'business';

/** What the Plan tab was told, as long as the app is open. */
export const P = {
  style: 'both' as TripStyle,
  /** Shillings a day; 0 is no bound. */
  min: 0,
  max: 0,
  /** Empty for anywhere. */
  area: '',
  /** App ids of the activities that were ticked, in that order. */
  picks: new Set<string>(),
  useLiked: true,
  nights: 1,
  plan: null as DayPlan | null,
  /** Its lines in the cart, so that it is there only once. */
  inCart: [] as string[],
  /** All activities are listed, not only the best. */
  all: false,
};
