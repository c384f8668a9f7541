/*
 * Puts the remembered search back into `V42`, with area, sub and filters emptied, and then shows
 * the results.
 */
import { lastSearch } from '../../places/catalogue/phone-lists';
import { call, run } from '../../shell/operations-table';
import { V42 } from '../state';

/** Opens what was searched last, as it was. */
export function searchAgain(): void {
  const { tab = 'stay', q = '', a = '', b = '', n = 0 } = lastSearch() ?? {};
  // A count of 0 means none was chosen: `n` keeps its present value and `nSet` is false.
  Object.assign(V42, { tab, q, a, b, ...(n > 0 && { n }), nSet: n > 0, area: '', sub: '', f: {} });
  void run(call('v42Results'));
}
