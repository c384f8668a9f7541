/*
 * Describes what is asked and offered for food and drink. Answers are kept under the `k` of their
 * question, and those with `becomes` also fill fields of the listing, here `max_people` and
 * `halal`. Each type starts from the section's questions and adjusts them by key: `drop` names the
 * ones that do not suit it, `fields` brings its own.
 */
import { CANCEL, NOTES } from './questions';
import { as, type Section } from './types';

/**
 * `cuisine` is the one required question among the fields; an empty choice counts as unanswered in
 * `checkOf`, because an empty array turns into an empty string. `seats` has the same key and the
 * same target in the `home` type, so either wording fills `max_people`. Keys in `drop` have to
 * match a `k` exactly.
 */
export const food: Section = {
  key: 'food',
  label: 'Food & drink',
  fields: [
    {
      k: 'cuisine',
      l: 'What you cook',
      t: 'multi',
      o: ['Swahili', 'Seafood', 'Grill', 'Indian', 'Italian', 'Vegetarian'],
      own: true,
      req: true,
      says: 'On the menu',
    },
    { k: 'seats', l: 'Seats', t: 'num', says: 'Seats', becomes: as('max_people') },
    {
      k: 'meals',
      l: 'When you serve',
      t: 'multi',
      o: ['Breakfast', 'Lunch', 'Dinner', 'Snacks'],
      says: 'Served for',
    },
    { k: 'halal', l: 'Everything is halal', t: 'bool', becomes: as('halal') },
  ],
  amen: {
    'At the table': ['Sea view', 'Rooftop', 'Shade', 'Wi-Fi', 'High chair'],
    'You can also': ['Take away', 'Delivery', 'Book the whole place', 'Order a day ahead'],
  },
  common: ['Take away', 'Shade'],
  pol: [CANCEL, NOTES],
  types: [
    { key: 'restaurant', label: 'Restaurant', h: 'A table for lunch or dinner' },
    { key: 'cafe', label: 'Café', h: 'Coffee, juice and something sweet' },
    { key: 'street', label: 'Street food', h: 'From the pan into the hand', drop: ['seats'] },
    {
      key: 'home',
      label: 'Home-cooked meal',
      h: 'Guests eat with you, or you bring it',
      fields: [
        // With seats it is eaten there, without them it is brought.
        {
          k: 'seats',
          l: 'Seats at your table, if guests eat with you',
          t: 'num',
          says: 'Seats',
          becomes: as('max_people'),
        },
        { k: 'ahead', l: 'How long ahead it is ordered', t: 'dur', says: 'Ordered ahead' },
      ],
    },
    {
      key: 'bakery',
      label: 'Bread & cakes',
      h: 'Mahamri, mkate, birthday cakes',
      drop: ['cuisine', 'seats', 'meals'],
    },
    { key: 'juice', label: 'Juice & snacks', h: 'Fresh from the fruit', drop: ['cuisine'] },
  ],
};
