import { LANGUAGES as NAMES } from '../../../src/shell/text/languages';
import { CONDITIONS, RETURNS, WAYS_TO_GET, WAYS_TO_PAY } from '../../../src/wizard/goods';
import type { WizardField } from '../../../src/wizard/types';

/** Questions that several sections ask in the same words. */

export const JETTIES = ['Shela', 'Zandrel Town', 'Manda', 'Mokowe', 'Matondoni', 'Kipungani'];

export const LANGUAGES: WizardField = {
  k: 'languages',
  l: 'Languages spoken',
  t: 'multi',
  o: (['sw', 'en', 'it', 'de', 'fr'] as const).map(code => NAMES[code][1]),
  own: true,
};

export const CANCEL: WizardField = {
  k: 'cancel',
  l: 'Cancellation',
  t: 'sel',
  o: ['Free until the day before', 'Free until a week before', 'Half is paid back', 'Nothing is paid back'],
  req: true,
};
export const CHILDREN: WizardField = {
  k: 'children',
  l: 'Children',
  t: 'sel',
  o: ['Welcome at any age', 'From 4 years', 'From 12 years', 'Adults only'],
};
export const NOTES: WizardField = { k: 'notes', l: 'Anything else to know', t: 'area' };

export const rules = (...o: string[]): WizardField => ({ k: 'rules', l: 'Rules', t: 'multi', o, own: true });

/** What buyers are told about goods. */
export const GOODS: WizardField[] = [
  { k: 'returns', l: 'Returns', t: 'sel', o: [...RETURNS], req: true },
  {
    k: 'return_rules',
    l: 'Rules for returns',
    t: 'multi',
    o: ['Unused', 'With the receipt', 'In its packing'],
    own: true,
  },
  { k: 'pay', l: 'Buyers pay by', t: 'multi', o: [...WAYS_TO_PAY] },
  NOTES,
];
/** What is asked about everything that a shop sells. */
export const WARE: WizardField[] = [
  { k: 'ship', l: 'How buyers get it', t: 'multi', o: [...WAYS_TO_GET] },
  { k: 'sku', l: 'Barcode or shop code', t: 'text' },
];
export const PACK: WizardField = { k: 'pack', l: 'Size or pack', t: 'text', h: '12 ml, 2 kg, 10 tablets…' };
export const EXPIRY: WizardField = { k: 'expiry', l: 'Expires on', t: 'date' };
export const WARRANTY: WizardField = {
  k: 'warranty',
  l: 'Warranty',
  t: 'sel',
  o: ['None', '1 month', '6 months', '1 year'],
};

export const CONDITION: WizardField = {
  k: 'condition',
  l: 'Condition',
  t: 'sel',
  o: [...CONDITIONS],
  req: true,
};
export const SIZES: WizardField = { k: 'sizes', l: 'Sizes', t: 'multi', o: ['S', 'M', 'L', 'XL'], own: true };
export const COLOURS: WizardField = {
  k: 'colours',
  l: 'Colours',
  t: 'multi',
  o: ['White', 'Black', 'Blue', 'Red', 'Green', 'Natural'],
  own: true,
};
export const MADE: WizardField = {
  k: 'made',
  l: 'Where it is made',
  t: 'sel',
  o: ['Zandrel', 'Kenya', 'Elsewhere'],
};
export const MATERIAL: WizardField = { k: 'material', l: 'Material', t: 'text', h: 'Wood, cotton, silver…' };
export const MEASURES: WizardField = {
  k: 'measures',
  l: 'Measures',
  t: 'text',
  h: 'Length × width × height',
};
