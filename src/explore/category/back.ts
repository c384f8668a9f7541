import type { Closed } from '../../shell/back/back';
import { asReturn } from '../../shell/back/returning';
import { v338Base } from '../../shell/back/tab-trail';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { V34 } from '../../shell/views/view-stack';
import { V341, V349 } from './state';

/** Back on a category page: the area, the group, the categories looked at before, and only then out of it. */

const atPage = (): boolean => S.tab === 'k11h' && v338Base();

/** How often back does something before it leaves the page. */
export const pageDepth = (): number =>
  S.tab === 'k11h' || V34.stack.some(({ tab }) => tab === 'k11h')
    ? Number(V341.area !== '') + Number(V341.sub !== '') + V349.hist.length
    : 0;

export function unchoose(next: () => Closed): Closed {
  const { area, sub } = V341;
  if (!atPage() || !(area || sub)) return next();
  asReturn(() => void run(call('chooseGroup', area ? sub : '', '')));
  return 1;
}

export function toLastCategory(next: () => Closed): Closed {
  if (!atPage() || V341.area || V341.sub || !V349.hist.length) return next();
  void run(call('lastVisit'));
  return 1;
}
