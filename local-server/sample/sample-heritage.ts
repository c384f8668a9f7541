/*
 * Holds what the app tells about the town's heritage: the sites, the picture walks through them,
 * and topics of culture that belong to no single place. It is plain data without any lookup of its
 * own. A site and its walk are joined only by the slug, which is also the key in TOURS, while a
 * topic carries its slides with it. Picture addresses are built by two small helpers, so the
 * entries give bare names, and each picture has a credit beside it.
 */
import type { CultureTopic, HeritageSite, TourSlide } from '../../src/places/heritage/types';

/** Pictures that come with the app, and pictures that people of the town uploaded. */
const drawn = (name: string): string => `/app/img/p/${name}.webp`;
/**
 * Both helpers add the folder and the .webp ending, so a name is given without them:
 * uploaded('ladder') becomes /uploads/ladder.webp. Whether the file is there is not checked, and a
 * drawn name passed to this one would point into the wrong folder.
 */
const uploaded = (name: string): string => `/uploads/${name}.webp`;

/**
 * The credit for the pictures that come with the app. Uploaded pictures name their own maker, so a
 * slide that changes from one helper to the other needs a new credit as well.
 */
const MUSEUM = 'Drawing: Zandrel Museum';

/**
 * Each slug has to be a key in TOURS. That record accepts any string, so the compiler will not
 * notice a slug that was changed in one place only. The photo of a site is also the first picture
 * of its walk, and the two are written separately, so they have to be changed together. A site
 * that is not on the UNESCO list leaves the field out. Negative latitudes lie south of the
 * equator.
 */
export const SITES: HeritageSite[] = [
  {
    slug: 'zandrel-old-town',
    name: 'Zandrel Old Town',
    kind: 'Stone town',
    period: '14th century',
    area: 'Zandrel Town',
    zone: 'town',
    unesco: true,
    summary:
      'Coral walls, carved doors and lanes as wide as a donkey. People have lived here for more than seven hundred years and see no reason to stop.',
    photo: { f: drawn('her-zandrel-museum'), c: MUSEUM },
    lat: -2.2694,
    lng: 40.9021,
  },
  {
    slug: 'takwa-ruins',
    name: 'Takwa Ruins',
    kind: 'Ruined town',
    period: '16th century',
    area: 'Manda',
    zone: 'manda',
    summary:
      'A walled town on Manda that its people left in the 17th century. The mosque, a tall pillar tomb and the baobabs stayed.',
    photo: { f: drawn('her-takwa-ruins'), c: MUSEUM },
    lat: -2.264,
    lng: 40.965,
  },
  {
    slug: 'matondoni',
    name: 'Matondoni',
    kind: 'Village of dhow builders',
    period: 'At work today',
    area: 'Matondoni',
    zone: 'west',
    summary:
      'Dhows grow on the beach here, without a drawing and without hurry. Ask before you photograph, and mind the adze.',
    photo: { f: drawn('item-dhow-matondoni'), c: MUSEUM },
    lat: -2.2686,
    lng: 40.8388,
  },
];

/** The walks through the sites, picture by picture. */
export const TOURS: Record<string, TourSlide[]> = {
  'zandrel-old-town': [
    {
      f: drawn('her-zandrel-museum'),
      t: 'From the water',
      d: 'Every visitor for seven centuries has seen the town like this first. Most were late, too.',
      c: MUSEUM,
    },
    {
      f: drawn('her-zandrel-fort'),
      t: 'The fort',
      d: 'Finished in 1821 to guard the harbour, later a prison. Now it guards a library.',
      c: MUSEUM,
    },
    {
      f: uploaded('ladder'),
      t: 'A door that tells',
      d: 'Chains, lotus, waves: a carved door says what the family traded and how it went.',
      c: 'Drawing: a neighbour',
    },
    {
      f: drawn('her-swahili-house-museum'),
      t: 'Behind the door',
      d: 'The rooms grow more private from the porch inwards. The niches hold bowls, books and a good deal of pride.',
      c: MUSEUM,
    },
    {
      f: drawn('her-pwani-mosque'),
      t: 'The oldest mosque',
      d: 'From the 14th century, beside the fort. Shoes off, shoulders covered, voice down.',
      c: MUSEUM,
    },
    {
      f: uploaded('shade-talk'),
      t: 'The square',
      d: 'All lanes end here sooner or later, and all news begins here.',
      c: 'Drawing: a neighbour',
    },
  ],
  'takwa-ruins': [
    {
      f: drawn('her-takwa-ruins'),
      t: 'The town wall',
      d: 'Some hundred houses stood behind it. Nearly all their doors faced north, towards Mecca.',
      c: MUSEUM,
    },
    {
      f: drawn('item-hist-takwa'),
      t: 'The pillar',
      d: 'The tomb carries the date 1094 of the Muslim calendar, which is 1683. People of Shela still come to pray for rain.',
      c: MUSEUM,
    },
    {
      f: drawn('item-mangrove-plant'),
      t: 'The way in',
      d: 'Boats come up the mangrove creek near high tide. At low tide you come up it on foot, slowly.',
      c: MUSEUM,
    },
  ],
  matondoni: [
    {
      f: drawn('item-dhow-matondoni'),
      t: 'The ribs',
      d: 'Each one is a branch that had the right bend already. Somebody walked through the mangroves until he met it.',
      c: MUSEUM,
    },
    {
      f: uploaded('hauled-boat'),
      t: 'Planks and patience',
      d: 'Cotton and oil go into the seams. A mid-sized dhow takes two men and most of a year.',
      c: 'Drawing: a boat builder’s son',
    },
    {
      f: uploaded('sail-loft'),
      t: 'The sail',
      d: 'One great triangle, cut on the ground and sewn by hand. The first wind tells whether it is right.',
      c: 'Drawing: a boat builder’s son',
    },
  ],
};

/**
 * A topic has no entry in TOURS: its slides stand inside it, with the same short fields as those
 * of a walk. Each string under history is a passage of its own, and the sources say where the
 * telling comes from.
 */
export const TOPICS: CultureTopic[] = [
  {
    slug: 'dhow-sailing',
    name: 'Sailing by the monsoon',
    summary:
      'Two winds made this coast: one brought the world here, the other took it home. Whoever missed the second one stayed for half a year, or for good.',
    history: [
      'From November to March the kaskazi blows from the north-east and carries dhows down from Arabia and India. From April on the kusi blows the other way.',
      'Between the winds ships lay on the beach, were scraped and oiled, and their crews ate in the houses of the town. Much of the kitchen, the music and the family trees comes from those months.',
    ],
    sources: [{ t: 'Told by captains of Zandrel and Shela' }],
    slides: [
      {
        f: uploaded('moonrise'),
        t: 'Night passage',
        d: 'Captains steer by stars that have names in three languages.',
        c: 'Drawing: a captain’s daughter',
      },
      {
        f: uploaded('toy-boats'),
        t: 'First command',
        d: 'Children race boats of driftwood. The rules are as strict as those of the grown-ups, and as disputed.',
        c: 'Drawing: a captain’s daughter',
      },
    ],
  },
];
