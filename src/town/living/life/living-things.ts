/*
 * Holds the living things of the seafront as plain records and turns them into figures that the
 * map can draw and move. Each record places its thing by seafront coordinates; `asActor` converts
 * these to map points for the distance, and to the coordinates that a path is written in. The
 * conversion runs once, when the module loads, and `withLife` appends the same objects at each
 * call, so a way or a held position stored on a figure is still there next time. The sheet reads
 * its texts from `LIFE`, and finds the matching figure by id.
 */
import type { MapPoint } from '../../../map/types';
import { metres, shPt, xyLL } from '../../../map/units';
import type { Word } from '../../../words';
import type { Actor } from '../types';

/** People, animals and boats along the seafront of Shela, each with something to tell. */

interface LivingThing {
  /**
   * Must be unique, since the sheet takes the first match and counts what was seen by id. It must
   * also begin with `lf-`: by that prefix a tap opens the life sheet instead of the actor sheet,
   * and `sizeOf` stops drawing the marker once the view is wider than 30 map units, whatever the
   * kind.
   */
  id: string;
  /** A row of `AK`. */
  kind: string;
  /** Along the seafront, from 0 to 1, and how many rows inland of it; negative on the water. */
  t: number;
  /**
   * Fractions are fine: 0.55 lies a little inland, -0.3 just on the water side, where the crab
   * sits, and the dhow sails from -2.6 to -3.1.
   */
  d: number;
  /** Where it goes and back, and how many seconds that takes. */
  to?: [t: number, d: number];
  /**
   * Seconds for one leg, not for there and back, because the speed is the distance between the two
   * ends divided by this. It has no effect without `to`.
   */
  dur?: number;
  /**
   * A word such as `daylight` or `prayer`, or a range of hours; the range may run past midnight,
   * as the crab's 17:30-08:30 does.
   */
  times?: string;
  days?: string;
  /** "free": straight over a square, or on a roof. */
  via?: string;
  /**
   * Need not be unique: two cats share theirs and are still counted apart, by id.
   */
  name: Word;
  sub: Word;
  note: Word;
}

/**
 * The sheet shows the length of this list as the total, and the tests expect 17 in words, so
 * another entry changes both. A `kind` without a row in `AK` would get a pin for a picture and a
 * height of 1.7 m on the sheet.
 */
export const LIFE: LivingThing[] = [
  {
    id: 'lf-man1',
    kind: 'man',
    t: 0.215,
    d: 0.55,
    to: [0.245, 0.55],
    dur: 38,
    times: 'prayer',
    via: 'free',
    name: 'Mzee Athman',
    sub: 'on his way to the Friday Mosque',
    note: 'A white kanzu, an embroidered kofia and a stick that he does not need. He has read the tide in this channel all his life, and is seldom a quarter of an hour off.',
  },
  {
    id: 'lf-wom1',
    kind: 'woman',
    t: 0.6,
    d: 0.6,
    times: '05:00-10:00',
    name: 'Bi Mwanaisha',
    sub: 'mahamri and kaimati by the arcade',
    note: 'She sets up before it is light. Mahamri are eaten hot; after ten minutes they are only bread.',
  },
  {
    id: 'lf-kid1',
    kind: 'child',
    t: 0.62,
    d: 3.25,
    to: [0.67, 3.25],
    dur: 19,
    times: '16:15-17:00',
    days: 'sat-thu',
    name: 'Kids running to madrasa',
    sub: 'late, as always',
    note: 'The lane past the school is busy twice a day. Step into a doorway: they brake late.',
  },
  {
    id: 'lf-fish1',
    kind: 'fisherman',
    t: 0.155,
    d: -0.32,
    times: '05:30-10:00',
    name: 'Nahodha Lali',
    sub: 'landing the morning catch',
    note: 'Rabbitfish, emperors and an octopus that nearly got away. What is in the basket is the wage of the day.',
  },
  {
    id: 'lf-yogi',
    kind: 'yogi',
    t: 0.358,
    d: 2.09,
    times: '06:00-07:30',
    via: 'free',
    name: 'Sunrise practice',
    sub: 'on the roof of Siwa Guesthouse',
    note: 'The yoga festival of the town grew out of mornings like this: somebody brought a friend, and the friend brought a mat.',
  },
  {
    id: 'lf-don1',
    kind: 'donkey',
    t: 0.7,
    d: 2.35,
    to: [0.3, 2.35],
    dur: 225,
    times: '07:00-17:00',
    name: 'Loaded donkey',
    sub: 'coral block and water cans',
    note: 'There are no cars on the island. Every wall, every beam and every water tank came up the lanes by donkey.',
  },
  {
    id: 'lf-don2',
    kind: 'donkey',
    t: 0.46,
    d: 5.3,
    name: 'Resting donkey',
    sub: 'outside Shela Donkey Sanctuary',
    note: 'A sore back, clean hay and no bill: the sanctuary treats working donkeys free of charge.',
  },
  {
    id: 'lf-cat1',
    kind: 'cat',
    t: 0.335,
    d: 1.45,
    name: 'Zandrel cat',
    sub: 'on a warm wall',
    note: 'Lean, long in the leg and proud in the neck. Sailors brought them from Egypt, people say, and the cats do not deny it.',
  },
  {
    id: 'lf-cat2',
    kind: 'cat',
    t: 0.755,
    d: 1.45,
    name: 'Zandrel cat',
    sub: 'waiting outside a kitchen door',
    note: 'Patience is a trade here. Sooner or later the door opens, and there is a head and a tail.',
  },
  {
    id: 'lf-dhow1',
    kind: 'dhow',
    t: 0.3,
    d: -2.6,
    to: [0.8, -3.1],
    dur: 64,
    times: 'daylight',
    name: 'Jahazi under sail',
    sub: 'crossing to Manda',
    note: 'One lateen sail on a yard longer than the boat, and a hull of mango wood, built by hand at Matondoni.',
  },
  {
    id: 'lf-dhow2',
    kind: 'dhow',
    t: 0.145,
    d: -1.15,
    name: 'Moored dhow',
    sub: 'off the jetty',
    note: 'She waits for the tide, like everybody. At low water you can walk out over the flat and look at her keel.',
  },
  {
    id: 'lf-gull',
    kind: 'gull',
    t: 0.52,
    d: -1.9,
    to: [0.34, -2.4],
    dur: 26,
    times: 'daylight',
    name: 'Sooty gull',
    sub: 'Larus hemprichii',
    note: 'It follows the fishing boats in and complains all the way. In Kiswahili it is called shakwe.',
  },
  {
    id: 'lf-fsh1',
    kind: 'fish',
    t: 0.4,
    d: -1.5,
    to: [0.46, -1.8],
    dur: 22,
    name: 'Whitespotted rabbitfish',
    sub: 'Siganus sutor · tafi',
    note: 'The everyday fish of this coast, grilled whole or cooked in coconut. Mind the spines on its back: they sting.',
  },
  {
    id: 'lf-fsh2',
    kind: 'fish',
    t: 0.63,
    d: -1.35,
    to: [0.58, -1.7],
    dur: 27,
    name: 'Bluespine unicornfish',
    sub: 'Naso unicornis · kangaja',
    note: 'It grazes on the algae at the edge of the reef. Nobody has ever seen it use the horn for anything.',
  },
  {
    id: 'lf-fsh3',
    kind: 'fish',
    t: 0.86,
    d: -1.6,
    to: [0.9, -1.25],
    dur: 24,
    name: 'Yellowfin goatfish',
    sub: 'Mulloidichthys · mkundaji',
    note: 'A shoal feels its way through the sand with the barbels under its chins. Where the bottom smokes, they are at lunch.',
  },
  {
    id: 'lf-turt',
    kind: 'turtle',
    t: 0.72,
    d: -2.2,
    to: [0.66, -2.6],
    dur: 48,
    times: 'daylight',
    name: 'Green turtle',
    sub: 'Chelonia mydas · kasa',
    note: 'She comes ashore at night to nest on the beaches near Shela. Rangers move the nests that the tide would reach.',
  },
  {
    id: 'lf-crab',
    kind: 'crab',
    t: 0.2,
    d: -0.3,
    times: '17:30-08:30',
    name: 'Ghost crab',
    sub: 'Ocypode · kaa',
    note: 'At dawn the tide line is full of its holes. Stand still for a minute, and the tenants look out.',
  },
];

/** Where a living thing is at first. */
export const lifePos = ({ t, d }: Pick<LivingThing, 't' | 'd'>): MapPoint => shPt(t, d);

/** They stand, walk and swim on the map like everybody else. */
function asActor({ t, d, to, dur = 1, ...facts }: LivingThing): Actor {
  // `figures` calls this while the module loads, so `lifePos` has to be defined above that line.
  const from = lifePos({ t, d });
  // Who goes nowhere ends where they begin: the distance is 0, and so is the speed. The default
  // `dur` of 1 keeps that division from giving NaN.
  const end = to ? shPt(...to) : from;
  // The remaining facts pass over unchanged, while `t`, `d`, `to` and `dur` survive only as path
  // and speed. Ends 104 metres apart with a `dur` of 26 give 4 metres a second. The distance is
  // measured straight, so a figure whose way is laid along the lanes has further to go at the same
  // speed, and needs longer than `dur`.
  return {
    ...facts,
    path: (to ? [from, end] : [from]).map(xyLL),
    speed: metres(Math.hypot(end[0] - from[0], end[1] - from[1])) / dur,
  };
}

/** The same records at every call. */
const figures = LIFE.map(asActor);

/** Living things come among the figures of the map. */
export const withLife = (actors: Actor[]): Actor[] => [...actors, ...figures];
