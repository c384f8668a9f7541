/*
 * Describes six sites as separate records and exports them as one list. Pictures are given by bare
 * name and go through drawn or uploaded, depending on where they come from, while the module
 * loads. Where a site has pictures, its main photo is repeated as the first of its photos, so the
 * two have to be changed together. Fields that a site has nothing for are left out, not filled
 * with blanks.
 */
import { drawn, type KnownSite, uploaded } from './site';

/** The sites to which one needs a boat. */

const TAKWA: KnownSite = {
  slug: 'takwa-ruins',
  name: 'Takwa Ruins',
  kind: 'Ruined town',
  period: '16th century',
  area: 'Manda',
  zone: 'manda',
  summary:
    'A walled town on Manda that its people left in the 17th century. The mosque, a tall pillar tomb and the baobabs stayed.',
  photo: drawn('her-takwa-ruins'),
  lat: -2.264,
  lng: 40.965,
  marks: ['National monument', 'Pillar tomb of 1683'],
  photos: [drawn('her-takwa-ruins'), drawn('item-hist-takwa'), drawn('item-mangrove-plant')],
  history: [
    'Some hundred houses stood inside the wall, nearly all of them facing north, towards Mecca. There was one mosque, two wells and a gate that a single man could hold.',
    'Nobody wrote down why the town was left. The wells may have turned salty, or the raids from the mainland too frequent. The people crossed the channel and founded Shela, which explains why Shela still looks after their tombs.',
    'Twice a year people of Shela come over to pray for rain beside the pillar. The water they bring along is for the tea.',
  ],
  timeline: [
    { y: '1500', t: 'The town is founded at the end of a mangrove creek' },
    { y: '1683', t: 'The pillar tomb is dated' },
    { y: '1700', t: 'The houses stand empty' },
    { y: '1951', t: 'The first diggings' },
  ],
  visit: 'Go with the tide: near high water the boat takes you to the path, at low water the mud does.',
  fee: 'KES 500',
  getting: { how: 'By boat up the mangrove creek, near high tide' },
  offers: ['Kayaks in the mangroves', 'Water taxi to Manda beach'],
};

/**
 * Marked thin although it has a history and a timeline, so the flag is set by hand and does not
 * follow from empty fields. The years are text, and the order of the entries is what keeps them in
 * sequence: sorted as strings, '1400s' would come before '800s', because '1' is less than '8'.
 */
const MANDA_TOWN: KnownSite = {
  slug: 'manda-town-ruins',
  name: 'Manda Town ruins',
  kind: 'Ruined port',
  period: '9th century',
  area: 'Manda',
  zone: 'manda',
  summary:
    'One of the first harbours of the coast, with a sea wall of coral blocks that weigh a ton each. The tide still turns up pieces of its crockery.',
  photo: drawn('her-manda-town-ruins'),
  lat: -2.263,
  lng: 40.958,
  photos: [drawn('her-manda-town-ruins')],
  history: [
    'From the 9th century on the port sold ivory and mangrove poles and bought glass and glazed bowls from the Gulf. Its people were rich enough to build their sea wall larger than the sea required.',
  ],
  timeline: [
    { y: '800s', t: 'Ships of the Gulf call here' },
    { y: '1400s', t: 'The trade moves on to its neighbours' },
  ],
  visit: 'There is no path and no shade. Take a guide, water, and shoes that like thorns.',
  fee: 'Free',
  thin: true,
  offers: ['Water taxi to Manda beach'],
};

/**
 * A living village, not a ruin, which shows how loose the text fields are: the period is 'At work
 * today' and the fee 'Free; buy a mat', so neither can be read as a number or a date. It has no
 * timeline and no offers, and code that walks through these lists has to cope with that. Its
 * photos mix both sources, one drawn and two uploaded.
 */
const MATONDONI: KnownSite = {
  slug: 'matondoni',
  name: 'Matondoni',
  kind: 'Village of dhow builders',
  period: 'At work today',
  area: 'Matondoni',
  zone: 'west',
  summary:
    'Dhows grow on the beach here, without a drawing and without hurry. Ask before you photograph, and mind the adze.',
  photo: drawn('item-dhow-matondoni'),
  lat: -2.2686,
  lng: 40.8388,
  marks: ['Boatyard at work', 'Mats and baskets'],
  photos: [drawn('item-dhow-matondoni'), uploaded('hauled-boat'), uploaded('mats')],
  history: [
    'The keel comes first, then the planks, and the ribs are fitted to what has become of them. No boat is like another, and each builder can tell from the jetty who built which.',
    'While the men build, the women plait: mats, fans and baskets from the leaves of the doum palm. The patterns have names, and some of the names are jokes.',
  ],
  visit: 'Mornings, before the heat. A boat takes half an hour, a donkey takes its time.',
  fee: 'Free; buy a mat',
};

/**
 * Area and zone differ here: the area is the town, Siyu, while the zone 'pate' is shared with the
 * Nabahani ruins and Shanga. The offer 'Cargo dhow to Pate' is plain text repeated in the same
 * three records, so a new wording has to be made in each of them.
 */
const SIYU: KnownSite = {
  slug: 'siyu-fort',
  name: 'Siyu Fort',
  kind: 'Fort',
  period: '19th century',
  area: 'Siyu',
  zone: 'pate',
  summary:
    'A small town built a large fort and beat two sultans’ armies with it. Then it went back to books, leather and silver.',
  photo: drawn('her-siyu-fort'),
  lat: -2.100248,
  lng: 41.059581,
  marks: ['National monument'],
  photos: [drawn('her-siyu-fort'), uploaded('books'), uploaded('silver')],
  history: [
    'Siyu was known for its scholars, who copied and bound Korans for the whole coast, and for its smiths. It was less known for obeying. Its sheikh, Bwana Mataka, beat off the ships of Zanzibar more than once.',
    'The fort at the creek was built and rebuilt in those years; nobody is quite sure by which side. It was mended with the old lime not long ago, and children use the cannon as a horse.',
  ],
  timeline: [
    { y: '1843', t: 'An army of the sultan turns back' },
    { y: '1863', t: 'The town gives in at last' },
  ],
  visit: 'Arrive with the tide, for the creek empties. Ask for the leather workers behind the mosque.',
  fee: 'KES 500',
  offers: ['Cargo dhow to Pate'],
};

/**
 * The timeline mixes centuries and single years, '1200s' beside '1813'. Number('1200s') is NaN, so
 * these values are labels to show and not figures to calculate with.
 */
const NABAHANI: KnownSite = {
  slug: 'pate-nabahani',
  name: 'Nabahani ruins, Pate',
  kind: 'Ruined town',
  period: '13th century',
  area: 'Pate',
  zone: 'pate',
  summary:
    'The sultans of Pate ruled half the coast from here and wrote poems about it. Now tobacco grows in their halls, and does very well.',
  photo: drawn('her-nabahani-ruins-pate'),
  lat: -2.14111,
  lng: 40.99874,
  marks: ['Seat of the Nabahani sultans'],
  photos: [drawn('her-nabahani-ruins-pate'), drawn('item-pate-tour')],
  history: [
    'The chronicle of Pate begins with a refugee from Oman who married the king’s daughter. His family, the Nabahani, stayed for some six centuries, quarrelled with everybody and kept excellent company: goldsmiths, weavers and poets.',
    'One of those poems tells of lamps in the niches and bats that took their place. Stand between the walls at dusk and you will find it accurate.',
  ],
  timeline: [
    { y: '1200s', t: 'The Nabahani arrive' },
    { y: '1700s', t: 'Silk, silver and long poems' },
    { y: '1813', t: 'The defeat at Shela; the town never recovers' },
  ],
  visit: 'The living town is next door; a farmer will show you the way between his plants.',
  fee: 'Ask in the village',
  offers: ['Cargo dhow to Pate'],
};

/** Nobody has brought a picture of it yet. */
const SHANGA: KnownSite = {
  slug: 'shanga-ruins',
  name: 'Shanga ruins',
  kind: 'Ruined town',
  period: '8th century',
  area: 'Pate',
  zone: 'pate',
  summary:
    'Under its stone mosque lay seven older ones of mud and wood, one on top of the other. They are among the first on this coast.',
  lat: -2.1325,
  lng: 41.0682,
  approx: true,
  thin: true,
  fee: 'Free',
  offers: ['Cargo dhow to Pate'],
};

/**
 * The records above are not exported one by one, so a new site is seen elsewhere only once it is
 * added here. The order goes by zone: two in 'manda', one in 'west', three in 'pate'. The list has
 * to stay below the constants, since reading a const before its line has run throws. Shanga, at
 * the end, is the entry with the most gaps: no photo, photos, history, timeline or visit, and a
 * position flagged as approximate.
 */
export const ISLAND_SITES: KnownSite[] = [TAKWA, MANDA_TOWN, MATONDONI, SIYU, NABAHANI, SHANGA];
