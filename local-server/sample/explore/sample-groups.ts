import type { Business } from '../../store/town';

/** Businesses that are groups, with how many they are and what they say to guests. */
export const GROUPS: Record<string, Business['group']> = {
  'women-of-the-creek': {
    group: 'women',
    members: 24,
    note: 'Each seedling and each lunch is paid to the woman who raised it.',
  },
  'ukili-weavers': {
    group: 'women',
    members: 16,
    note: 'Each piece is paid to the woman who made it. Her name is under the handle.',
  },
  'alley-walkers': {
    group: 'youth',
    members: 11,
    note: 'We grew up in these lanes. Your walk pays for school books.',
  },
  'kipungani-together': {
    group: 'coop',
    members: 38,
    note: 'One till for the whole village, counted aloud on Fridays.',
  },
};
