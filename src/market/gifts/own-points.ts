import { whose } from '../../server/account/person';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { money } from '../../shell/text/money';
import type { PointsAnswer } from './types';

/** The points that somebody has earned, wherever they pay: the town says how many count. */

let own: { who?: number; left: number } = { left: 0 };

/** As they were read last. */
export const pointsLeft = (): number => (own.who === whose() ? own.left : 0);

/** Reads them anew; tells whether that is news. */
export async function readPoints(): Promise<boolean> {
  if (!SV.on || !SV.user) return false;
  const before = pointsLeft();
  const who = whose();
  const got = await api<Partial<PointsAnswer>>('GET', 'me/points').catch(() => undefined);
  if (got) own = { who, left: got.balance ?? 0 };
  return pointsLeft() !== before;
}

/** The tick by which they pay a part of a price; none for whoever has no points. `used` are those that are ticked. */
export function usePoints(price: number, used: number, more: Html): Html | false {
  const most = Math.min(used || pointsLeft(), price);
  return (
    most > 0 &&
    html`<label class="tick"><input type="checkbox" name="points" value="${most}" ${used > 0 && 'checked'} ${more}> Use my points — up to ${money(most)} off</label>`
  );
}
