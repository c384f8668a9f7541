import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { FUN } from '../culture/state';
import type { BizStory } from '../culture/types';

/** The pictures that businesses have posted today. */

const MINUTE = 60_000;

/** Other stories than before are there. */
export const storiesChanged = hookPoint('storiesChanged', (): void => {});

/** Asks for the stories, at most every three minutes unless it must be now. */
export async function funStoriesLoad(force = false): Promise<void> {
  if (!SV.on || (!force && now() - FUN.sAt < 3 * MINUTE)) return;
  FUN.sAt = now();
  const stamp = force ? now() : Math.floor(now() / MINUTE);
  const stories = await api<BizStory[]>('GET', `stories?t=${stamp}`).catch(() => undefined);
  if (!stories || JSON.stringify(stories) === JSON.stringify(FUN.stories)) return;
  FUN.stories = stories;
  storiesChanged();
}
