/*
 * Catches directions to a point on the water: if a raft lies there, it opens a sheet with the
 * boats to book and, when a jetty is found, the walk to it. The result tells xRoute whether to
 * stop or to go on planning a way.
 */
import { raftAt } from '../../map/overview/rafts';
import type { MapPoint } from '../../map/types';
import { xyLL } from '../../map/units';
import { boatThere } from '../../places/pop/afloat';
import { V9_P } from '../../places/pop/areas';
import { html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { btNearestJetty, jettyXY } from '../boats/jetties';
import { xOrigin } from '../streets/distance';

/** Nobody walks to a house on the water. */

/** Says that only a boat goes there, and from where; false for a point on land. */
export function toRaft(point: MapPoint): boolean {
  const raft = raftAt(point);
  if (!raft) return false;
  // Each raft id needs its entry in V9_P, or the destructuring below throws.
  const area = V9_P[raft.id]!;
  const { n, kind, about, book = [] } = area;
  // The jetty is the one nearest to xOrigin(), not to the raft.
  const from = btNearestJetty(...xyLL(xOrigin()));
  openSheet(
    html`${sheetHead(html`To ${n}`, { sub: serverText(kind) })}<p>${serverText(about)}</p><div class="x-stack">${book.map(
      ([name]) =>
        html`<button class="btn gold wide" data-main ${tap(call('closeSheet'), boatThere(area))}>${label(name)}</button>`,
    )}${
      from &&
      html`<button class="btn wide" ${tap('xRoute', ...jettyXY(from), from.name)}>🚶 Walk to the jetty</button>`
    }</div>`,
  );
  return true;
}
