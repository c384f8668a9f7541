import type { Word } from '../../words';

/** What a boat can have on board, and what its guests keep to. Owners choose these, and its page tells them. */

export const COMFORT: Record<string, Word> = {
  shade: 'Shade',
  cushions: 'Cushions',
  toilet: 'Toilet',
  coolbox: 'Cool box',
  music: 'Music',
  snorkel: 'Snorkel gear',
  fishing: 'Fishing gear',
  kitchen: 'Grill / kitchen',
  radio: 'Radio',
  firstaid: 'First aid',
  gps: 'GPS',
  sails: 'Sails',
  shower: 'Shower',
  ladder: 'Swim ladder',
};

export const RULES: Record<string, Record<string, Word>> = {
  shoes: { off: 'Shoes off on board', ok: 'Shoes are fine' },
  music: { yes: 'Bring your music', no: 'A quiet boat' },
  food: { yes: 'You can bring food', no: 'No outside food' },
  alcohol: { no: 'No alcohol', byo: 'Bring your own drinks', yes: 'Drinks served on board' },
  smoking: { no: 'No smoking', yes: 'Smoking allowed' },
};
