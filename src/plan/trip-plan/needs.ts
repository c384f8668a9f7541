import { joined } from '../../shell/text/text';
import type { Word } from '../../words';
import type { TripPlan } from './types';

/** What guests need, for the people who look after them. */
export const NEEDS: Record<string, [sign: string, name: Word]> = {
  access: ['♿', 'Step-free / wheelchair'],
  boat: ['🛶', 'Help getting into boats'],
  halal: ['🥘', 'Halal food'],
  veg: ['🥗', 'Vegetarian'],
  prayer: ['🕌', 'Prayer times in the plan'],
  water: ['🌊', 'Not confident in water'],
  quiet: ['🤫', 'Quiet & private'],
};

/** The same as a business reads it, in English, with what they wrote themselves. */
export const needsIn = ({ needs = {}, more = '' }: TripPlan): string =>
  joined(
    ...Object.entries(NEEDS).map(([key, [, name]]) => needs[key] === true && name),
    String(needs.notes ?? '').trim(),
    more.trim(),
  );
