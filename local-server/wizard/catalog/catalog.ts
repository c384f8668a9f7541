import type { WizardCatalog } from '../../../src/wizard/types';
import { boats } from './boats';

export const CATALOG: WizardCatalog = {
  sections: [boats],
  policies: [
    {
      k: 'cancel',
      l: 'If the guest cancels',
      t: 'sel',
      o: ['Free until the day before', 'Half is paid back', 'Nothing is paid back'],
      req: true,
    },
    { k: 'notes', l: 'Anything else guests should know', t: 'area' },
  ],
};
