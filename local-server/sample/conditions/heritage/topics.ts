/*
 * Holds four essays on the crafts and customs of the sample town as plain data, built once when
 * the module loads. Each topic pairs a summary and history paragraphs with slides, and its slug is
 * the name that tells it from its neighbours. A slide starts as the picture that uploaded()
 * returns, with path and credit, and is spread into a new object that gains a title and a story.
 * The order of the array, and of the slides within a topic, is the order in which a reader of
 * TOPICS receives them. The source note is one array from the site helpers, shared by all four.
 */
import type { CultureTopic } from '../../../../src/places/heritage/types';
import { SOURCES, uploaded } from './site';

/**
 * The exclamation mark takes null and undefined out of the declared type of SOURCES; it checks
 * nothing at run time and relies on SOURCES being an array literal, which it is. The lower-case
 * local name lets each topic write the shorthand "sources," instead of repeating the assertion.
 * All four topics then point to the same array and not to copies, so pushing an entry to the
 * sources of one topic would show up in the other three, and in whatever else reads SOURCES. A
 * topic with sources of its own needs a new array.
 */
const sources = SOURCES!;

/** What the town does and makes, and has for centuries. */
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
    sources,
    slides: [
      {
        ...uploaded('moonrise'),
        t: 'Night passage',
        d: 'Captains steer by stars that have names in three languages.',
      },
      {
        ...uploaded('toy-boats'),
        t: 'First command',
        d: 'Children race boats of driftwood. The rules are as strict as those of the grown-ups, and as disputed.',
      },
      {
        ...uploaded('sail-loft'),
        t: 'One sail, two winds',
        d: 'The lateen is carried around the mast at every turn. It takes four people, or one captain and some shouting.',
      },
    ],
  },
  {
    slug: 'henna-and-kohl',
    name: 'Henna before the wedding',
    summary:
      'The night before, the bride sits still for six hours and her aunts do not. The darker the henna turns, they say, the kinder the mother-in-law.',
    history: [
      'Leaves are dried, pounded and mixed with lime juice; each artist has a proportion that she does not write down. Flowers climb from the fingertips to the elbow, and in them, very small, hide two initials.',
      'Guests may have a hand done as well. It lasts two weeks and answers the question where you have been.',
    ],
    sources,
    slides: [
      {
        ...uploaded('henna'),
        t: 'A hand of flowers',
        d: 'Drawn without a sketch, from the middle outwards. Sneezing is not allowed.',
      },
      {
        ...uploaded('silver'),
        t: 'What the bride wears',
        d: 'Silver from the lane behind the fort, some of it older than the fort.',
      },
    ],
  },
  {
    slug: 'carved-doors',
    name: 'Carved doors',
    summary:
      'A house was begun with its door, and the wall was built around it. It still tells passers-by who lived there and how business was.',
    history: [
      'The centre post, the frame and the lintel are cut from one log of teak or mahogany. Chains stand for safety, waves for the trade, a lotus for plenty, and the date in the middle for a good year.',
      'Carvers learn for five years, the first of them mostly sharpening. Their sons now cut doors for hotels, and mirrors for people whose luggage is small.',
    ],
    sources,
    slides: [
      {
        ...uploaded('ladder'),
        t: 'Older than its wall',
        d: 'When a house falls, the door moves on. This one is in its third wall.',
      },
      {
        ...uploaded('chest'),
        t: 'The same hands',
        d: 'Who carves doors makes chests in the rain, with the same flowers, only smaller.',
      },
    ],
  },
  {
    slug: 'mats-and-baskets',
    name: 'Mats and baskets',
    summary:
      'A strip of palm leaf, two fingers wide, grows in the hand while the talk goes on. Thirty metres of it make a mat, and about as many stories.',
    history: [
      'The young leaf of the doum palm is split, dried and dyed, then plaited into a long band that is sewn round and round. The patterns are called after things: fish bone, the sultan’s eye, "let them talk".',
      'Most women who plait belong to a group that sells together, so that the price is theirs and not the middleman’s.',
    ],
    sources,
    slides: [
      { ...uploaded('mats'), t: 'Round and round', d: 'It begins as a button and ends as a floor.' },
      {
        ...uploaded('baskets'),
        t: 'To market',
        d: 'A good basket outlives two sets of handles and several husbands’ advice.',
      },
    ],
  },
];
