/*
 * Answers two read-only requests: the clips of spoken phrases, taken from the town's store, and a
 * tipping guide that is fixed in the code and the same for every town.
 */
import type { TippingGuide } from '../../../src/conditions/help/types';
import type { Routes } from '../../asking/ask';

/**
 * Merged into the shared town type. The field is optional, so whoever reads it needs a fallback.
 */
declare module '../../store/town' {
  interface Town {
    /** Phrases as people of the town spoke them, to the paths of their clips. */
    phrase_clips?: Record<string, string>;
  }
}

/**
 * The amounts are sentences for people to read, not numbers to reckon with.
 */
const TIPPING: TippingGuide = {
  guide: [
    {
      who: 'Dhow crew',
      tip: 'KES 500–1000 for each guest on a day’s sail, given to the captain, who shares it.',
    },
    { who: 'Guides', tip: 'KES 300–500 for an hour in the lanes, more when you did not want it to end.' },
    {
      who: 'Cooks and housekeepers',
      tip: 'KES 500 for each night, at the end of the stay, in the box by the kitchen.',
    },
    { who: 'Restaurants', tip: 'About a tenth, unless the bill already has a service line.' },
    { who: 'Porters and donkey drivers', tip: 'KES 100–200 for each load. The donkey takes carrots.' },
    { who: 'Boat taxis', tip: 'Nothing is expected. Rounding up is kind.' },
    { who: 'In the mosque and the museum', tip: 'No tips. There is a box for repairs.' },
  ],
  note: 'Nobody has to tip. Give it into the hand and say “asante”.',
};

/**
 * A town without clips answers with an empty record, so the reply is an object either way.
 */
export const phraseRoutes: Routes = {
  'GET phrases/audio': ({ town }) => town.phrase_clips ?? {},
  'GET tipping': (): TippingGuide => TIPPING,
};
