import { startSaved } from '../../places/card/saved';
import { itemBySrv } from '../../places/catalogue/find';
import { dropFeed } from '../../places/feed/feed-state';
import { type SavedMark, savedMarks, V30 } from '../../places/state';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';

/** What the server knows of tags and of the person's lists. */

export async function readTags(): Promise<void> {
  if (!SV.on) return;
  V30.tags = await api<typeof V30.tags>('GET', 'tags').catch(() => V30.tags);
  dropFeed();
}

/** Things kept on another phone stand behind those of this one. */
export async function readSaved(): Promise<void> {
  if (!SV.on || !SV.user) return;
  const { token } = SV;
  const [watched, vendors] = await Promise.all([
    api<{ item_id: number }[]>('GET', 'me/watch').catch(() => []),
    api<{ slug: string }[]>('GET', 'me/vendors').catch(() => []),
  ]);
  if (token !== SV.token) return;
  const kept = new Set(V30.saved.map(({ t, id }) => `${t}:${id}`));
  const marks: SavedMark[] = [
    ...watched.flatMap(({ item_id }) => itemBySrv(item_id)?.id ?? []).map(id => ({ t: 'item' as const, id })),
    ...vendors.map(({ slug }) => ({ t: 'vendor' as const, id: slug })),
  ];
  const more = marks.filter(({ t, id }) => !kept.has(`${t}:${id}`));
  if (!more.length) return;
  V30.saved.push(...more);
  savedMarks.set(V30.saved);
  startSaved();
}
