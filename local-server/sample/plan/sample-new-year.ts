import type { CalendarEvent } from '../../../src/plan/calendar/types';

/** The first of January: after the dhow race nobody goes home. */
export const NEW_YEAR: Omit<CalendarEvent, 'id' | 'starts' | 'ends' | 'src'>[] = [
  {
    title: 'First swim of the year',
    ...{ kind: 'sport', part: 'morning', time: '06:30', venue: 'Shela beach', annual: true },
    body: 'In before the sun, out with a good conscience for twelve months.',
  },
  {
    title: 'Breakfast for everybody',
    ...{ kind: 'culture', part: 'morning', time: '07:30', venue: 'Fort square', annual: true },
    body: 'Mahamri and beans from forty kitchens. Bring a cup.',
  },
  {
    title: 'Quiet yoga for loud heads',
    ...{ kind: 'wellbeing', part: 'morning', time: '08:00', venue: 'The roof of the library', annual: true },
    body: 'Nobody has to stand on one leg today.',
  },
  {
    title: 'Swimming race to the sandbank',
    ...{ kind: 'race', part: 'morning', time: '10:30', venue: 'Shela jetty', annual: true },
    body: 'There at high water. Back when you like.',
  },
  {
    title: 'Calendar stall',
    ...{ kind: 'market', part: 'morning', time: 'From 10:00', venue: 'Seafront', annual: true },
    body: 'Tides, moons and holidays, printed in town, with room for dentists.',
  },
  {
    title: 'Bao under the almond tree',
    ...{ kind: 'sport', part: 'afternoon', time: '14:00', venue: 'Behind the fort', annual: true },
    body: 'The old men play for honour, the visitors for their sunglasses.',
  },
  {
    title: 'Kite afternoon',
    ...{ kind: 'culture', part: 'afternoon', time: '15:00', venue: 'The dunes', annual: true },
    body: 'Children build them, uncles fly them.',
  },
  {
    title: 'Donkey blessing and brushing',
    ...{ kind: 'other', part: 'afternoon', time: '16:00', venue: 'Donkey yard', annual: true },
    body: 'A day off, an apple, and a new ribbon for each of them.',
  },
  {
    title: 'Drums at sunset',
    ...{ kind: 'music', part: 'night', time: '18:00', venue: 'Seafront', annual: true },
    body: 'It begins with two drums and ends when the last hand is tired.',
  },
  {
    title: 'Poems by lamplight',
    ...{
      kind: 'culture',
      part: 'night',
      time: '20:00',
      venue: 'The carved door in the main lane',
      annual: true,
    },
    body: 'In Kiswahili, with gestures for everybody else.',
  },
  {
    title: 'New Year’s Day',
    ...{ kind: 'holiday', annual: true },
    body: 'Public holiday. Offices rest, and the boats run a little later.',
  },
];
