import { mirror, savedThere, startSaved } from '../../places/card/saved';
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

/** How the phone knows what stands on a list of the server; nothing for a listing that is not in its catalogue. */
function markOf(there: number | string): SavedMark | undefined {
  if (typeof there === 'string') return { t: 'vendor', id: there };
  const id = itemBySrv(there)?.id;
  return id === undefined ? undefined : { t: 'item', id };
}

/**
 * Things kept on another phone stand behind those of this one. What was taken off there goes here, too, and what was taken
 * off here without signal goes there.
 */
export async function readSaved(): Promise<void> {
  if (!SV.on || !SV.user) return;
  const { token } = SV;
  const lists = await Promise.all([
    api<{ item_id: number }[]>('GET', 'me/watch'),
    api<{ slug: string }[]>('GET', 'me/vendors'),
  ]).catch(() => undefined);
  if (!lists || token !== SV.token) return;
  const there = [...lists[0].map(({ item_id }) => item_id), ...lists[1].map(({ slug }) => slug)];
  const before = savedThere.get();
  const isKept = ({ t, id }: SavedMark): boolean => V30.saved.some(mark => mark.t === t && mark.id === id);
  const known = there.flatMap(one => ({ mark: markOf(one), wasThere: before.includes(one) }));
  const missing = known.flatMap(({ mark, wasThere }) => (mark && !isKept(mark) ? { mark, wasThere } : []));
  const gone = before.filter(one => !there.includes(one)).flatMap(one => markOf(one) ?? []);
  savedThere.set(there);
  for (const { mark, wasThere } of missing) if (wasThere) void mirror(mark.t, mark.id, false);
  const more = missing.flatMap(({ mark, wasThere }) => (wasThere ? [] : mark));
  const left = V30.saved.filter(({ t, id }) => !gone.some(mark => mark.t === t && mark.id === id));
  if (!more.length && left.length === V30.saved.length) return;
  V30.saved = [...left, ...more];
  savedMarks.set(V30.saved);
  startSaved();
}
