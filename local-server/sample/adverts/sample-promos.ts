/*
 * Fills a town with adverts from a fixed table, each with dates around today and a made-up history
 * of views and taps. advertise walks the table: opened turns the words for the target into an
 * action, and counted invents the numbers, from which the clicks are summed. Nothing is random, so
 * the same row at the same place gets the same figures every time. Events and items must be in the
 * town first, since targets are looked up there.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import { BLANK, type KeptPromo } from '../../adverts/kept';
import { nextId, type Town } from '../../store/town';
import { sampleFilm } from '../discover/sample-clips';

/** What the town and its businesses advertise. */

interface Row extends Partial<Omit<KeptPromo, 'starts' | 'ends' | 'counted'>> {
  title: string;
  /** Days from today; open when left out. */
  first?: number;
  /**
   * Counted like the first day, and negative for what is over: -14 to -1 ended yesterday. Without
   * it the end stays empty.
   */
  last?: number;
  /** How many have seen it on a usual day; none for what has not run. */
  views?: number;
}

/**
 * Meant to be spread into a row, so that the clip and its poster come from the same film.
 */
const film = (name: string) => ({ clip: sampleFilm(name).url, image: sampleFilm(name).poster });

/** What they open is named by the title of a listing or an event. */
const ROWS: [opens: string, row: Row][] = [
  [
    'event Zandrel Cultural Festival',
    {
      name: 'Festival, first wave',
      title: 'Four days of boats, poems and donkeys',
      line: 'Zandrel Cultural Festival',
      tag: 'Festival',
      emoji: '🏮',
      scene: 'lantern',
      color1: '#3b2463',
      color2: '#8a1f24',
      pinned: true,
      last: 24,
      views: 96,
      cta: 'See the programme',
    },
  ],
  [
    'item Plant a mangrove',
    {
      name: 'Mangroves',
      title: 'Plant a mangrove, leave a forest',
      line: 'The women of the creek show you how',
      tag: 'Donate',
      emoji: '🌱',
      scene: 'palms',
      color1: '#1f7a4d',
      color2: '#173a63',
      views: 41,
      sort: 1,
    },
  ],
  [
    'shop:town-museums',
    {
      name: 'Museums, partner',
      title: 'Two museums before lunch',
      line: 'Cool rooms, old stories, good coffee',
      tag: 'Partner',
      emoji: '🏛',
      scene: 'stay',
      advertiser: 'Zandrel Museums',
      views: 38,
      sort: 2,
    },
  ],
  [
    'shop:makaa-grill',
    {
      title: 'Crab night on the seafront',
      line: 'Every Thursday, until the last claw is gone',
      advertiser: 'Makaa Seafood Grill',
      paid: true,
      anim: 'photo',
      image: '/uploads/crab.webp',
      tag: 'Tonight',
      emoji: '🦀',
      first: -9,
      last: 11,
      views: 64,
      sort: 3,
    },
  ],
  [
    'item Lantern dinner on deck',
    {
      title: 'Dinner on deck',
      line: 'One long table, on a dhow, under two lamps',
      advertiser: 'Salim & Brothers',
      paid: true,
      anim: 'video',
      ...film('full-moon'),
      places: ['top', 'plan'],
      cta: 'Book a seat',
      offer: 'The captain pours the first tea',
      emoji: '🌕',
      first: -5,
      last: 9,
      views: 71,
      sort: 4,
    },
  ],
  [
    'shop:upepo-guest-house',
    {
      title: 'Sleep where the sea wind comes in',
      line: 'Upepo Guest House, Shela',
      advertiser: 'Upepo Guest House',
      paid: true,
      anim: 'offer',
      scene: 'stay',
      offer: 'The wind is included',
      tag: 'Stay',
      emoji: '🛏',
      first: -3,
      last: 18,
      views: 52,
      sort: 5,
    },
  ],
  [
    'app:airportOpen',
    {
      name: 'Airport boat',
      title: 'Just landed? Your boat is waiting',
      line: 'Ten minutes to the town jetty',
      emoji: '🛬',
      scene: 'plane',
      views: 33,
      sort: 6,
    },
  ],
  [
    'shop:kikoi-kona',
    {
      title: 'Kikois that outlive fashions',
      line: 'Two lanes up from the jetty, Shela',
      advertiser: 'Kikoi Kona',
      paid: true,
      scene: 'shop',
      places: ['top'],
      emoji: '🧣',
      first: -12,
      last: 2,
      views: 44,
      sort: 7,
    },
  ],
  [
    'event Dhow race of the two villages',
    {
      name: 'Last week’s race',
      title: 'Eleven dhows, one cup',
      line: 'Watch from the seafront',
      scene: 'dhow',
      emoji: '⛵',
      first: -14,
      last: -1,
      views: 80,
      sort: 8,
    },
  ],
  [
    'app:openEvents',
    {
      name: 'Maulidi',
      title: 'Maulidi begins soon',
      line: 'Find your room and your boat in time',
      tag: 'Festival',
      emoji: '🕌',
      scene: 'lantern',
      first: 9,
      last: 16,
      sort: 9,
    },
  ],
  [
    'shop:asali-spa',
    {
      title: 'Salt, steam and silence',
      line: 'An hour for yourself at Asali Spa',
      advertiser: 'Asali Spa',
      paid: true,
      scene: 'palms',
      status: 'hidden',
      emoji: '🧖',
      views: 12,
      sort: 10,
    },
  ],
  [
    'item sail-sunset',
    {
      name: 'For Plan my day',
      title: 'End the day under sail',
      line: 'Two hours, two sails, one sunset',
      offer: 'Chai and mahamri on board',
      places: ['plan'],
      anim: 'video',
      ...film('sunset-sail'),
      emoji: '🌅',
      views: 47,
      sort: 11,
    },
  ],
];

/**
 * Only targets that start with "event " or "item " are looked up. Others, such as
 * "shop:kikoi-kona" or "app:openEvents", are actions already and come back unchanged.
 */
function opened(town: Town, what: string): string {
  const [, kind, name] = /^(event|item) (.+)$/.exec(what) ?? [];
  if (!kind) return what;
  // Items are found by ref as well as by title, events by title alone. The whole text must match,
  // so a renamed listing needs its new name in the table too.
  const found =
    kind === 'event'
      ? town.events.find(({ title }) => title === name)
      : town.items.find(({ ref, title }) => ref === name || title === name);
  // Ids are handed out per town, so they can't stand in the table. A name that matches nothing
  // throws here and stops the filling of the town.
  return `${kind}:${found!.id}`;
}

/**
 * The history runs from yesterday back to fourteen days ago; today has no entry.
 */
const DAYS = 14;

/** Some days more, some less. */
const counted = (views: number, index: number): KeptPromo['counted'] =>
  Object.fromEntries(
    Array.from({ length: DAYS }, (_, ago) => {
      // The remainder runs from 0 to 8, so a day gets between 0.7 and about 1.37 times the usual
      // views. For 96 views in row 0, yesterday gives 96 * 0.7 = 67, and the day before, with
      // remainder 5, gives 107.
      const seen = Math.round(views * (0.7 + ((5 * ago + 3 * index) % 9) / 12));
      // One in 9 to 13 viewers taps, depending on the row: 67 seen in row 0 make 67 / 9, rounded
      // to 7 taps.
      return [townDay(-1 - ago), [seen, Math.round(seen / (9 + (index % 5)))]];
    }),
  );

export function advertise(town: Town): void {
  // Replaces whatever adverts the town had. The day offsets and the usual views are taken out of
  // the row here, so they don't end up in the kept advert.
  town.promos = ROWS.map(([opens, { first, last, views, ...row }], index) => {
    const numbers = views ? counted(views, index) : {};
    // The order of the spreads counts: a row overrides the blank advert, and the computed fields
    // below override both.
    return {
      ...BLANK,
      ...row,
      id: nextId(town),
      action: opened(town, opens),
      counted: numbers,
      clicks: Object.values(numbers).reduce((sum, [, taps]) => sum + taps, 0),
      starts: first === undefined ? '' : townDay(first),
      ends: last === undefined ? '' : townDay(last),
    };
  });
}
