/*
 * Gives a town its list of invented airlines, which starts out as not public.
 */
import type { Airline } from '../../../src/boats/airport/types';
import type { Town } from '../../store/town';

/** Three airlines that do not exist. Nobody has checked their routes yet, so guests don't see them. */
const AIRLINES: Airline[] = [
  {
    name: 'Sample Pelican Air',
    about: 'Small propeller planes, twice a day. Window seats for everyone.',
    to: ['Nairobi (Wilson)', 'Malindi', 'Kiwayu (on request)'],
    web: 'https://pelican-air.example',
    logo: '',
  },
  {
    name: 'Sample Tamarind Airways',
    about: 'The larger plane from the capital, once a day.',
    to: ['Nairobi', 'Mombasa (seasonal)'],
    web: 'https://tamarind-airways.example',
    logo: '',
  },
  {
    name: 'Sample Monsoon Hopper',
    about: 'Along the coast, from beach to beach.',
    to: ['Mombasa', 'Diani', 'Malindi'],
    web: '',
    logo: '',
  },
];

/**
 * Overwrites any airlines the town already has, the public mark included.
 */
export function flyIn(town: Town): void {
  // The deep copy gives each town its own objects and its own "to" lists, so a change in one town
  // reaches neither the constant nor another town.
  town.airlines = { list: structuredClone(AIRLINES), public: false };
}
