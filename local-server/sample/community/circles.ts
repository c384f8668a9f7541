import type { Circle } from '../../../src/community/types';

/** What people of the sample town like to talk about among themselves, by the keys that its posts name. */
export const CIRCLES = {
  stories: {
    id: 1,
    name: 'Travellers’ stories',
    icon: 'book',
    about: 'What happened to you on the way, large or small',
    first: true,
  },
  families: {
    id: 2,
    name: 'Families',
    icon: 'people',
    about: 'With children, prams, and grandparents',
    first: false,
  },
  alone: {
    id: 3,
    name: 'Travelling alone',
    icon: 'compass',
    about: 'Find company for a meal, a sail or a walk',
    first: false,
  },
  kitchens: {
    id: 4,
    name: 'Cooks and eaters',
    icon: 'dele',
    about: 'Recipes, markets, and where it tastes best today',
    first: false,
  },
  boats: {
    id: 5,
    name: 'Boats and wind',
    icon: 'dhow',
    about: 'For people who look at the sky first',
    first: false,
  },
} satisfies Record<string, Omit<Circle, 'posts'>>;

export type CircleKey = keyof typeof CIRCLES;
