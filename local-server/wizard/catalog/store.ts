/*
 * Describes what shops and market stalls sell, from vegetables to boats. The section asks for
 * brand, condition and the `WARE` questions, and small presets spread into the types adapt this,
 * so that goods of one nature are asked the same. Policies and steps are those of the other goods.
 */
import {
  COLOURS,
  CONDITION,
  EXPIRY,
  GOODS,
  MATERIAL,
  MEASURES,
  PACK,
  SIZES,
  WARE,
  WARRANTY,
} from './questions';
import { GOODS_STEPS } from './shop';
import type { Section } from './types';

/**
 * `condition` is required in the section, so it has to be dropped for fruit or fish. The object
 * has no declared type: without `as const`, `t` would widen to `string` and no longer fit a
 * question.
 */
const FRESH = {
  drop: ['condition', 'brand'],
  fields: [{ k: 'from', l: 'Where it is from', t: 'text' as const, says: 'Where it is from' }],
};
/** What is used up. */
const USED_UP = { drop: ['condition'], fields: [PACK, EXPIRY] };
/**
 * Adds without dropping, so clothes, shoes and things for babies still have to state their
 * condition.
 */
const WORN = { fields: [SIZES, COLOURS] };

/**
 * Spreading a preset copies references: `market` and `farm` share the same `drop` and `fields`
 * arrays, and changing one in place would change both. Types with a warranty repeat `...GOODS`
 * before it, which keeps the required question about returns in their own `pol`.
 */
export const store: Section = {
  key: 'store',
  label: 'Shops & markets',
  cat: 'shop',
  name: { l: 'Name of the product', h: 'What it is, the brand, size or colour' },
  fields: [{ k: 'brand', l: 'Brand', t: 'text' }, CONDITION, ...WARE],
  amen: { 'You can also': ['Delivery', 'Sold by the box', 'Set up at your home'] },
  common: ['Delivery'],
  pol: GOODS,
  steps: GOODS_STEPS,
  types: [
    { key: 'market', label: 'Market stall', h: 'Fruit, vegetables, spices', ...FRESH },
    { key: 'groceries', label: 'Groceries', h: 'Flour, rice, oil, soap', ...USED_UP },
    { key: 'farm', label: 'From the farm and sea', h: 'Fish, eggs, honey, goats', ...FRESH },
    { key: 'kitchen', label: 'Kitchen & household', h: 'Pots, buckets, nets' },
    { key: 'clothes', label: 'Clothes', h: 'Dresses, shirts, uniforms', ...WORN },
    { key: 'shoes', label: 'Shoes', h: 'Sandals, school shoes', ...WORN },
    { key: 'baby', label: 'For babies', h: 'Clothes, nappies, toys', ...WORN },
    { key: 'perfume', label: 'Perfume & oud', h: 'Attar, incense, oils', ...USED_UP },
    { key: 'cosmetics', label: 'Cosmetics', h: 'Creams, henna, soap', ...USED_UP },
    {
      key: 'furniture',
      label: 'Furniture',
      h: 'Tables, beds, mattresses',
      fields: [MATERIAL, MEASURES],
    },
    {
      key: 'electronics',
      label: 'Phones & electronics',
      h: 'Phones, radios, solar lamps',
      pol: [...GOODS, WARRANTY],
    },
    { key: 'hardware', label: 'Building material', h: 'Cement, paint, tools' },
    {
      key: 'boat_sale',
      label: 'Boat for sale',
      h: 'Dhows, speedboats, canoes',
      fields: [{ k: 'length', l: 'Length', t: 'num', u: 'm', req: true }],
    },
    {
      key: 'boatparts',
      label: 'Boat parts & engines',
      h: 'Outboards, sails, ropes',
      pol: [...GOODS, WARRANTY],
    },
    { key: 'fishing', label: 'Fishing gear', h: 'Nets, lines, hooks' },
  ],
};
