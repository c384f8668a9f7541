import { v30Item } from '../../places/catalogue/find';
import { wasAsked } from '../../places/visit';
import { openExt } from '../../server/link/outside';
import { SV } from '../../server/state';
import { v42Book } from './booking';
import { takeSaid } from './day-out';

/** The button of the assistant's booking card: the booking sheet opens filled in. */
export async function v316Book(
  key: string,
  date: string | null = null,
  people = 0,
  time = '',
  to = '',
): Promise<void> {
  const item = v30Item(key);
  if (!item) return openExt(`${SV.base ?? ''}/i/${encodeURIComponent(key)}${date ? `?date=${date}` : ''}`);
  // What a sentence has asked for says nothing of the next thing.
  takeSaid({ from: date ?? undefined, to, people, forIt: wasAsked(item) }, item.cat === 'stay');
  await v42Book(item.id, date ?? '', time);
}
