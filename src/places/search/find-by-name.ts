import { V42 } from '../../market/state';
import { hookPoint } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { DB } from '../catalogue/db';

/** Opens the first listing whose name holds one of the words, "fort|museum"; without one the search looks for them. */
export const v4Find = hookPoint(
  'v4Find',
  (words: string): void => {
    const wanted = words.toLowerCase().split('|');
    const item = DB.items.find(({ name }) => wanted.some(word => name.toLowerCase().includes(word)));
    if (item) return void run(call('xPlace', 'item', item.id));
    Object.assign(V42, { tab: '', q: words.replaceAll('|', ' '), area: '', sub: '' });
    run(call('v42Results'));
  },
  ['sunset sails'],
);
