import { V30_RX } from '../../places/feed/tags';
import { V30 } from '../../places/state';
import { api } from '../../server/requests/api';
import { html, label } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';

const known = V30_RX.map(([tag]) => tag).join(', ');

/** The team writes the tags of a listing by hand. */
export async function v30TagEdit(id: number): Promise<void> {
  const written = prompt(
    k29T('Tags for this listing (comma separated): {1}', known),
    (V30.tags[id] ?? []).join(', '),
  );
  if (written === null) return;
  const tags = written
    .split(',')
    .map(tag => tag.trim().toLowerCase())
    .filter(Boolean);
  try {
    await api('PUT', `team/tags/${id}`, { tags });
    V30.tags[id] = tags;
    toast(html`Tags saved`);
  } catch (error) {
    toast(html`${(error as Error).message || label('Could not save')}`);
  }
}
