import { hookPoint } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { DB } from '../catalogue/db';

/** Opens the first listing whose name holds one of the words, "fort|museum"; without one the Listings tab looks for them. */
export const v4Find = hookPoint(
  'v4Find',
  (words: string): void => {
    const wanted = words.toLowerCase().split('|');
    const item = DB.items.find(({ name }) => wanted.some(word => name.toLowerCase().includes(word)));
    if (item) return void run(call('xPlace', 'item', item.id));
    run(call('lsFind', words.replaceAll('|', ' ')));
  },
  ['sunset sails'],
);
