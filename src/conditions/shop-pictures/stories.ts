import { offline } from '../../server/link/offline-banner';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { storedText } from '../../shell/storage/stored';
import { FUN } from '../culture/state';
import type { BizStory } from '../culture/types';

/** The pictures that businesses have posted today. */

const MINUTE = 60_000;

/** Other stories than before are there. */
export const storiesChanged = hookPoint('storiesChanged', (): void => {});

/** Whether there were any when this phone last heard of them. */
const had = storedText('qz-had-stories');
let known = false;

/** Until it is known whether there are some now, their row keeps its place, so that nothing below it moves. */
export const storiesAwaited = (): boolean =>
  !known && Boolean(SV.base) && navigator.onLine && !offline() && had.get() !== 'none';

/** Asks for the stories, at most every three minutes unless it must be now. */
export async function funStoriesLoad(force = false): Promise<void> {
  if (!SV.on || (!force && now() - FUN.sAt < 3 * MINUTE)) return;
  FUN.sAt = now();
  const stamp = force ? now() : Math.floor(now() / MINUTE);
  const stories = await api<BizStory[]>('GET', `stories?t=${stamp}`).catch(() => undefined);
  const isNew = stories && JSON.stringify(stories) !== JSON.stringify(FUN.stories);
  if (known && !isNew) return;
  known = true;
  if (stories) {
    FUN.stories = stories;
    had.set(stories.length ? 'some' : 'none');
  }
  storiesChanged();
}
