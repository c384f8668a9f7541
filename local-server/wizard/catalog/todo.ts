/*
 * Describes activities, from guided walks to festivals. The duration and the size of the group
 * also become `minutes` and `max_people` of the listing, both exactly as answered; the other
 * answers stay under their keys. Some types drop a shared question that does not suit them, and an
 * event adds its day.
 */
import { BRING, CANCEL, CHILDREN, DURATION, LANGUAGES, NOTES } from './questions';
import { as, type Section } from './types';

/**
 * An event has three required answers: `duration` and `day`, which `checkOf` reports at step 3,
 * and the policy `cancel` at step 8. The other types have only the first and the last. `day` has
 * no `becomes`, so its date stays among the answers.
 */
export const todo: Section = {
  key: 'todo',
  label: 'Things to do',
  fields: [
    DURATION,
    {
      k: 'group',
      l: 'People in a group at most',
      t: 'num',
      says: 'People in a group at most',
      becomes: as('max_people'),
    },
    {
      k: 'level',
      l: 'How hard it is',
      t: 'sel',
      o: ['For everybody', 'Some walking', 'For the fit'],
      says: 'How hard it is',
    },
    LANGUAGES,
    BRING,
  ],
  amen: {
    Included: ['Water', 'Tea and snacks', 'Lunch', 'Entrance fees', 'All material', 'Photos'],
    'Good for': ['Families', 'Rainy days', 'Wheelchairs'],
  },
  common: ['Water', 'All material'],
  pol: [CANCEL, CHILDREN, NOTES],
  types: [
    { key: 'walk', label: 'Guided walk', h: 'Lanes, doors and stories' },
    { key: 'museum', label: 'Museum or sight', h: 'With its entrance', drop: ['bring'] },
    { key: 'cooking', label: 'Cooking class', h: 'From the market to the table', drop: ['level'] },
    { key: 'craft', label: 'Craft workshop', h: 'Weaving, carving, dhow building', drop: ['level'] },
    { key: 'yoga', label: 'Yoga & wellness', h: 'On the roof or on the beach' },
    { key: 'kayak', label: 'Kayaking', h: 'Through the creeks' },
    { key: 'kite', label: 'Kitesurfing', h: 'Lessons and gear' },
    { key: 'donkey', label: 'Donkey ride', h: 'Through the lanes or along the beach' },
    {
      key: 'event',
      label: 'Event',
      h: 'A concert, a race, a festival',
      fields: [{ k: 'day', l: 'The day', t: 'date', req: true, says: 'The day' }],
    },
  ],
};
