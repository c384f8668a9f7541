/*
 * Describes places where guests sleep, with their times, comforts and house rules. The number of
 * guests also goes into the listing's own `guests` field through `as`, while the other answers
 * stay under their keys. Types differ mainly in which questions about rooms they leave out.
 */
import { CANCEL, CHILDREN, LANGUAGES, NOTES, rules } from './questions';
import { as, type Section } from './types';

/**
 * These options are texts and not times: the answer is one of the strings as written, so new ones
 * should keep the same form with two digits for the hour.
 */
const ARRIVE = ['10:00', '12:00', '13:00', '14:00', '15:00', '16:00'];
const LEAVE = ['09:00', '10:00', '11:00', '12:00'];

/**
 * `bedrooms` is required, so `room`, `hotel` and `camp` have to drop it, or a tent would be
 * incomplete without a number of bedrooms. A villa has five required answers: `guests`,
 * `bedrooms`, `checkin`, `checkout` and the policy `cancel`; a hotel has four. `room` also swaps
 * the count of bathrooms for the question whether it has its own.
 */
export const stay: Section = {
  key: 'stay',
  label: 'Places to stay',
  fields: [
    { k: 'guests', l: 'How many guests fit', t: 'num', u: 'people', req: true, becomes: as('guests') },
    { k: 'bedrooms', l: 'Bedrooms', t: 'num', req: true },
    { k: 'beds', l: 'Beds', t: 'text', h: 'One double, two single', says: 'Beds' },
    { k: 'bathrooms', l: 'Bathrooms', t: 'num', says: 'Bathrooms' },
    { k: 'checkin', l: 'Check-in from', t: 'sel', o: ARRIVE, req: true },
    { k: 'checkout', l: 'Check-out by', t: 'sel', o: LEAVE, req: true },
    { k: 'min_nights', l: 'At least so many nights', t: 'num' },
    LANGUAGES,
  ],
  amen: {
    'In the house': ['Wi-Fi', 'Kitchen', 'Fridge', 'Washing machine', 'Desk', 'Generator or solar'],
    'In the room': ['Fan', 'AC', 'Mosquito net', 'Hot water', 'Towels'],
    Outside: ['Rooftop', 'Terrace', 'Garden', 'Pool', 'Sea view', 'Beachfront'],
    Included: ['Breakfast', 'Cleaning', 'Cook', 'Boat transfer'],
  },
  common: ['Wi-Fi', 'Fan', 'Mosquito net', 'Breakfast', 'Rooftop'],
  pol: [CANCEL, CHILDREN, rules('Quiet from ten at night', 'No smoking', 'No parties', 'No pets'), NOTES],
  types: [
    {
      key: 'room',
      label: 'Room in a guest house',
      h: 'A room, with or without its own bathroom',
      drop: ['bedrooms', 'bathrooms'],
      fields: [{ k: 'own_bath', l: 'It has its own bathroom', t: 'bool', says: 'With its own bathroom' }],
    },
    { key: 'villa', label: 'Villa or whole house', h: 'Guests have the whole house' },
    { key: 'apartment', label: 'Apartment', h: 'A floor or a few rooms with a kitchen' },
    { key: 'hotel', label: 'Hotel', h: 'Several rooms and a reception', drop: ['bedrooms', 'bathrooms'] },
    { key: 'banda', label: 'Banda on the beach', h: 'Under a makuti roof' },
    { key: 'camp', label: 'Camping', h: 'Tents, or room for them', drop: ['bedrooms', 'bathrooms'] },
  ],
};
