import type { Row } from './row';

/** What travellers sent to their circle; the team reads it first. */
export const STORIES: Row[] = [
  {
    by: 'tom',
    at: '0 08:40',
    area: 'Shela',
    says: 'I asked the way to the beach and was walked there, by a man, his son, and a goat who had somewhere else to be.',
    shows: 'goats',
    circle: 'stories',
    held: true,
  },
  {
    by: 'brandt',
    at: '1 19:05',
    area: 'Manda',
    says: 'Our daughter has given every turtle a name. There were eleven. We now know eleven names.',
    shows: 'turtles',
    circle: 'stories',
    held: true,
  },
  {
    by: 'lucas',
    at: '2 21:30',
    area: 'Zandrel Town',
    says: 'Four days alone, and I have not eaten alone once.',
    circle: 'stories',
    held: true,
  },
];
