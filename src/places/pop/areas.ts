import type { Word } from '../../words';
import { xPh } from '../catalogue/photos';

/** A town, village, island, beach or floating house of the archipelago, as its sheet tells it. */
export interface AreaProfile<Text extends string = string> {
  /** Its name. */
  n: string;
  /** What it is, in a few words. */
  kind: Text;
  at: [lat: number, lng: number];
  /** How far around it the listings "here" lie, in map units; 0 shows none. */
  r: number;
  /** Keys of packaged photos. */
  ph: string[];
  /** The addresses of its pictures, where the town's server has them. */
  pics?: string[];
  about: Text;
  tips?: Text[];
  /** The question that the assistant gets about it. */
  q: Text;
  /** What answers it where there is no assistant: a day is planned, or a boat goes there; else what the area has is shown. */
  asks?: 'plan' | 'transport';
  /** What can be booked besides the listings. */
  book?: [label: Word, what: 'airport boat' | 'boat taxi'][];
  /** A business that has not joined yet. */
  claim?: boolean;
  /** The position is approximate. */
  approx?: boolean;
  /** Of rows that heritage and culture add: the site's slug, the topic's slug, and the area. */
  her?: string;
  topic?: string;
  area?: string;
}

/** What the cards of areas tell. */
export const V9_P: Record<string, AreaProfile> = {
  zandrel: {
    n: 'Zandrel Old Town',
    kind: 'UNESCO World Heritage Site',
    at: [-2.269, 40.901],
    r: 30,
    ph: [
      'her:Zandrel Fort',
      'her:Riyadha Mosque',
      'her:Swahili House Museum',
      'her:Zandrel Museum',
      'her:German Post Office Museum',
      'item:port-zandrel',
      'her:Donkey Sanctuary',
    ],
    about:
      'Seven hundred years of coral walls, carved doors and lanes just wide enough for a donkey that is in no hurry. Everything begins at the fort square and ends, sooner or later, at the water.',
    tips: [
      'Dress modestly in town',
      'Ask before photographing people',
      'Shops close briefly at prayer times',
    ],
    q: 'What should I see in Zandrel Old Town in one day?',
  },
  langoni: {
    n: 'Langoni',
    kind: 'Old Town · the southern half',
    at: [-2.2752, 40.9022],
    r: 12,
    ph: ['item:port-zandrel', 'item:stay-zandrel-house'],
    about:
      'The half of the old town that works: tailors, timber, rope and the best chapati before eight. Walk south from the fort until you smell the coffee.',
    q: 'What is there to do in Langoni, Zandrel?',
  },
  shela: {
    n: 'Shela',
    kind: 'Village & beach',
    at: [-2.289, 40.9128],
    r: 30,
    ph: [
      'her:Shela Friday Mosque',
      'item:stay-shella-banda',
      'item:sail-sunset',
      'sm:sh-001',
      'sm:sh-010',
      'sm:sh-020',
    ],
    about:
      'White houses, bougainvillea, and behind the last wall twelve kilometres of empty sand. Forty minutes on foot from town at low tide, ten by boat at any.',
    tips: ['Walk the shore path only near low tide', 'Sunset dhows leave from the Shela jetty'],
    q: 'Plan me a perfect day in Shela',
    asks: 'plan',
  },
  manda: {
    n: 'Manda',
    kind: 'Island',
    at: [-2.26, 40.933],
    r: 25,
    ph: ['item:sail-manda', 'her:Manda Town ruins'],
    about:
      'The island across the channel, where aeroplanes land and old towns have gone back to the baobabs. Boats cross in a quarter of an hour.',
    q: 'What can I do on Manda island?',
  },
  raskitau: {
    n: 'Ras Kitau',
    kind: 'Beach on Manda',
    at: [-2.2862, 40.9285],
    r: 12,
    ph: ['item:sail-manda'],
    about:
      'A quiet beach that looks straight at Shela and gets the evening sun for it. Any boat from the Shela jetty takes you over.',
    q: 'How do I get to Ras Kitau?',
    asks: 'transport',
  },
  takwa: {
    n: 'Takwa Ruins',
    kind: 'National monument',
    at: [-2.264, 40.965],
    r: 15,
    ph: ['her:Takwa Ruins', 'item:hist-takwa', 'item:mangrove-plant'],
    about:
      'A walled town that people left four centuries ago without saying why. The mosque and its pillar still stand; the boat goes up a mangrove creek to reach them.',
    tips: ['Go near high tide', 'Bring water and a hat'],
    q: 'How do I visit Takwa Ruins?',
  },
  matondoni: {
    n: 'Matondoni',
    kind: 'Village of dhow builders',
    at: [-2.2686, 40.8388],
    r: 15,
    ph: ['item:dhow-matondoni'],
    about:
      'Here dhows are built by eye, and the eye is always right. Come by boat, or ride a donkey across the island and count the ribs on the beach.',
    q: 'Can I visit the dhow builders in Matondoni?',
  },
  kipungani: {
    n: 'Kipungani',
    kind: 'Village',
    at: [-2.3078, 40.8178],
    r: 15,
    ph: ['item:kip-beach'],
    about:
      'The far end of the long beach: mats, mangoes, kingfishers and no hurry at all. An hour by boat from town.',
    q: 'How do I get to Kipungani?',
    asks: 'transport',
  },
  mokowe: {
    n: 'Mokowe',
    kind: 'Mainland jetty',
    at: [-2.2355, 40.8575],
    r: 12,
    ph: ['item:mokowe-jetty'],
    about:
      'Where the road ends and the boats begin. Buses stop at the jetty; the crossing to town takes half an hour.',
    q: 'Boat from Mokowe to Shela',
    asks: 'transport',
  },
  airport: {
    n: 'Manda Airport · ZDR',
    kind: 'Airport',
    at: [-2.2504, 40.9121],
    r: 0,
    ph: [],
    about: 'One runway, one roof, and a jetty at the end of the path. Boats wait for every flight.',
    q: 'Book a boat from the airport to Shela',
    asks: 'transport',
    book: [['✈ Airport boat', 'airport boat']],
  },
  floatbar: {
    n: 'Floating Bar',
    kind: 'Bar & restaurant on the water',
    at: [-2.2832, 40.915],
    r: 0,
    ph: [],
    about:
      'A raft with a kitchen, a bar and a ladder into the channel. Only boats go there; swimmers have tried.',
    q: 'How do I get to the Floating Bar?',
    asks: 'transport',
    book: [['🚤 Boat there', 'boat taxi']],
    claim: true,
    approx: true,
  },
  tanvari: {
    n: 'Tanvari',
    kind: 'Floating restaurant',
    at: [-2.2788, 40.9092],
    r: 0,
    ph: [],
    about:
      'Dinner with the tide under the table. A boat from the town jetty or from Shela brings you and fetches you.',
    q: 'How do I get to Tanvari floating restaurant?',
    asks: 'transport',
    book: [['🚤 Boat there', 'boat taxi']],
    claim: true,
    approx: true,
  },
} satisfies Record<string, AreaProfile<Word>>;

/** The pictures of an area. */
export const areaPictures = ({ pics, ph }: AreaProfile): string[] =>
  pics ?? ph.flatMap(key => xPh(key)?.f ?? []);

/** Areas that the heritage book tells of under a name of its own. */
const V336_DUP: Record<string, string> = {
  zandrel: 'zandrel-old-town',
  takwa: 'takwa-ruins',
  matondoni: 'matondoni',
};

// Links and feeds name areas by key: one that every object has names none.
Object.setPrototypeOf(V9_P, null);

/** Whether a heritage site stands for the area. */
export const isInBook = (id: string): boolean => V9_P[`h-${V336_DUP[id]}`] !== undefined;

/** The order in which one leafs through the profiles. */
export const V9_ORDER = [
  'zandrel',
  'shela',
  'langoni',
  'takwa',
  'manda',
  'raskitau',
  'matondoni',
  'kipungani',
  'mokowe',
  'floatbar',
  'tanvari',
  'airport',
];
