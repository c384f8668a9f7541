/*
 * Holds what the lists leave out: captions for photos, and details such as times, stock, rules and
 * sizes for listings. The two tables are plain data and are matched by exact text, so a renamed
 * picture or title loses its entry without an error. CAPTIONS goes by the full path, in the form
 * that photos in put-on-sale.ts builds for names with item- in front. DETAILS mixes two sorts of
 * key: a ref such as 'sail-sunset' for a packaged listing, and a title such as 'Striped kikoi' for
 * the others, whose ref is null when listed makes them.
 */
import type { Details } from '../../store/town';

/**
 * Number of the weekday for rests, which is a list, so a listing can name several days. Friday is
 * 5 whether the week is counted from Sunday as 0, as Date.getDay does, or from Monday as 1. Keep
 * per_day and capacity apart when editing below: they agree for 'sail-sunset' with 14 and 14, but
 * 'fish-charter' has 1 and 6. A variant that has run out stays in its list with stock 0, as 'Night
 * black' does, and price_delta is given only where the price differs from the listing's own.
 */
const FRIDAY = 5;

/** What their owners wrote under photos. */
export const CAPTIONS: Record<string, string> = {
  '/img/p/item-sail-sunset.webp': 'Past the dunes at six',
  '/img/p/item-exp-0001.webp': 'The way home',
  '/img/p/item-stay-zandrel-house.webp': 'The house from the water',
  '/img/p/item-mokowe-jetty.webp': 'Our boat fetches you here',
};

/** What the pages of listings tell beyond the lists, by the packaged listing or by the title. */
export const DETAILS: Record<string, Details> = {
  'sail-sunset': {
    per_day: 14,
    shared_from: 4,
    times: ['16:30'],
    attrs: {
      capacity: 14,
      duration: 120,
      jetty: 'Shela',
    },
  },
  'sail-manda': {
    per_day: 10,
    shared_from: 6,
    times: ['08:00', '09:30'],
    attrs: {
      capacity: 10,
      duration: 360,
      jetty: 'Shela',
      wind: true,
      pol_cancel: 'free until the evening before',
      pol_children: 'from 4 years, in a life-jacket',
      pol_rules: ['No shoes on deck', 'Everything you carry out comes back with you'],
    },
  },
  'fish-charter': {
    per_day: 1,
    times: ['05:30'],
    attrs: { capacity: 6, wind: true, pol_cancel: 'free until two days before', pol_deposit: 30 },
  },
  'Three museums with one guide': { rests: [FRIDAY], access: ['Ramp at the side door'] },
  'exp-0001': { times: ['19:00'] },
  'exp-0002': { per_day: 8, times: ['07:00', '16:00'] },
  'stay-velora': {
    per_day: 3,
    attrs: {
      guests: 4,
      bedrooms: 2,
      from_beach: 20,
      checkin: '14:00',
      checkout: '10:00',
      pol_cancel: 'half of the money back until a week before',
      pol_rules: ['Quiet from ten at night', 'No smoking under the palm roofs'],
    },
    access: ['Rooms on the ground floor'],
  },
  'stay-zandrel-house': {
    per_day: 4,
    attrs: {
      guests: 2,
      bedrooms: 1,
      from_beach: 2800,
      checkin: '14:00',
      checkout: '11:00',
    },
  },
  'acc-0001': {
    per_day: 4,
    attrs: { guests: 3, bedrooms: 1, from_beach: 5, checkin: '14:00', checkout: '10:30' },
    access: ['No steps to the beach room'],
  },
  'acc-0002': { attrs: { guests: 8, bedrooms: 4, from_beach: 10 } },
  'acc-0003': { attrs: { guests: 2, bedrooms: 1, from_beach: 250 } },
  'stay-fort-house': { attrs: { guests: 6, bedrooms: 3, from_beach: 2600 } },
  'stay-shella-banda': { attrs: { guests: 2, bedrooms: 1, from_beach: 180 } },
  'Lantern dinner on deck': { per_day: 12, shared_from: 6, times: ['19:00'] },
  'Snorkel the coral garden': {
    per_day: 8,
    shared_from: 4,
    times: ['08:00', '13:00'],
    attrs: { capacity: 8 },
  },
  'Sunset sail with Captain Omar': { per_day: 14, times: ['16:45'] },
  'Nyota, the sunset dhow': { per_day: 12, times: ['16:45'] },
  'Sunset and cardamom cake': { per_day: 10, times: ['16:30'] },
  'Dolphins before breakfast': { per_day: 10, times: ['06:15'] },
  'Night fishing with lamps': { per_day: 6, times: ['19:30'] },
  'Overnight sail to Kiwayu': { per_day: 1, times: ['20:00'] },
  'Clove oil massage': { per_day: 5, times: ['10:00', '12:00', '15:00', '17:00'], rests: [FRIDAY] },
  'Carved spoon rest': {
    stock: 9,
    attrs: {
      made: 'Zandrel',
      wrap: 150,
      pol_returns: 'Returns within 7 days',
      pol_return_rules: ['Unused'],
      made_by: 'Juma',
      material: 'Mango wood',
      length: '24 cm',
    },
  },
  'Little sea chest': {
    stock: 1,
    attrs: {
      made: 'Zandrel',
      wrap: 300,
      pol_returns: 'Returns within 7 days',
      pol_return_rules: ['Unused'],
      made_by: 'Juma',
      material: 'Mango wood and brass',
      dims: '32 × 20 × 18',
      weight_kg: 3,
    },
  },
  'Striped kikoi': {
    variants: [
      { id: 1, name: 'Sea blue', stock: 12 },
      { id: 2, name: 'Sunset red', stock: 3 },
      { id: 3, name: 'Large, with fringes', price_delta: 400, stock: 5 },
      { id: 4, name: 'Night black', stock: 0 },
    ],
    attrs: {
      made: 'Zandrel',
      wrap: 100,
      pol_returns: 'Returns within 30 days',
      pol_return_rules: ['Unused'],
      material: 'Cotton',
      care: 'Wash it cold: the colours are proud',
    },
  },
  'Palm-leaf basket': {
    stock: 14,
    attrs: { made: 'Zandrel', made_by: 'Women of Matondoni', material: 'Palm leaf' },
  },
  'Dhow earrings': { stock: 6, attrs: { made: 'Zandrel', wrap: 100, material: 'Silver' } },
  'Antibiotic capsules': { stock: 12, attrs: { rx: true } },
  'Octopus in coconut': { tags: ['fish'] },
  'Crab lunch at the creek': { tags: ['fish', 'food'] },
  'Tailor by tomorrow': { tags: ['fashion'] },
  'Pilau spice tin': {
    stock: 40,
    attrs: { made: 'Zandrel', pack: '120 g', ingredients: 'Cumin, cardamom, clove, cinnamon, pepper' },
  },
};
