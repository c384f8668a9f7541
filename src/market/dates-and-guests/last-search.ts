import { lastSearch } from '../../places/catalogue/phone-lists';
import { visitParty } from '../../places/visit';
import { calSel } from '../../shell/calendar/calendar';
import { call, run } from '../../shell/operations-table';
import { takeDays } from '../booking/day-out';
import { V42 } from '../state';

/** Opens what was searched last, as it was. Who comes has been said since, if anybody has. */
export function searchAgain(): void {
  const { tab = 'stay', q = '', a = '', b = '', n = 0, months } = lastSearch() ?? {};
  const mode = months ? 'months' : tab !== 'stay' && a && !b ? 'days' : 'range';
  takeDays(calSel({ mode, a, b, days: [a], months: months ?? [] }), tab === 'stay');
  Object.assign(V42, { tab, q, area: '', sub: '', f: {} });
  if (n > 0) V42.n = visitParty() || n;
  void run(call('v42Results'));
}
