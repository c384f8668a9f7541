/*
 * Holds what the sample boats show beyond their bare entry in the fleet: their stories, keepers,
 * crew, papers and trips. The boat's id ties it all together, so an id changed in one table must
 * change in the others and in the fleet. The mates are written down once and read in two ways: as
 * sailors with a profile, and as the crew of a given boat. Papers are built on each call, so that
 * their expiry dates stay ahead of today.
 */
import type { ServerItem } from '../../../src/places/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Sailor } from '../../boats/captains/sailors';
import type { BoatStory, KeptBoat } from '../../boats/kept-boats';
import type { KeptPaper } from '../../server/papers';

/** What the boats that sell trips tell of themselves, by id. */
export const BOAT_PAGES: Record<number, BoatStory> = {
  11: {
    kind: 'Sailing dhow',
    badges: ['Lanterns', 'Ginger tea'],
    length_m: 12,
    rating: { stars: 4.9, reviews: 148 },
    photos: [
      '/img/p/item-sail-sunset.webp',
      '/uploads/sunset-sail.webm',
      '/img/p/item-sail-manda.webp',
      '/uploads/friends-dusk.webp',
    ],
    about:
      'Built in Matondoni by eye and launched with forty people pushing. The lamps are lit at seven, the ginger tea is ready before.',
    comfort: ['shade', 'cushions', 'coolbox', 'sails', 'firstaid', 'radio', 'ladder'],
    rules: { shoes: 'off', music: 'no', food: 'yes', alcohol: 'byo', smoking: 'no' },
    kids_jackets: 4,
  },
  12: {
    kind: 'Sailing dhow',
    badges: ['Cushions', 'Toilet on board'],
    length_m: 14,
    rating: { stars: 4.8, reviews: 96 },
    photos: ['/img/p/item-exp-0001.webp', '/uploads/sail-loft.webp', '/img/p/item-kiwayu-escape.webp'],
    about:
      'Long enough to sleep on, quiet enough to do it. Omar has patched the big sail so often that none of the first cloth is left.',
    comfort: ['cushions', 'toilet', 'kitchen', 'sails', 'firstaid', 'gps', 'shade'],
    rules: { shoes: 'off', music: 'yes', food: 'yes', alcohol: 'no', smoking: 'no' },
    kids_jackets: 2,
  },
  13: {
    kind: 'Mashua',
    badges: ['Masks and fins', 'Shade'],
    length_m: 9.5,
    rating: { stars: 4.9, reviews: 71 },
    photos: ['/img/p/item-sail-manda.webp', '/uploads/reef.webp', '/img/p/item-kip-beach.webp'],
    about:
      'Small, steady and painted every January by whoever is visiting. There is a step at the side, and cake in the tin.',
    comfort: ['shade', 'snorkel', 'ladder', 'cushions', 'firstaid', 'sails'],
    rules: { shoes: 'off', music: 'yes', food: 'yes', alcohol: 'no', smoking: 'no' },
    kids_jackets: 8,
  },
  14: {
    kind: 'Speedboat',
    badges: ['Rods and bait', 'Cool box'],
    length_m: 8,
    rating: { stars: 4.6, reviews: 58 },
    photos: ['/img/p/item-fish-charter.webp', '/uploads/big-game.webm', '/uploads/big-fish.webp'],
    about:
      'Two fighting chairs, six rods and a thermos that has seen more sunrises than you. Goes out when others come in.',
    comfort: ['fishing', 'coolbox', 'radio', 'gps', 'firstaid', 'shade'],
    rules: { shoes: 'ok', music: 'no', food: 'yes', alcohol: 'byo', smoking: 'yes' },
    kids_jackets: 1,
  },
  20: {
    kind: 'Motor boat',
    badges: [],
    length_m: 7.5,
    photos: ['/uploads/small-boat.webp'],
    about: 'Carries the post, the bread and whoever is late. The engine is older than its captain’s son.',
    comfort: ['shade', 'firstaid'],
    rules: { shoes: 'ok', smoking: 'no' },
    kids_jackets: 3,
  },
  23: {
    kind: 'Mashua',
    badges: [],
    length_m: 8,
    photos: ['/uploads/hauled-boat.webp'],
    about: 'Back from the yard with a new keel and the old name. She waits for one piece of paper.',
    comfort: ['sails', 'cushions', 'shade'],
    rules: { shoes: 'off', alcohol: 'no', smoking: 'no' },
    kids_jackets: 2,
  },
};

/** The businesses whose boats have no owner with an account, by their slugs. */
export const KEPT_BY: Record<number, string> = {
  12: 'nyota-sails',
  13: 'mwanaidi-and-the-wind',
  14: 'dark-blue-charters',
  24: 'nyota-sails',
  25: 'mwanaidi-and-the-wind',
  26: 'dark-blue-charters',
};

/**
 * Only what differs from mate to mate is written down; SAMPLE_CREW adds the rest. Their ids start
 * at 101, clear of the captains, who are numbered from 1 by their place in a list of their own.
 * Both kinds are referred to by the same sort of id: the fleet names 106 as the captain of boat
 * 23.
 */
type Mate = Pick<Sailor, 'id' | 'name' | 'photo' | 'years' | 'trips' | 'languages' | 'bio'> & {
  /**
   * The keys are boat ids and the values are roles, so a mate can work on several boats but has
   * one role on each: 101 handles the sails on 11 and 12 and is plain crew on 20. The role
   * "captain" is treated apart, both for the licence and in crewOf.
   */
  on: Record<number, string>;
};

/** Who works on the boats beside their captains: what each does, by the boats' ids. */
const MATES: Mate[] = [
  {
    id: 101,
    name: 'Otieno Odhiambo',
    photo: '/uploads/face-otieno.webp',
    on: { 11: 'sail', 12: 'sail', 20: 'crew' },
    years: 8,
    trips: 930,
    languages: 'Kiswahili, English, Dholuo',
    bio: 'Came for one season, eight seasons ago. Ties knots behind his back to win tea.',
  },
  {
    id: 102,
    name: 'Halima Shee',
    photo: '/uploads/face-halima.webp',
    on: { 12: 'cook' },
    years: 12,
    trips: 640,
    languages: 'Kiswahili, English',
    bio: 'One flame, one pot, and a coconut sauce that people write home about.',
  },
  {
    id: 103,
    name: 'Zuhura Ali',
    photo: '/uploads/face-zuhura.webp',
    on: { 13: 'guide' },
    years: 4,
    trips: 210,
    languages: 'Kiswahili, English, French',
    bio: 'Knows the turtles by their scratches, and which of them does not like cameras.',
  },
  {
    id: 104,
    name: 'Swaleh Kombo',
    photo: '',
    on: { 14: 'fishing' },
    years: 15,
    trips: 1700,
    languages: 'Kiswahili',
    bio: 'Says little until a line runs out. Then he says where the fish will be in a minute.',
  },
  {
    id: 105,
    name: 'Bwanaheri Famau',
    photo: '',
    on: { 11: 'cook' },
    years: 19,
    trips: 1120,
    languages: 'Kiswahili, Italian',
    bio: 'Grills on a rolling deck and has never dropped a fish that did not want to go.',
  },
  {
    id: 106,
    name: 'Shali Bwana',
    photo: '',
    on: { 23: 'captain' },
    years: 11,
    trips: 300,
    languages: 'Kiswahili, English',
    bio: 'The younger of the brothers. Sails closer to the sandbank, and tells you so.',
  },
  {
    id: 107,
    name: 'Athman Kale',
    photo: '',
    on: { 23: 'sail' },
    years: 2,
    trips: 60,
    languages: 'Kiswahili, English',
    bio: 'Learns the ropes. There are eleven of them.',
  },
];

/**
 * "on" is dropped here, because a sailor's profile has no place for it; who works where is
 * answered by crewOf. Nobody has rated the mates yet, hence null stars with 0 reviews rather than
 * a rating of zero. A licence counts as seen only for a mate who is captain of some boat, which
 * here is 106 alone.
 */
export const SAMPLE_CREW: Sailor[] = MATES.map(({ on, ...mate }) => ({
  ...mate,
  sample: false,
  stars: null,
  reviews: 0,
  headline: '',
  tags: [],
  licence_seen: Object.values(on).includes('captain'),
}));

/**
 * A captain is left out, since the boat names its captain in a field of its own and he would
 * otherwise appear twice. Boat 23 has 106 as captain and 107 at the sails, so only 107 is
 * returned; boat 11 gives 101 and 105, in the order of the list. A boat without mates gets an
 * empty list.
 */
export const crewOf = (boat: number): KeptBoat['crew'] =>
  MATES.flatMap(({ id, on }) => (on[boat] && on[boat] !== 'captain' ? { person: id, role: on[boat] } : []));

/**
 * A paper is in order unless "more" says otherwise; it is spread last, so it can replace any
 * field. The number follows from the id, so id 1 becomes KMA-4101, and two papers with the same id
 * would share a number as well. "days" counts from today: 20 makes a paper that runs out soon.
 */
const paper = (id: number, kind: string, days: number, more: Partial<KeptPaper> = {}): KeptPaper => ({
  id,
  kind,
  number: `KMA-${4100 + id}`,
  expires: townDay(days),
  status: 'ok',
  note: '',
  ...more,
});

/**
 * Goes with the status "rejected" as the note on the registration of boat 23. Papers that are in
 * order keep an empty note.
 */
const REFUSED = 'The number on the photo is not the one that is painted on the boat.';

/** What the first captain's boats have shown: all is well, one runs out soon, one was refused. */
export const papersOf = (boat: number): KeptPaper[] | undefined =>
  ({
    11: [paper(1, 'boat_reg', 240), paper(2, 'insurance', 300)],
    20: [paper(3, 'boat_reg', 20)],
    23: [paper(4, 'boat_reg', 300, { status: 'rejected', note: REFUSED })],
  })[boat];

/**
 * The keys of the table below must match a listing's ref or title to the letter. Each boat_id is a
 * boat of the fleet, and max_people stays within its seats: boat 13 has 10, and its trips take 8
 * or 10. A trip may also take fewer than would fit, as the overnight sail does with 8 on a boat
 * for 14. Times are in minutes, so 1080 is 18 hours.
 */
type SeaTrip = Pick<ServerItem, 'boat_id' | 'minutes' | 'shared' | 'helpers_free' | 'food' | 'max_people'>;

/** The trips that boats sell, by the packaged listing or by the title. */
export const SEA_TRIPS: Record<string, SeaTrip> = {
  'sail-sunset': { boat_id: 11, minutes: 120, shared: true, helpers_free: true, food: false, max_people: 12 },
  'sail-manda': { boat_id: 11, minutes: 360, shared: true, helpers_free: true, food: true, max_people: 10 },
  'exp-0001': { boat_id: 11, minutes: 150, shared: false, helpers_free: true, food: true, max_people: 12 },
  'Lantern dinner on deck': { boat_id: 11, minutes: 180, shared: true, food: true, max_people: 12 },
  'Snorkel the coral garden': { boat_id: 13, minutes: 150, shared: true, helpers_free: true, max_people: 8 },
  'Snorkelling at Manda Toto': { boat_id: 13, minutes: 240, shared: true, food: true, max_people: 10 },
  'Sunset and cardamom cake': {
    boat_id: 13,
    minutes: 110,
    shared: true,
    helpers_free: true,
    food: true,
    max_people: 10,
  },
  'Dolphins before breakfast': { boat_id: 13, minutes: 165, shared: true, food: true, max_people: 10 },
  'Sunset sail with Captain Omar': { boat_id: 12, minutes: 120, shared: true, max_people: 14 },
  'Overnight sail to Kiwayu': {
    boat_id: 12,
    minutes: 1080,
    shared: false,
    helpers_free: true,
    food: true,
    max_people: 8,
  },
  'Island hopping to Kiwayu bay': { boat_id: 12, minutes: 540, shared: true, food: true, max_people: 14 },
  'Night fishing with lamps': { boat_id: 14, minutes: 180, shared: true, max_people: 6 },
  'fish-open': { boat_id: 14, minutes: 330, shared: true, max_people: 8 },
  'fish-charter': { boat_id: 14, minutes: 480, shared: false, helpers_free: true, food: true, max_people: 6 },
  'Private speedboat to Kiwayu': { boat_id: 14, minutes: 90, shared: false, max_people: 8 },
};
