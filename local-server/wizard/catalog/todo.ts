import type { WizardSection } from '../../../src/wizard/types';
import { CANCEL, CHILDREN, LANGUAGES, NOTES } from './questions';

export const todo: WizardSection = {
  key: 'todo',
  label: 'Things to do',
  fields: [
    { k: 'duration', l: 'How long it takes', t: 'dur', req: true },
    { k: 'group', l: 'People in a group at most', t: 'num' },
    {
      k: 'level',
      l: 'How hard it is',
      t: 'sel',
      o: ['For everybody', 'Some walking', 'For the fit'],
    },
    LANGUAGES,
    { k: 'bring', l: 'What to bring', t: 'text', h: 'Hat, sun cream, a light jacket' },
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
      fields: [{ k: 'day', l: 'The day', t: 'date', req: true }],
    },
  ],
};
