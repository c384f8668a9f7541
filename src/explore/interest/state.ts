import type { CategoryKey } from '../../places/categories/category-tabs';
import { townDay } from '../../shell/calendar/dates';
import { storedJson } from '../../shell/storage/stored';

export type InterestKey = 'food' | 'exp' | 'ev' | 'boats' | 'shop';

/** What somebody feels like holds for the day on which they said so. */
const chosen = storedJson<{ d: string; k: InterestKey | '' }>('qz24-int', { d: '', k: '' });

const day = (): string => townDay().replace(/-0/g, '-');

export function interest(): InterestKey | '' {
  const { d, k } = chosen.get();
  return d === day() ? k : '';
}

/** The section of the explore sheet that has it. */
const SECTION: Record<InterestKey, CategoryKey> = {
  food: 'exp',
  exp: 'exp',
  ev: 'exp',
  boats: 'boats',
  shop: 'shop',
};

/** Explore leads with what somebody feels like today, else with the boats. */
export const leadingSection = (): CategoryKey => SECTION[interest() || 'boats'];

export const setInterest = (k: InterestKey | ''): boolean => chosen.set({ d: day(), k });
