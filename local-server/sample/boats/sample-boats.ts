import type { BoatClass } from '../../../src/town/boats/fares';
import type { Sailor } from '../../boats/captains/sailors';
import { berthOf, type KeptBoat } from '../../boats/kept-boats';
import { BOAT_PAGES, crewOf, papersOf } from './sample-boat-pages';

type Row = Pick<Sailor, 'name' | 'years' | 'languages' | 'trips' | 'headline' | 'bio' | 'tags'> & {
  photo?: string;
  rated?: [stars: number, reviews: number];
};

/** Who sails; the place in the list is the id. The last is the sample of a profile. */
const SAILORS: Row[] = [
  {
    name: 'Salim Bwana',
    years: 24,
    languages: 'Kiswahili, English, Italian',
    rated: [4.9, 212],
    trips: 1240,
    headline: 'Knows the channel by its smell.',
    bio: 'Born two lanes from the jetty. Ginger tea is on board, the good stories cost nothing.',
    tags: ['calm', 'sunset', 'stories'],
  },
  {
    name: 'Omar Kassim',
    photo: 'face-omar',
    years: 17,
    languages: 'Kiswahili, English',
    rated: [4.8, 131],
    trips: 860,
    headline: 'Sings only when the wind drops.',
    bio: 'Sails without an engine whenever the wind lets him, and says so beforehand.',
    tags: ['sunset', 'music'],
  },
  {
    name: 'Mwanaidi Ali',
    photo: 'face-mwanaidi',
    years: 9,
    languages: 'Kiswahili, English, French',
    rated: [4.9, 88],
    trips: 410,
    headline: 'Third generation at the tiller, first to bring cake.',
    bio: 'Small jackets for small people, and a step so that grandmothers board like queens.',
    tags: ['family', 'calm', 'women'],
  },
  {
    name: 'Bakari Lali',
    photo: 'face-lali',
    years: 21,
    languages: 'Kiswahili, English, German',
    rated: [4.6, 174],
    trips: 2100,
    headline: 'Has never been late. The sun has.',
    bio: 'The airport run is his. If your flight is early, so is he.',
    tags: ['fast', 'airport'],
  },
  {
    name: 'Nassir Famau',
    photo: 'face-nassir',
    years: 6,
    languages: 'Kiswahili, English',
    rated: [4.7, 63],
    trips: 720,
    headline: 'Two engines, one gear: punctual.',
    bio: 'Carries schoolbags in the morning and surfboards in the afternoon.',
    tags: ['fast', 'luggage'],
  },
  {
    name: 'Swaleh Abdalla',
    photo: 'face-swaleh',
    years: 31,
    languages: 'Kiswahili, Arabic',
    rated: [4.8, 97],
    trips: 3050,
    headline: 'Was here before the jetty.',
    bio: 'Thirty-one years, one small scratch. He will show it to you.',
    tags: ['calm', 'stories'],
  },
  {
    name: 'Tima Shee',
    photo: 'face-tima',
    years: 5,
    languages: 'Kiswahili, English, Italian',
    rated: [5, 41],
    trips: 380,
    headline: 'Reads the tide and then the newspaper.',
    bio: 'Takes wheelchairs, prams and one very heavy cello. Ask.',
    tags: ['family', 'luggage', 'women'],
  },
  {
    name: 'Kassim Madi',
    photo: 'face-kassim',
    years: 14,
    languages: 'Kiswahili, English',
    rated: [4.5, 156],
    trips: 1890,
    headline: 'Thirty seats and a remark for each.',
    bio: 'Weddings, football teams, furniture. The big boat has seen it all and floated.',
    tags: ['groups', 'luggage'],
  },
  {
    name: 'Juma Athman',
    photo: 'face-juma',
    years: 0,
    languages: 'Kiswahili, English',
    trips: 12,
    headline: 'New at the tiller, raised under it.',
    bio: 'Licensed this month. His father sits in the bow and says nothing, loudly.',
    tags: ['calm'],
  },
  {
    name: 'Your name here',
    years: 10,
    languages: 'Kiswahili, English',
    rated: [4.8, 25],
    trips: 0,
    headline: '',
    bio: 'This is how a captain’s profile looks: a few honest lines, and one that makes people smile.',
    tags: ['calm', 'family'],
  },
];

const phoneOf = (sailor: number): string => `2547000003${String(sailor).padStart(2, '0')}`;

export const SAMPLE_SAILORS: Sailor[] = SAILORS.map(({ photo, rated, ...row }, place) => ({
  id: place + 1,
  phone: place ? phoneOf(place + 1) : '254700000002',
  photo: photo ? `/uploads/${photo}.webp` : '',
  ...row,
  sample: place === SAILORS.length - 1,
  stars: rated?.[0] ?? null,
  reviews: rated?.[1] ?? 0,
  licence_seen: true,
}));

/** "to" is the other end of a boat's usual way; a boat without one lies at its mooring. */
const FLEET: [
  id: number,
  name: string,
  number: string,
  boat: BoatClass,
  hp: number | null,
  seats: number,
  captain: number,
  home: string,
  to?: string,
][] = [
  [11, 'Peponi Breeze', 'ZNU 101', 'sail', null, 12, 1, 'shela'],
  [12, 'Nyota ya Bahari', 'ZNU 118', 'sail', null, 14, 2, 'zandrel-main', 'ras-kitau'],
  [13, 'Upole', 'ZNU 127', 'sail', 9, 10, 3, 'shela', 'manda-beach'],
  [14, 'Radi', 'ZNU 140', 'speed', 60, 8, 4, 'manda-airport', 'shela'],
  [15, 'Haraka Pole', 'ZNU 152', 'speed', 40, 10, 5, 'zandrel-main', 'manda-airport'],
  [16, 'Mzee wa Bahari', 'ZNU 163', 'slow', 15, 12, 6, 'shela', 'zandrel-main'],
  [17, 'Tulia', 'ZNU 171', 'slow', 15, 12, 7, 'zandrel-main', 'shela'],
  [18, 'Sote Pamoja', 'ZNU 189', 'big', 150, 30, 8, 'zandrel-main', 'shela'],
  [19, 'Kidogo Kidogo', 'ZNU 196', 'slow', 9, 8, 9, 'zandrel-mkomani', 'manda-beach'],
  [20, 'Salama', 'ZNU 204', 'slow', 25, 12, 1, 'shela'],
  [21, 'Ndovu', 'ZNU 211', 'big', 200, 40, 8, 'mokowe'],
  [22, 'Mfano', 'ZNU 000', 'slow', 15, 12, 10, 'zandrel-main'],
  [23, 'Tumaini', 'ZNU 226', 'sail', null, 9, 106, 'shela'],
  [24, 'Nyota Ndogo', 'ZNU 233', 'sail', null, 10, 2, 'zandrel-main'],
  [25, 'Keki', 'ZNU 240', 'sail', 9, 10, 3, 'shela'],
  [26, 'Samaki Wengi', 'ZNU 247', 'speed', 40, 8, 4, 'zandrel-main'],
];

/** They make the sails that guests start, and nothing else. */
const FOR_SAILS = [24, 25, 26];

/** The way that a boat of the practice town goes to and fro while nobody asks for it. */
export const BEATS: Record<number, string> = Object.fromEntries(
  FLEET.flatMap(([id, , , , , , , , to]) => (to ? [[id, to]] : [])),
);

function moored(jetty: string) {
  const berth = berthOf(jetty);
  return { from: berth, to: berth, left: 0, arrives: 0 };
}

/** Sailors with an account: the first captain and his brother. */
const OF_SALIM = [1, 106];

/** The fleet; the first captain's boats belong to the account of that name. */
export const sampleFleet = (salim: number): KeptBoat[] =>
  FLEET.map(([id, name, number, boat, hp, capacity, captain, home_jetty, to]) => ({
    id,
    name,
    number,
    class: boat,
    hp,
    capacity,
    captain,
    home_jetty,
    lifejackets: capacity + 2,
    // The first captain's number is that of the account.
    captain_phone: OF_SALIM.includes(captain) ? '' : phoneOf(captain),
    status: id === WAITS ? 'pending' : 'live',
    approved: id === WAITS || undefined,
    code: `B${number.slice(4)}`,
    owner: OF_SALIM.includes(captain) ? salim : 0,
    out: to ? { passengers: 0, leg: moored(home_jetty) } : undefined,
    page: BOAT_PAGES[id],
    crew: crewOf(id),
    papers: papersOf(id),
    no_rides: FOR_SAILS.includes(id) || undefined,
  }));

/** The team has approved it; one of its papers was refused. */
const WAITS = 23;
