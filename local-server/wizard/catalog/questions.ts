/*
 * Holds the questions that several sections share and turns some of their answers into fields of a
 * listing. Sections put these same objects into their `fields` and `pol`, so a change here reaches
 * each section that uses them. A plain question has its answer kept under `k`; one with `becomes`
 * also derives values, through `as` when the answer is taken as it is, or through the helpers here
 * when it has to be read first. An answer can also have been taken away, so the helpers accept
 * `unknown`.
 */
import { isSent, type WayToGet } from '../../../src/places/catalogue/ways-to-get';
import { OFFERED_RULES } from '../../../src/places/orders/gives-back';
import { LANGUAGES as NAMES } from '../../../src/shell/text/languages';
import { CONDITIONS, RETURNS, WAYS_TO_GET, WAYS_TO_PAY } from '../../../src/wizard/goods';
import type { Goods } from '../../market/shop/kept-goods';
import { as, type Question } from './types';

/** Questions that several sections ask in the same words. */

export const JETTIES = ['Shela', 'Zandrel Town', 'Manda', 'Mokowe', 'Matondoni', 'Kipungani'];

/**
 * `as const` keeps the codes literal, so that they can index `NAMES`; the second entry for each
 * code becomes an option, in the order of the codes.
 */
export const LANGUAGES: Question = {
  k: 'languages',
  l: 'Languages spoken',
  t: 'multi',
  o: (['sw', 'en', 'it', 'de', 'fr'] as const).map(code => NAMES[code][1]),
  own: true,
  says: 'Languages spoken',
};
/**
 * `as` converts nothing: the number in the answer is what `minutes` gets.
 */
export const DURATION: Question = {
  k: 'duration',
  l: 'How long it takes',
  t: 'dur',
  req: true,
  becomes: as('minutes'),
};
export const BRING: Question = {
  k: 'bring',
  l: 'What to bring',
  t: 'text',
  h: 'Hat, sun cream, a light jacket',
  says: 'What to bring',
};
export const COMES: Question = {
  k: 'comes',
  l: 'You come to the client',
  t: 'bool',
  says: 'Comes to you',
};
/** Whoever works in person is at one place at a time. */
export const AT_ONCE: Question = {
  k: 'at_once',
  l: 'How many of you can work at once',
  t: 'num',
  h: 'For different clients. Leave it empty when you work alone',
};
/** Asked with the place, about everything. */
export const MEET: Question = {
  k: 'meet_point',
  l: 'How to find it / where to meet',
  t: 'area',
  says: 'How to find it',
};

/**
 * Policies are looked up with a prefix: `checkOf` reads this answer as `pol_cancel` and reports it
 * at step 8 while it is empty.
 */
export const CANCEL: Question = {
  k: 'cancel',
  l: 'Cancellation',
  t: 'sel',
  o: OFFERED_RULES,
  req: true,
};
export const CHILDREN: Question = {
  k: 'children',
  l: 'Children',
  t: 'sel',
  o: ['Welcome at any age', 'From 4 years', 'From 12 years', 'Adults only'],
};
export const NOTES: Question = { k: 'notes', l: 'Anything else to know', t: 'area' };

/**
 * Gives each caller a question of its own, but under the same key: `rules('No pets')` offers that
 * one option as `rules`, so one section can use it once.
 */
export const rules = (...o: string[]): Question => ({ k: 'rules', l: 'Rules', t: 'multi', o, own: true });

/** What buyers are told about goods. */
export const GOODS: Question[] = [
  { k: 'returns', l: 'Returns', t: 'sel', o: [...RETURNS], req: true },
  {
    k: 'return_rules',
    l: 'Rules for returns',
    t: 'multi',
    o: ['Unused', 'With the receipt', 'In its packing'],
    own: true,
  },
  { k: 'pay', l: 'Buyers pay by', t: 'multi', o: [...WAYS_TO_PAY], says: 'You pay by' },
  NOTES,
];
/** What was typed as a number, times so many; none for anything else. */
const amount = (typed: unknown, times = 1): number | undefined =>
  typeof typed === 'number' && typed >= 0 ? Math.round(typed * times) : undefined;

/** In the order in which they are offered. */
const WAYS: WayToGet[] = ['pickup', 'carried', 'kenya', 'abroad'];

/**
 * Turns ticked labels into codes by their position, so `WAYS` and `WAYS_TO_GET` must keep the same
 * order: a label moved in one list alone would be saved as another way.
 */
function waysIn(answer: unknown): Pick<Goods, 'ships' | 'ways'> {
  // Filtering `WAYS` and not the answer gives a fixed order without duplicates: the fourth label
  // ticked before the first still gives `['pickup', 'abroad']`. Unknown labels are dropped, and
  // anything but an array counts as nothing ticked.
  const said = Array.isArray(answer) ? WAYS.filter((_, i) => answer.includes(WAYS_TO_GET[i])) : [];
  // Who only sends things home hands them over to those who are there.
  const ways: WayToGet[] = said.every(isSent) ? ['pickup', ...said] : said;
  // `every` is true for an empty list, so `ways` holds `['pickup']` even when nothing was ticked;
  // the test of the length turns that into `undefined`.
  return { ships: said.some(isSent), ways: said.length ? ways : undefined };
}

/** What is asked about everything that a shop sells. */
export const WARE: Question[] = [
  {
    k: 'ship',
    l: 'How buyers get it',
    t: 'multi',
    o: [...WAYS_TO_GET],
    becomes: answer => ({ more: { goods: waysIn(answer) } }),
  },
  {
    k: 'packed_kg',
    l: 'Weight when packed',
    t: 'num',
    u: 'kg',
    h: 'Sending it costs by weight',
    // Kilos become whole grams: 1.25 gives 1250. `||` also turns 0 into `undefined`, so a weight
    // of 0, or one that rounds to it such as 0.0004, counts as not given.
    becomes: answer => ({ more: { goods: { weight_g: amount(answer, 1000) || undefined } } }),
  },
  {
    k: 'wrap',
    l: 'Gift wrap and a handwritten card cost',
    t: 'num',
    u: 'KES',
    h: '0 when it is free, empty when you do not wrap',
    // Here 0 has to survive, since it means free: `amount` gives 0 for 0 and `undefined` for an
    // empty answer. With `|| undefined`, as for the weight, free wrapping would look like none.
    becomes: answer => ({ more: { gift_wrap_kes: amount(answer) } }),
  },
  { k: 'sku', l: 'Barcode or shop code', t: 'text' },
];
export const PACK: Question = { k: 'pack', l: 'Size or pack', t: 'text', h: '12 ml, 2 kg, 10 tablets…' };
export const EXPIRY: Question = { k: 'expiry', l: 'Expires on', t: 'date' };
export const WARRANTY: Question = {
  k: 'warranty',
  l: 'Warranty',
  t: 'sel',
  o: ['None', '1 month', '6 months', '1 year'],
};

/**
 * Required, so types for which it makes no sense have to drop it by its key, as store.ts does for
 * fresh goods and for what is used up.
 */
export const CONDITION: Question = {
  k: 'condition',
  l: 'Condition',
  t: 'sel',
  o: [...CONDITIONS],
  req: true,
};
export const SIZES: Question = {
  k: 'sizes',
  l: 'Sizes',
  t: 'multi',
  o: ['S', 'M', 'L', 'XL'],
  own: true,
  says: 'Sizes',
};
export const COLOURS: Question = {
  k: 'colours',
  l: 'Colours',
  t: 'multi',
  o: ['White', 'Black', 'Blue', 'Red', 'Green', 'Natural'],
  own: true,
  says: 'Colours',
};
export const MADE: Question = {
  k: 'made',
  l: 'Where it is made',
  t: 'sel',
  o: ['Zandrel', 'Kenya', 'Elsewhere'],
  says: 'Where it is made',
  // Compares with the exact text of the option, so both must change together. 'Kenya', 'Elsewhere'
  // and an answer taken away all give `false`, not `undefined`.
  becomes: answer => ({ zandrel: answer === 'Zandrel' }),
};
export const MATERIAL: Question = { k: 'material', l: 'Material', t: 'text', h: 'Wood, cotton, silver…' };
export const MEASURES: Question = {
  k: 'measures',
  l: 'Measures',
  t: 'text',
  h: 'Length × width × height',
  says: 'Measures',
};
