import type { FoodOrder, KitchenInfo } from './types';

/** What the screens of the kitchens share. */
export const V346 = {
  /** The kitchens and when they were read; none before that. */
  k: null as KitchenInfo[] | null,
  kAt: 0,
  /** The order whose tracker was opened last, by its code and as it was read. */
  cur: '',
  o: null as FoodOrder | null,
  /** The recording under way. */
  rec: null as MediaRecorder | null,
  /** The tabs of My kitchen and of the team's console. */
  tab: 'orders',
  team: 'board',
};
