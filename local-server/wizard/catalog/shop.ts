import type { WizardSection } from '../../../src/wizard/types';
import { COLOURS, GOODS, MADE, MATERIAL, MEASURES, SIZES, WARE } from './questions';

/** The nine steps, in words that fit goods. */
export const GOODS_STEPS = [
  'What is it',
  'Name & description',
  'Details',
  'Extras',
  'Photos & videos',
  'Location',
  'Price & stock',
  'Returns',
  'Review & publish',
];

export const shop: WizardSection = {
  key: 'shop',
  label: 'Made in Zandrel',
  cat: 'shop',
  name: { l: 'Name of the product', h: 'What it is, then its size or colour' },
  fields: [
    MATERIAL,
    MEASURES,
    COLOURS,
    { k: 'handmade', l: 'It is made by hand', t: 'bool', d: true },
    MADE,
    ...WARE,
  ],
  amen: {
    'You can also': ['Gift wrapping', 'Made to measure', 'Sent abroad', 'Your name on it'],
  },
  common: ['Gift wrapping', 'Sent abroad'],
  pol: GOODS,
  steps: GOODS_STEPS,
  types: [
    { key: 'basket', label: 'Baskets & mats', h: 'Woven from palm leaves' },
    { key: 'furniture', label: 'Furniture & doors', h: 'Chairs, beds, chests, carved doors' },
    { key: 'carving', label: 'Carving', h: 'Bowls, boxes, small dhows' },
    { key: 'jewellery', label: 'Jewellery', h: 'Silver and gold' },
    { key: 'beads', label: 'Beads', h: 'Necklaces and bracelets' },
    { key: 'kikoi', label: 'Kikoi & kanga', h: 'Cloth to wrap and wear' },
    { key: 'clothes', label: 'Clothes', h: 'Kaftans, shirts, kofias', fields: [SIZES] },
    { key: 'bags', label: 'Bags', h: 'From old sails or leather' },
    { key: 'art', label: 'Art & antiques', h: 'Paintings, old pieces', drop: ['colours'] },
  ],
};
