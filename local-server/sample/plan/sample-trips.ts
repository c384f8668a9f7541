/*
 * Makes the sample group trips as rows for the town's store. The trips are written with offsets
 * from today, and sampleTrips turns these into dates at each call, so the trips stay ahead however
 * old the sample is. It also gives each trip an id, the day on which it is decided, worked out
 * from its first day, and the same deposit figure of 30. The rows are returned to the caller and
 * not put into the town here.
 */
import type { GroupTrip } from '../../../src/plan/group-trips/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { decidesFor } from '../../plan/group-trips/places';
import { nextId, type RowOf, type Town } from '../../store/town';

type KeptGroupTrip = RowOf<'group_trips'>;

/**
 * Leaves out what sampleTrips fills in and what a sample trip does not state, such as who joined.
 * Fields added to GroupTrip as required will have to be written in TRIPS too.
 */
interface Row
  extends Omit<GroupTrip, 'id' | 'starts' | 'ends' | 'joined' | 'group' | 'mine' | 'parts' | 'deposit_pct'> {
  /** Days from today, and how many it lasts. */
  first: number;
  /**
   * An offset from today like first, not a length: 20 to 23 makes four days, the same number as
   * the entries under days.
   */
  last: number;
  /**
   * Not taken out in sampleTrips, so it is kept with the trip as it stands.
   */
  others: number;
  /**
   * May be left out here, since sampleTrips puts an empty list in its place and the kept trip has
   * one in any case.
   */
  parts?: GroupTrip['parts'];
}

/**
 * A day is either a plain line or a title with a text. The draft at the end may be thinner than
 * the live trips: it lasts seven days, from 60 to 66, but has one line for them and nothing under
 * includes.
 */
const TRIPS: Row[] = [
  {
    slug: 'festival-from-nairobi',
    title: 'Nairobi to the Zandrel Cultural Festival',
    line: 'Four days of donkeys, poems and dhows, with people who will be friends by the second one',
    first: 20,
    last: 23,
    from_city: 'Nairobi',
    img: '/img/p/ev-ev1.webp',
    price_pp: 38_500,
    min: 6,
    max: 14,
    others: 4,
    days: [
      {
        title: 'In by the morning flight',
        text: 'Boat to Shela, lunch on a roof, first walk through the lanes',
      },
      { title: 'The races', text: 'Donkeys before noon, dhows after, and a bench in the shade for both' },
      { title: 'Poems and henna', text: 'An evening in the old town where everybody knows the last line' },
      'Breakfast, a swim, and the boat back to the plane',
    ],
    includes: 'Flights, three nights, breakfasts, all boats, the seafront pass',
    parts: [
      { key: 'p1', name: 'Sunset sail', private_add: 6000 },
      { key: 'p2', name: 'Boat from the airport', private_add: 2500 },
    ],
    status: 'live',
  },
  {
    slug: 'long-weekend-under-sail',
    title: 'A long weekend under sail',
    line: 'Three islands, two captains, and no shoes until Monday',
    first: 11,
    last: 13,
    from_city: 'Mombasa',
    img: '/img/p/item-sail-manda.webp',
    price_pp: 24_000,
    min: 6,
    max: 20,
    others: 9,
    days: [
      { title: 'Out with the tide', text: 'Manda, and lunch on the sand' },
      { title: 'The long leg', text: 'Pate before the heat, the ruins after it' },
      'Home on the last of the wind',
    ],
    includes: 'Two nights in a guest house, meals on board, life jackets in every size',
    parts: [{ key: 'p1', name: 'A cabin of your own on shore', private_add: 4500 }],
    status: 'live',
  },
  {
    slug: 'teachers-by-the-sea',
    title: 'Teachers by the sea',
    line: 'Five quiet days for people who talk all year',
    first: 33,
    last: 37,
    from_city: 'Nairobi',
    img: '/img/p/item-stay-shella-banda.webp',
    price_pp: 19_500,
    min: 10,
    max: 16,
    others: 7,
    days: [
      'Arrive, sleep',
      'A walk, and a class in which you sit at the back',
      'Nothing at all',
      'Sail',
      'Home',
    ],
    includes: 'Bus and boat, four nights, breakfast, one sail',
    sponsor: { name: 'Festival Committee', logo: '', link: 'https://festival.zandrel.example/' },
    status: 'live',
  },
  {
    slug: 'builders-week',
    title: 'Coral, lime and mangrove: a week with the builders',
    line: 'Learn to plaster a wall that will outlive you',
    first: 60,
    last: 66,
    from_city: 'Nairobi',
    img: '/img/p/item-dhow-matondoni.webp',
    price_pp: 42_000,
    min: 5,
    max: 10,
    others: 0,
    days: ['To be settled with the masons'],
    includes: '',
    status: 'draft',
  },
];

/** Trips that lie ahead, so that there is always one to join. */
export const sampleTrips = (town: Town): KeptGroupTrip[] =>
  TRIPS.map(({ first, last, parts = [], ...trip }) => ({
    ...trip,
    id: nextId(town),
    starts: townDay(first),
    ends: townDay(last),
    parts,
    deposit_pct: 30,
    decides: decidesFor(townDay(first)),
  }));
