/*
 * Describes the boat trips that an owner can list, as plain data for the wizard and for the code
 * that handles answers. The section's questions, amenities and policies are common ground; a type
 * adds `fields` and `amen` of its own and names in `drop` the keys that don't suit it, as cargo
 * does with `capacity` and `private`. Answers are stored under a question's `k`, so a renamed `k`
 * loses those already given. Guests read the words in `says`, and a question without them stays
 * out of the told rows.
 */
import { BRING, CANCEL, CHILDREN, DURATION, JETTIES, LANGUAGES, NOTES, rules } from './questions';
import { as, type Section } from './types';

/**
 * The words in `o` are more than labels: where an answer is a list, a word that is no longer an
 * option is dropped from what guests read, unless the question has `own`, as the jetties of the
 * taxi do. The taxi uses the key `jetty` again but takes several, so its answer is a list where a
 * sunset sail has a single name. The first of `units` is what a new listing begins with: cargo has
 * `trip boat hour day` and starts at `per trip`.
 */
export const boats: Section = {
  key: 'boats',
  label: 'Boats & sails',
  name: { l: 'What is the trip called?', h: 'Guests look for the trip, not for the boat' },
  fields: [
    {
      k: 'capacity',
      l: 'How many guests fit',
      t: 'num',
      u: 'people',
      req: true,
      becomes: as('max_people'),
    },
    DURATION,
    { k: 'jetty', l: 'Where it leaves from', t: 'sel', o: JETTIES, req: true },
    { k: 'wind', l: 'Times depend on the wind and the tide', t: 'bool' },
    {
      k: 'private',
      l: 'The whole boat can be booked',
      t: 'bool',
      says: 'The whole boat can be booked',
    },
    LANGUAGES,
    BRING,
  ],
  amen: {
    'On board': ['Shade', 'Cushions', 'Cool box', 'Music', 'Toilet on board'],
    Safety: ['Life-jackets', 'Life-jackets for children', 'First-aid kit', 'Radio or phone'],
    Included: ['Water', 'Soft drinks', 'Fruit', 'Snacks'],
  },
  common: ['Life-jackets', 'Shade', 'Water', 'Soft drinks'],
  pol: [CANCEL, CHILDREN, rules('No shoes on deck', 'No smoking', 'No alcohol'), NOTES],
  types: [
    { key: 'sunset', label: 'Sunset sail', h: 'Out before dusk, home under the first stars' },
    {
      key: 'dhow_day',
      label: 'Dhow day trip',
      h: 'A whole day with lunch on the way',
      amen: { Included: ['Lunch', 'Snorkelling gear'] },
    },
    {
      key: 'snorkel',
      label: 'Snorkelling',
      h: 'Reefs and sandbanks at the right tide',
      amen: { Included: ['Snorkelling gear', 'Lunch'] },
    },
    {
      key: 'fishing',
      label: 'Fishing trip',
      h: 'By hand line or rod, close by or deep sea',
      fields: [
        {
          k: 'catch',
          l: 'Who keeps the catch',
          t: 'sel',
          o: ['The guests', 'The boat', 'Shared'],
          says: 'Who keeps the catch',
        },
      ],
      amen: { Included: ['Rods and lines', 'Lunch'] },
    },
    { key: 'island', label: 'Island hopping', h: 'Several islands or sandbanks in one trip' },
    { key: 'dolphins', label: 'Dolphin trip', h: 'Early, when the water is calm' },
    { key: 'mangrove', label: 'Mangrove creek tour', h: 'Quiet water and birds' },
    {
      key: 'overnight',
      label: 'Overnight sail',
      h: 'Sleep on board or on a beach',
      amen: { Included: ['Mattresses and nets', 'Dinner', 'Breakfast'] },
    },
    {
      key: 'taxi',
      label: 'Boat taxi',
      h: 'From jetty to jetty, whenever somebody asks',
      drop: ['duration', 'bring'],
      fields: [
        {
          k: 'jetty',
          l: 'Jetties it calls at',
          t: 'multi',
          o: JETTIES,
          own: true,
          req: true,
          says: 'Jetties it calls at',
        },
        { k: 'night', l: 'It also runs at night', t: 'bool', says: 'It also runs at night' },
      ],
    },
    {
      key: 'airport',
      label: 'Airport boat',
      h: 'Between the airstrip on Manda and the towns',
      drop: ['bring'],
    },
    {
      key: 'hire',
      label: 'Boat hire',
      h: 'The whole boat with its captain, by the hour or day',
      units: 'boat hour day trip',
    },
    {
      key: 'cargo',
      label: 'Cargo boat',
      h: 'Goods, furniture and building material',
      drop: ['capacity', 'duration', 'private', 'bring'],
      units: 'trip boat hour day',
      fields: [
        { k: 'load', l: 'How much it carries', t: 'num', u: 'kg', req: true, says: 'How much it carries' },
      ],
    },
    { key: 'jetski', label: 'Jet ski', off: true },
  ],
};
