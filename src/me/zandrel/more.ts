import { openListed } from '../../places/sharing/listed';
import { api } from '../../server/requests/api';
import { call } from '../../shell/operations-table';
import { drawAgain } from '../../shell/views/draw-again';
import type { ReelOfTheWeek } from '../types';

/** The film that the team has chosen for this week. */

/** No reel until it was asked for, and when there is none. */
export const V321 = { reel: undefined as ReelOfTheWeek | undefined };

/** Asks once which reel it is. */
export async function readReel(): Promise<void> {
  V321.reel = await api<ReelOfTheWeek>('GET', 'reel-week').catch(() => undefined);
  if (V321.reel) drawAgain('mimi', call('renderMimi'));
}

export function v321Reel(): void {
  if (V321.reel) openListed(V321.reel.item_id);
}
