import { v30Item } from '../../places/catalogue/find';
import { openExt } from '../../server/link/outside';
import { SV } from '../../server/state';
import { V42 } from '../state';
import { v42Book, v42BRe } from './booking';
import { arriveOn, goOutOn } from './day-out';

/** The button of the assistant's booking card: the booking sheet opens filled in. */
export async function v316Book(key: string, date = '', party = 0, time = ''): Promise<void> {
  const item = v30Item(key);
  if (!item) return openExt(`${SV.base ?? ''}/i/${encodeURIComponent(key)}${date && `?date=${date}`}`);
  if (date && item.cat !== 'stay') goOutOn(date);
  else if (date && date !== V42.a) arriveOn(date);
  if (party) Object.assign(V42, { n: party, nSet: true });
  await v42Book(item.id);
  if (V42.bk?.id !== item.id) return;
  if (time) V42.bk.t = time;
  if (party && item.cat !== 'stay') V42.bk.q = party;
  v42BRe();
}
