/*
 * Builds sample treasure hunts as plain data when the module loads. The entries in the hunt list
 * get their steps by calling a small helper, which takes the place, the coordinates and the clue,
 * then an optional question with its answers. What a call leaves out is filled with an empty
 * question, an empty answer list and index 0, so a step that has just a clue still has the same
 * fields as one that asks something. The helper must stay above the list, because the list calls
 * it while the module is being evaluated.
 */
import type { HuntStep, TreasureHunt } from '../../../../src/conditions/hunts/types';

/** The treasure hunts of the sample town: one for everybody, one for children, and one that is still being written. */

const step = (
  place: string,
  lat: number,
  lng: number,
  clue: string,
  ...[q = '', opts = [], a = 0]: Asked
): HuntStep => ({
  place,
  lat,
  lng,
  clue,
  q,
  opts,
  a,
});

/**
 * The optional tail of a step, in fixed order: answers need a question before them, and an index
 * needs both. The index counts from zero, so 2 with 'To the fort', 'To the dunes', 'To the sea'
 * picks 'To the sea', and leaving it out picks the first answer. The type accepts any number, so
 * reordering or shortening the answers means adjusting the index by hand.
 */
type Asked = [question?: string, answers?: string[], right?: number];

/**
 * The entries carry no id, and the type leaves it out. A step without a question ends with an
 * empty answer list and index 0, so that 0 points at no answer; look at the question or the list
 * before using it.
 */
export const SAMPLE_HUNTS: Omit<TreasureHunt, 'id'>[] = [
  {
    title: 'The captain’s lost key',
    intro: 'An hour through the old town, after a key that opens nothing any more',
    kids: false,
    status: 'live',
    steps: [
      step(
        'Zandrel Fort',
        -2.2693711,
        40.9021219,
        'The captain was locked up here for singing at night. Today the only thing that is kept inside is quiet, and people borrow it by the book.',
        'What do people come here to borrow?',
        ['Books', 'Boats', 'Donkeys'],
      ),
      step(
        'Zandrel Museum',
        -2.2674211,
        40.9023554,
        'He ran to the water and hid in a tall white house with verandas, among dhows too small for any sea.',
        'Which way does its front door look?',
        ['To the fort', 'To the dunes', 'To the sea'],
        2,
      ),
      step(
        'Swahili House Museum',
        -2.2689,
        40.9012,
        'Up the hill his aunt kept a bed for him, strung with rope. Look for the house where nobody sleeps and every bed is made.',
      ),
      step(
        'German Post Office Museum',
        -2.2725,
        40.9024,
        'At last he posted the key to himself. Go to the office that closed long before the letter could arrive.',
        'What is shown inside?',
        ['Anchors', 'Letters and stamps', 'Shells'],
        1,
      ),
    ],
  },
  {
    title: 'Where is Punda?',
    intro: 'A small donkey has gone for a walk',
    kids: true,
    status: 'live',
    steps: [
      step(
        'Donkey Sanctuary',
        -2.268,
        40.9015,
        'Punda lives where tired donkeys get a bath and a carrot. Start at his house!',
        'What do the donkeys here have on their feet?',
        ['Shoes', 'Nothing', 'Socks'],
        1,
      ),
      step(
        'Zandrel Fort',
        -2.2693711,
        40.9021219,
        'He followed the smell of mangoes to the big square. Find the walls that are taller than ten donkeys.',
        'What grows in front of it?',
        ['Trees', 'Snow', 'Sails'],
      ),
      step(
        'Zandrel Museum',
        -2.2674211,
        40.9023554,
        'And there he is, looking at the boats! Go to the white house by the water and say jambo.',
      ),
    ],
  },
  {
    title: 'Shela by moonlight',
    intro: '',
    kids: false,
    status: 'draft',
    steps: [
      step('Shela Friday Mosque', -2.2945, 40.91626, 'Follow the white tower that the sailors follow.'),
    ],
  },
];
