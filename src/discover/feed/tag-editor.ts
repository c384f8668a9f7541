/*
 * Lets somebody retype the tags of one listing as comma separated text and saves them with a PUT
 * to the server. The list in V30.tags fills the dialog, serves as the starting state for saveRows,
 * and is replaced after a successful save.
 */
import { V30_RX } from '../../places/feed/tags';
import { V30 } from '../../places/state';
import { saveRows } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { someWords } from '../../shell/parts/ask';
import { toast } from '../../shell/toast';

type Tags = { tags: string[]; mark?: string };

/**
 * A tag is both key and value, so a tag written twice becomes one row: "beach, beach" gives {
 * beach: 'beach' }.
 */
const rowsOf = ({ tags }: Tags) => Object.fromEntries(tags.map(tag => [tag, tag]));

const known = V30_RX.map(([tag]) => tag).join(', ');

/** The team writes the tags of a listing by hand. */
export async function v30TagEdit(id: number): Promise<void> {
  const from: Tags = { tags: V30.tags[id] ?? [] };
  const asks = html`Tags for this listing (comma separated): ${known}`;
  const written = await someWords(asks, html`Save`, from.tags.join(', '));
  // Undefined ends here without a request. An empty text goes on and clears the listing, because
  // filter(Boolean) turns [''] into [].
  if (written === undefined) return;
  const tags = written
    .split(',')
    .map(tag => tag.trim().toLowerCase())
    .filter(Boolean);
  try {
    const path = `team/tags/${id}`;
    const saved = await saveRows(
      from,
      rowsOf({ tags }),
      rowsOf,
      tag => html`${tag}`,
      async (rows, mark) => {
        const all = Object.keys(rows);
        await api('PUT', path, { tags: all, mark });
        return all;
      },
      // Not every town's server tells the tags of one listing.
      () => api<Tags>('GET', path).catch(() => from),
    );
    if (!saved) return;
    V30.tags[id] = saved;
    toast(html`Tags saved`);
  } catch (error) {
    tell(error, toast, html`Could not save`);
  }
}
