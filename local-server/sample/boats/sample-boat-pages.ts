import type { ServerItem } from '../../../src/places/types';
import type { BoatMore, CrewMember } from '../../boats/pages/pages';

/** What the pages of the boats that sell trips tell beyond the fleet's own records, by the boat's id. */
export const BOAT_PAGES: Record<number, BoatMore> = {
  11: {
    length_m: 12,
    business: 'salim-and-brothers',
    rating: { stars: 4.9, reviews: 148 },
    photos: ['/uploads/sunset-sail.webm', '/img/p/item-sail-manda.webp', '/uploads/friends-dusk.webp'],
    about:
      'Built in Matondoni by eye and launched with forty people pushing. The lamps are lit at seven, the ginger tea is ready before.',
    comfort: ['shade', 'cushions', 'coolbox', 'sails', 'firstaid', 'radio', 'ladder'],
    rules: { shoes: 'off', music: 'no', food: 'yes', alcohol: 'byo', smoking: 'no' },
    kids_jackets: 4,
  },
  12: {
    length_m: 14,
    business: 'nyota-sails',
    rating: { stars: 4.8, reviews: 96 },
    photos: ['/uploads/sail-loft.webp', '/img/p/item-kiwayu-escape.webp'],
    about:
      'Long enough to sleep on, quiet enough to do it. Omar has patched the big sail so often that none of the first cloth is left.',
    comfort: ['cushions', 'toilet', 'kitchen', 'sails', 'firstaid', 'gps', 'shade'],
    rules: { shoes: 'off', music: 'yes', food: 'yes', alcohol: 'no', smoking: 'no' },
    kids_jackets: 2,
  },
  13: {
    length_m: 9.5,
    business: 'mwanaidi-and-the-wind',
    rating: { stars: 4.9, reviews: 71 },
    photos: ['/uploads/reef.webp', '/img/p/item-kip-beach.webp'],
    about:
      'Small, steady and painted every January by whoever is visiting. There is a step at the side, and cake in the tin.',
    comfort: ['shade', 'snorkel', 'ladder', 'cushions', 'firstaid', 'sails'],
    rules: { shoes: 'off', music: 'yes', food: 'yes', alcohol: 'no', smoking: 'no' },
    kids_jackets: 8,
  },
  14: {
    length_m: 8,
    business: 'dark-blue-charters',
    rating: { stars: 4.6, reviews: 58 },
    photos: ['/uploads/big-game.webm', '/uploads/big-fish.webp'],
    about:
      'Two fighting chairs, six rods and a thermos that has seen more sunrises than you. Goes out when others come in.',
    comfort: ['fishing', 'coolbox', 'radio', 'gps', 'firstaid', 'shade'],
    rules: { shoes: 'ok', music: 'no', food: 'yes', alcohol: 'byo', smoking: 'yes' },
    kids_jackets: 1,
  },
};

/** Who works on the boats beside their captains. */
export const CREW: CrewMember[] = [
  {
    id: 101,
    name: 'Otieno Odhiambo',
    photo: '/uploads/face-otieno.webp',
    role_label: 'Sail hand',
    boats: [11, 12],
    years: 8,
    trips: 930,
    langs: 'Kiswahili, English, Dholuo',
    bio: 'Came for one season, eight seasons ago. Ties knots behind his back to win tea.',
  },
  {
    id: 102,
    name: 'Halima Shee',
    photo: '/uploads/face-halima.webp',
    role_label: 'Cook',
    boats: [12],
    years: 12,
    trips: 640,
    langs: 'Kiswahili, English',
    bio: 'One flame, one pot, and a coconut sauce that people write home about.',
  },
  {
    id: 103,
    name: 'Zuhura Ali',
    photo: '/uploads/face-zuhura.webp',
    role_label: 'Snorkel guide',
    boats: [13],
    years: 4,
    trips: 210,
    langs: 'Kiswahili, English, French',
    bio: 'Knows the turtles by their scratches, and which of them does not like cameras.',
  },
  {
    id: 104,
    name: 'Swaleh Kombo',
    role_label: 'Fishing mate',
    boats: [14],
    years: 15,
    trips: 1700,
    langs: 'Kiswahili',
    bio: 'Says little until a line runs out. Then he says where the fish will be in a minute.',
  },
];

type SeaTrip = Pick<ServerItem, 'boat_id' | 'minutes' | 'shared' | 'helpers_free' | 'food' | 'max_people'>;

/** The trips that boats sell, by the packaged listing or by the title. */
export const SEA_TRIPS: Record<string, SeaTrip> = {
  'sail-sunset': { boat_id: 11, minutes: 120, shared: true, helpers_free: true, food: false, max_people: 12 },
  'sail-manda': { boat_id: 11, minutes: 360, shared: true, helpers_free: true, food: true, max_people: 10 },
  'exp-0001': { boat_id: 11, minutes: 150, shared: false, helpers_free: true, food: true, max_people: 12 },
  'Full-moon dinner on deck': { boat_id: 11, minutes: 180, shared: true, food: true, max_people: 12 },
  'Snorkel the coral garden': { boat_id: 13, minutes: 150, shared: true, helpers_free: true, max_people: 8 },
  'Snorkelling at Manda Toto': { boat_id: 13, minutes: 240, shared: true, food: true, max_people: 10 },
  'Sunset and cardamom cake': {
    ...{ boat_id: 13, minutes: 110, shared: true, helpers_free: true, food: true, max_people: 10 },
  },
  'Dolphins before breakfast': { boat_id: 13, minutes: 165, shared: true, food: true, max_people: 10 },
  'Sunset sail with Captain Omar': { boat_id: 12, minutes: 120, shared: true, max_people: 14 },
  'Overnight sail to Kiwayu': {
    ...{ boat_id: 12, minutes: 1080, shared: false, helpers_free: true, food: true, max_people: 8 },
  },
  'Island hopping to Kiwayu bay': { boat_id: 12, minutes: 540, shared: true, food: true, max_people: 14 },
  'Night fishing with lamps': { boat_id: 14, minutes: 180, shared: true, max_people: 6 },
  'fish-open': { boat_id: 14, minutes: 330, shared: true, max_people: 8 },
  'fish-charter': { boat_id: 14, minutes: 480, shared: false, helpers_free: true, food: true, max_people: 6 },
  'Private speedboat to Kiwayu': { boat_id: 14, minutes: 90, shared: false, max_people: 8 },
};
