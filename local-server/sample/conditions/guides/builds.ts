import type { DhowBuild } from '../../../../src/conditions/guides/types';

/** The boats on the beach of the sample town's builders. */
export const BUILDS: DhowBuild[] = [
  {
    id: 1,
    name: 'The long one without a name',
    kind: 'jahazi',
    length_m: 14.5,
    builder: 'Matondoni Boatyard',
    photo: '/img/p/item-dhow-matondoni.webp',
    stage: 'planking',
    story:
      'Eleven planks a side so far, each bent over a slow fire. She gets her name on the day she floats, and not a day before.',
    shop: 'matondoni-boatyard',
  },
  {
    id: 2,
    name: 'Subira II',
    kind: 'mashua',
    length_m: 8,
    builder: 'Matondoni Boatyard',
    photo: '/uploads/hauled-boat.webp',
    stage: 'finishing',
    story: 'Caulked with cotton and shark oil. The sail is being sewn two doors up the lane.',
    for_sale: true,
    price: 850_000,
    shop: 'matondoni-boatyard',
  },
  {
    id: 3,
    name: 'A dau for two cousins',
    kind: 'dau',
    length_m: 5.2,
    builder: 'On the beach at Kipungani',
    stage: 'frame',
    story: 'The ribs are mangrove, cut with a permit. The cousins come after school and hold the other end.',
  },
  {
    id: 4,
    name: 'Nyota ya Asubuhi',
    kind: 'mashua',
    length_m: 9.1,
    builder: 'Matondoni Boatyard',
    photo: '/img/p/item-sail-manda.webp',
    stage: 'launched',
    story: 'Forty people and one drum brought her down the beach at high water. She races now.',
  },
];
