import type { BoatSummary, CaptainCard } from '../../src/places/types';

/** Who sails, by id. */
export const CAPTAINS: Record<number, CaptainCard> = {
  1: {
    id: 1,
    name: 'Salim Bwana',
    rating: { stars: 4.9 },
    trips: 1240,
    headline: 'Knows the channel by its smell.',
  },
  2: {
    id: 2,
    name: 'Omar Kassim',
    rating: { stars: 4.8 },
    trips: 860,
    headline: 'Sings only when the wind drops.',
  },
  3: {
    id: 3,
    name: 'Mwanaidi Ali',
    rating: { stars: 4.9 },
    trips: 410,
    headline: 'Third generation at the tiller, first to bring cake.',
  },
  4: {
    id: 4,
    name: 'Bakari Lali',
    rating: { stars: 4.6 },
    trips: 2100,
    headline: 'Has never been late. The sun has.',
  },
};

/** The boats that sell trips; the captain is given by id. */
export const BOATS: (Omit<BoatSummary, 'captain'> & { captain: number })[] = [
  {
    id: 11,
    name: 'Peponi Breeze',
    kind: 'Sailing dhow',
    photo: '/img/p/item-sail-sunset.webp',
    captain: 1,
    badges: ['Life-jackets for all', 'Lanterns', 'Ginger tea'],
  },
  {
    id: 12,
    name: 'Nyota ya Bahari',
    kind: 'Sailing dhow',
    photo: '/img/p/item-exp-0001.webp',
    captain: 2,
    badges: ['Cushions', 'Toilet on board'],
  },
  {
    id: 13,
    name: 'Upole',
    kind: 'Mashua',
    photo: '/img/p/item-sail-manda.webp',
    captain: 3,
    badges: ['Masks and fins', 'Shade'],
  },
  {
    id: 14,
    name: 'Radi',
    kind: 'Speedboat',
    photo: '/img/p/item-fish-charter.webp',
    captain: 4,
    badges: ['Rods and bait', 'Cool box'],
  },
];
