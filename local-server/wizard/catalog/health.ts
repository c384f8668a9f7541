/*
 * Describes two sections about health: products from a pharmacy and the work of those who treat
 * people or animals. `pharm` is built from the questions, policies and steps of goods, while
 * `care` uses the ones for work in person, such as visits, languages and cancellation.
 */
import type { CARE } from '../../../src/places/manner';
import { AT_ONCE, CANCEL, COMES, EXPIRY, GOODS, LANGUAGES, NOTES, PACK, WARE } from './questions';
import { GOODS_STEPS } from './shop';
import type { Section, Type } from './types';

/**
 * The key matters outside the catalogue: `shownAs` in drafts.ts makes kinds that start with
 * `pharm.` wait for the team even when the business is vetted, unless the listing is live or
 * approved already. `EXPIRY` is copied with `req: true`, so the date is compulsory here while the
 * shared question stays optional elsewhere.
 */
export const pharm: Section = {
  key: 'pharm',
  label: 'Pharmacy',
  cat: 'shop',
  health: true,
  name: { l: 'Name of the product', h: 'Its name, strength and how many' },
  fields: [
    { k: 'brand', l: 'Brand', t: 'text' },
    PACK,
    { ...EXPIRY, req: true },
    { k: 'batch', l: 'Batch number', t: 'text', says: 'Batch number' },
    ...WARE,
  ],
  amen: { 'You can also': ['Delivery', 'Advice on the phone'] },
  common: ['Delivery'],
  pol: GOODS,
  steps: GOODS_STEPS,
  types: [
    { key: 'pharmacy', label: 'Medicine without prescription', h: 'For pain, colds, the stomach' },
    { key: 'firstaid', label: 'First aid', h: 'Plasters, bandages, disinfectant' },
    { key: 'babycare', label: 'Baby & mother', h: 'Creams, nappies, thermometers' },
  ],
};

/**
 * `satisfies` ties the key of each type to a key of `CARE`, so an unknown one fails type checking;
 * it does not demand a type for every key of `CARE`. A new type also needs a drawing, or the
 * catalogue test fails.
 */
export const care: Section = {
  key: 'care',
  label: 'Health care',
  health: true,
  fields: [
    { k: 'licence', l: 'Licence number', t: 'text', req: true, says: 'Licence number' },
    COMES,
    LANGUAGES,
  ],
  amen: {
    'You can also': ['Emergency calls', 'Come the same day', 'Advice on the phone', 'Wheelchair access'],
  },
  common: ['Advice on the phone'],
  pol: [CANCEL, NOTES],
  types: [
    { key: 'clinic', label: 'Clinic', h: 'A visit to the clinic' },
    { key: 'doctor', label: 'Doctor', h: 'At the practice or at home', fields: [AT_ONCE] },
    { key: 'nurse', label: 'Nurse', h: 'Dressings, injections, care at home', fields: [AT_ONCE] },
    { key: 'lab', label: 'Laboratory', h: 'Blood tests, malaria tests' },
    { key: 'vet', label: 'Vet', h: 'Donkeys, goats, cats', fields: [AT_ONCE] },
  ] satisfies (Type & { key: keyof typeof CARE })[],
};
