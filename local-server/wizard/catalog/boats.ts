import type { WizardSection } from '../../../src/wizard/types';

const JETTIES = ['Shela', 'Zandrel Town', 'Manda', 'Mokowe', 'Matondoni', 'Kipungani'];

export const boats: WizardSection = {
  key: 'boats',
  label: 'Boats & sails',
  name: { l: 'What is the trip called?', h: 'Guests look for the trip, not for the boat' },
  fields: [
    { k: 'capacity', l: 'How many guests fit', t: 'num', u: 'people', req: true },
    { k: 'duration', l: 'How long it takes', t: 'dur', req: true },
    { k: 'jetty', l: 'Where it leaves from', t: 'sel', o: JETTIES, req: true },
    { k: 'private', l: 'The boat can be taken privately', t: 'bool', d: true },
    {
      k: 'languages',
      l: 'Languages on board',
      t: 'multi',
      o: ['Kiswahili', 'English', 'Italian', 'German', 'French'],
      own: true,
    },
    { k: 'bring', l: 'What guests should bring', t: 'text', h: 'Hat, sun cream, a light jacket' },
  ],
  amen: {
    'On board': ['Shade', 'Cushions', 'Cool box', 'Music', 'Toilet on board'],
    Safety: ['Life-jackets', 'Life-jackets for children', 'First-aid kit', 'Radio or phone'],
    Included: ['Water', 'Soft drinks', 'Fruit', 'Snacks'],
  },
  common: ['Life-jackets', 'Shade', 'Water', 'Soft drinks'],
  pol: [
    {
      k: 'cancel',
      l: 'If the guest cancels',
      t: 'sel',
      o: ['Free until the day before', 'Half is paid back', 'Nothing is paid back'],
      req: true,
    },
    {
      k: 'wind',
      l: 'If the wind is too strong',
      t: 'sel',
      o: ['Another day', 'Money back', 'Guest chooses'],
    },
    {
      k: 'rules',
      l: 'Rules on board',
      t: 'multi',
      o: ['No shoes on board', 'No smoking', 'No alcohol'],
      own: true,
    },
    { k: 'notes', l: 'Anything else guests should know', t: 'area' },
  ],
  types: [
    {
      key: 'sunset',
      label: 'Sunset sail',
      h: 'Out before dusk, home under the first stars',
      sub: 'Sunset sail',
    },
    {
      key: 'dhow_day',
      label: 'Dhow day trip',
      h: 'A whole day with lunch on the way',
      sub: 'Dhow day trip',
      amen: { Included: ['Lunch', 'Snorkelling gear'] },
    },
    {
      key: 'snorkel',
      label: 'Snorkelling',
      h: 'Reefs and sandbanks at the right tide',
      sub: 'Snorkelling',
      amen: { Included: ['Snorkelling gear', 'Lunch'] },
    },
    {
      key: 'fishing',
      label: 'Fishing trip',
      h: 'By hand line or rod, inshore or deep sea',
      sub: 'Fishing trip',
      fields: [{ k: 'catch', l: 'Who keeps the catch', t: 'sel', o: ['The guests', 'The boat', 'Shared'] }],
      amen: { Included: ['Rods and lines', 'Bait', 'Lunch'] },
    },
    {
      key: 'island',
      label: 'Island hopping',
      h: 'Several islands or sandbanks in one trip',
      sub: 'Island hopping',
    },
    { key: 'dolphins', label: 'Dolphin trip', h: 'Early, when the water is calm', sub: 'Dolphin trip' },
    { key: 'mangrove', label: 'Mangrove creek tour', h: 'Quiet water and birds', sub: 'Mangrove creek tour' },
    {
      key: 'overnight',
      label: 'Overnight sail',
      h: 'Sleep on board or on a beach',
      sub: 'Overnight sail',
      amen: { Included: ['Mattresses and nets', 'Dinner', 'Breakfast'] },
    },
    {
      key: 'taxi',
      label: 'Boat taxi',
      h: 'From one jetty to another, whenever somebody asks',
      sub: 'Boat taxi',
      drop: ['duration', 'bring'],
      fields: [
        // It calls at many jetties.
        { k: 'jetty', l: 'Jetties it calls at', t: 'multi', o: JETTIES, own: true, req: true },
        { k: 'night', l: 'It also runs at night', t: 'bool' },
      ],
    },
    {
      key: 'airport',
      label: 'Airport boat',
      h: 'Between the airstrip on Manda and the towns',
      sub: 'Airport boat',
      drop: ['bring'],
    },
    {
      key: 'hire',
      label: 'Boat hire',
      h: 'The whole boat with its captain, by the hour or day',
      sub: 'Boat hire',
    },
    {
      key: 'cargo',
      label: 'Cargo boat',
      h: 'Goods, furniture and building material',
      sub: 'Cargo boat',
      drop: ['capacity', 'duration', 'private', 'bring'],
      fields: [{ k: 'load', l: 'How much it carries', t: 'num', u: 'kg', req: true }],
    },
    { key: 'jetski', label: 'Jet ski', off: true, sub: 'Jet ski' },
  ],
};
