/*
 * Turns short rows about work into job posts, numbered by their place in the list. This happens
 * once, when the module is loaded.
 */
import type { JobPost } from '../../../../src/conditions/guides/types';

/** Work that businesses of the sample town have for a few days or a season. */
const POSTED: [title: string, biz: string, pay: string, starts: string, note: string][] = [
  [
    'Breakfast cook, six mornings a week',
    'Fort Lane House',
    'KES 1,200 a day',
    'next Monday',
    'Mahamri, eggs and good coffee for twelve people. Start at six, home by eleven.',
  ],
  [
    'Deck hand for the season',
    'Mwanaidi & the Wind',
    'KES 1,500 a day and tips',
    'the first of the month',
    'You can swim, and you do not mind being told how to coil a rope. The rest we teach.',
  ],
  [
    'Sander for a new mashua',
    'Matondoni Boatyard',
    'KES 1,000 a day',
    'tomorrow',
    'Two weeks of planks. Lunch is on the beach with everybody.',
  ],
  [
    'Weekend helper with the donkeys',
    'Donkey Sanctuary',
    'KES 800 a day',
    '',
    'Feeding, brushing, and listening. School leavers are welcome.',
  ],
  [
    'Room keeper, three days a week',
    'Two Lanes Banda',
    'KES 1,100 a day',
    '',
    'Five rooms and a roof terrace. We pay every Friday before prayers.',
  ],
];

/**
 * The first row gets id 1 and the last id 5, so a new row belongs at the end if the others are to
 * keep theirs. The business is given by its display name, not by a slug, and an empty start is
 * passed on as it is.
 */
export const JOBS: JobPost[] = POSTED.map(([title, biz, pay, starts, note], at) => ({
  id: at + 1,
  title,
  biz,
  pay,
  starts,
  note,
}));
