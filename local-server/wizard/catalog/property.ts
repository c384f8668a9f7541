/*
 * Describes houses, rooms, business premises and land, to rent or to buy. Kinds for sale are
 * marked `once`, ask for papers and name `NOTES` as their only policy, without the deposit that
 * the section asks about. The constants hold questions that single types add to the section's own.
 */
import { NOTES } from './questions';
import type { Question, Section } from './types';

/**
 * Added by the two house types and not by the section: as it is required, a shop or a plot of land
 * would otherwise be incomplete without bedrooms.
 */
const ROOMS: Question = { k: 'bedrooms', l: 'Bedrooms', t: 'num', req: true };
/**
 * `shownAs` in drafts.ts looks for this answer under the key `papers`: once it is given, the
 * listing waits for the team even if its business is vetted, unless it is live or approved
 * already. With another `k` that link would be lost.
 */
const PAPERS: Question = {
  k: 'papers',
  l: 'Papers you have',
  t: 'sel',
  o: ['Title deed', 'Allotment letter', 'Sale agreement'],
  req: true,
  h: 'The team looks at them before it shows',
  says: 'Papers',
};
/**
 * Stands in for `size`, which `sale_land` drops: `size` is optional, whereas land is incomplete in
 * `checkOf` until this is answered.
 */
const PLOT: Question = {
  k: 'plot',
  l: 'Size of the land',
  t: 'num',
  u: 'm²',
  req: true,
  says: 'Size of the land',
};

export const property: Section = {
  key: 'property',
  label: 'Property',
  fields: [
    { k: 'size', l: 'Size', t: 'num', u: 'm²', says: 'Size' },
    { k: 'free_from', l: 'Free from', t: 'date', says: 'Free from' },
  ],
  amen: {
    'In the house': ['Water', 'Power', 'Furnished', 'Kitchen', 'Wi-Fi'],
    Outside: ['Rooftop', 'Garden', 'Sea view', 'By the jetty'],
  },
  common: ['Water', 'Power'],
  pol: [
    {
      k: 'deposit_months',
      l: 'Deposit',
      t: 'sel',
      o: ['None', '1 month', '2 months', '3 months'],
      says: 'Deposit',
    },
    NOTES,
  ],
  types: [
    { key: 'rent_house', label: 'House to rent', h: 'By the month or year', fields: [ROOMS] },
    { key: 'rent_room', label: 'Room to rent', h: 'For one person or a family' },
    { key: 'rent_commercial', label: 'Shop or office to rent', h: 'In the lanes or on the seafront' },
    {
      key: 'sale_house',
      label: 'House for sale',
      once: true,
      h: 'With its papers',
      fields: [ROOMS, PAPERS],
      pol: [NOTES],
    },
    {
      key: 'sale_land',
      label: 'Land for sale',
      once: true,
      h: 'With its papers',
      drop: ['size', 'free_from'],
      fields: [PLOT, PAPERS],
      pol: [NOTES],
    },
    {
      key: 'sale_commercial',
      label: 'Shop or hotel for sale',
      once: true,
      h: 'With its papers',
      fields: [PAPERS],
      pol: [NOTES],
    },
  ],
};
