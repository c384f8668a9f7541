/*
 * Builds the picture walks, keyed by the slug of the site they belong to. Pictures come from
 * drawn() or uploaded() with a path and a credit, slide() adds title and story in a new object,
 * and the arrays keep the slides in walking order. The keys are plain strings that must match the
 * slugs of the site records, because nothing here ties the two together. A slug without a walk,
 * such as 'pwani-mosque', yields undefined on lookup and not an empty array, so a reader has to
 * allow for that. The longest walk stands in a constant of its own and is entered in TOURS by
 * name.
 */
import type { TourSlide } from '../../../../src/places/heritage/types';
import { drawn, uploaded } from './site';

/** A slide: its picture, its title and its story. */
const slide = (picture: TourSlide, t: string, d: string): TourSlide => ({ ...picture, t, d });

/**
 * Ten slides from the harbour to the square. For the second, drawn('her-zandrel-fort') gives f
 * '/app/img/p/her-zandrel-fort.webp' and the credit c, and slide() lays t 'The fort' and its story
 * over that. The third is a film, so it is written out by hand with v in place of f. It still
 * needs a credit, and the credit constant is not exported, so drawn('') is called just to read its
 * c; the path built along the way is dropped. 'her-zandrel-fort' also opens the walk of the fort,
 * but each call makes a fresh object, so the two captions stay apart.
 */
const OLD_TOWN: TourSlide[] = [
  slide(
    drawn('her-zandrel-museum'),
    'From the water',
    'Every visitor for seven centuries has seen the town like this first. Most were late, too.',
  ),
  slide(
    drawn('her-zandrel-fort'),
    'The fort',
    'Finished in 1821 to guard the harbour, later a prison. Now it guards a library.',
  ),
  {
    v: '/uploads/lane-walk.webm',
    t: 'A lane at noon',
    d: 'Just wide enough for a loaded donkey. The donkey knows, and will not wait for you.',
    c: drawn('').c,
  },
  slide(
    uploaded('ladder'),
    'A door that tells',
    'Chains, lotus, waves: a carved door says what the family traded and how it went.',
  ),
  slide(
    drawn('her-swahili-house-museum'),
    'Behind the door',
    'The rooms grow more private from the porch inwards. The niches hold bowls, books and a good deal of pride.',
  ),
  slide(
    uploaded('chest'),
    'The dowry chest',
    'Teak, brass and a hidden drawer that every burglar knew of. It came by dhow and never left.',
  ),
  slide(
    drawn('her-pwani-mosque'),
    'The oldest mosque',
    'From the 14th century, beside the fort. Shoes off, shoulders covered, voice down.',
  ),
  slide(
    uploaded('spices'),
    'The market',
    'Cardamom, cloves and tamarind, weighed by hand and by acquaintance.',
  ),
  slide(
    uploaded('two-teas'),
    'A cup on the bench',
    'The benches beside the doors are called baraza. Whoever sits down is offered coffee, and then asked whose child they are.',
  ),
  slide(
    uploaded('shade-talk'),
    'The square',
    'All lanes end here sooner or later, and all news begins here.',
  ),
];

/** The walks through the sites, picture by picture. One site has a single slide, one has none. */
export const TOURS: Record<string, TourSlide[]> = {
  'zandrel-old-town': OLD_TOWN,
  'zandrel-fort': [
    slide(
      drawn('her-zandrel-fort'),
      'The gate',
      'High enough for a governor on a horse. There was one governor with a horse; the lanes cured him of it.',
    ),
    slide(
      drawn('item-hist-fort'),
      'The tree and the steps',
      'In front of the gate the town holds its parliament. Sittings begin at five and are open to everybody.',
    ),
    slide(
      uploaded('books'),
      'The library',
      'Where cells were, there are shelves. Late books cost less than late prisoners did.',
    ),
  ],
  'zandrel-museum': [
    slide(
      drawn('item-hist-museum'),
      'The wedding horn',
      'Taller than a child and blown from the side. Only some families had the right to sound it, and all others an opinion.',
    ),
    slide(
      drawn('her-zandrel-museum'),
      'From the balcony',
      'The officials sat here to see who arrived. It is still the best seat on the seafront.',
    ),
  ],
  'german-post-office': [
    slide(
      drawn('her-german-post-office-museum'),
      'Three years of letters',
      'The red box is younger than the office, and nobody has had the heart to tell it.',
    ),
  ],
  'swahili-house': [
    slide(
      drawn('her-swahili-house-museum'),
      'The wall of niches',
      'Small arches carry the floor above. The bowls in them carry the family’s name.',
    ),
    slide(
      uploaded('mats'),
      'A mat for every hour',
      'One for prayer, one for guests, one for shelling peas. The patterns tell them apart.',
    ),
    slide(
      uploaded('bowls'),
      'The kitchen on the roof',
      'Smoke goes up, so the cook does too. Up there she also hears everything first.',
    ),
  ],
  'riyadha-mosque': [
    slide(
      drawn('her-riyadha-mosque'),
      'A school for everybody',
      'Its founder taught fishermen and sheikhs on the same mat. Some of the sheikhs moved to another mat.',
    ),
    slide(
      uploaded('shade-talk'),
      'Maulid',
      'For a week the square fills with drums, canes and relatives. Book your bed early, or make friends.',
    ),
  ],
  'shela-friday-mosque': [
    slide(
      drawn('her-shela-friday-mosque'),
      'The white minaret',
      'Boats steer by it. So does the baker, the tailor, and everybody who explains a way.',
    ),
    slide(
      uploaded('long-walk'),
      'The way to the beach',
      'From the mosque downhill, then follow the donkeys with sand on their hooves.',
    ),
  ],
  'takwa-ruins': [
    slide(
      drawn('item-mangrove-plant'),
      'The way in',
      'Boats come up the mangrove creek near high tide. At low tide you come up it on foot, slowly.',
    ),
    slide(
      drawn('her-takwa-ruins'),
      'The town wall',
      'Some hundred houses stood behind it. Nearly all their doors faced north, towards Mecca.',
    ),
    slide(
      drawn('item-hist-takwa'),
      'The pillar',
      'The tomb carries the date 1094 of the Muslim calendar, which is 1683. People of Shela still come to pray for rain.',
    ),
  ],
  matondoni: [
    slide(
      drawn('item-dhow-matondoni'),
      'The ribs',
      'Each one is a branch that had the right bend already. Somebody walked through the mangroves until he met it.',
    ),
    slide(
      uploaded('hauled-boat'),
      'Planks and patience',
      'Cotton and oil go into the seams. A mid-sized dhow takes two men and most of a year.',
    ),
    slide(
      uploaded('sail-loft'),
      'The sail',
      'One great triangle, cut on the ground and sewn by hand. The first wind tells whether it is right.',
    ),
  ],
  'siyu-fort': [
    slide(
      drawn('her-siyu-fort'),
      'Above the creek',
      'Two armies came up this creek. Both found out about the tide, and then about Siyu.',
    ),
    slide(
      uploaded('silver'),
      'The smiths',
      'The hammering in the lanes is older than the fort and has lasted better.',
    ),
  ],
  'pate-nabahani': [
    slide(
      drawn('her-nabahani-ruins-pate'),
      'Halls of tobacco',
      'The plants like the lime in the old plaster. Farmers say the sultans make good soil.',
    ),
    slide(
      drawn('item-pate-tour'),
      'The poem',
      'A poet of the 18th century counted the lamps that had gone out here. Schoolchildren still learn the lines.',
    ),
  ],
};
