/*
 * Describes goods made in the town and supplies the step titles that the other sections of goods
 * use as well. The titles count by position: check.ts reports missing details at step 3 and
 * missing policies at step 8, so moving a title would send owners to the wrong place. Questions
 * with `becomes` return just their own part of `more.goods`, beside the parts for shipping and
 * weight that come with `WARE`.
 */
import { COLOURS, GOODS, MADE, MATERIAL, MEASURES, SIZES, WARE } from './questions';
import type { Question, Section } from './types';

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

/**
 * Caps a share at 100 and takes 0, negative numbers and anything that is not a number as not
 * given: 30 stays 30, 150 becomes 100, 0 becomes `undefined`. Fractions are kept.
 */
const percent = (answer: unknown): number | undefined =>
  typeof answer === 'number' && answer > 0 ? Math.min(100, answer) : undefined;

const OLD: Question = {
  k: 'old',
  l: 'It is more than a hundred years old',
  t: 'bool',
  h: 'The team looks at it before it may leave the country',
  says: 'More than a hundred years old',
  // The strict comparison gives a definite `false` when the answer is missing or has been taken
  // away.
  becomes: answer => ({ more: { goods: { old: answer === true } } }),
};

export const shop: Section = {
  key: 'shop',
  label: 'Made in Zandrel',
  cat: 'shop',
  crafts: true,
  name: { l: 'Name of the product', h: 'What it is, then its size or colour' },
  fields: [
    MATERIAL,
    MEASURES,
    COLOURS,
    { k: 'handmade', l: 'It is made by hand', t: 'bool', says: 'Made by hand' },
    MADE,
    ...WARE,
    {
      k: 'deposit',
      l: 'Paid first when somebody orders their own version',
      t: 'num',
      u: '%',
      h: 'Leave empty for half of the price',
      // `undefined` stands for the half that the hint promises; the half itself is not worked out
      // here.
      becomes: answer => ({ more: { goods: { deposit_pct: percent(answer) } } }),
    },
  ],
  amen: {
    'You can also': ['Made to measure', 'Your name on it'],
  },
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
    { key: 'art', label: 'Art & antiques', h: 'Paintings, old pieces', drop: ['colours'], fields: [OLD] },
  ],
};
