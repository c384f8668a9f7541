import { $ } from '../../shell/page';
import { searchAgain } from './overlay';
import { readHad } from './read-had';
import type { SearchScreen } from './results';

/** What can be had on the day that is meant, and for what: the town is asked when the thumb rests. */

/** ms */
const RESTS = 300;
let resting: ReturnType<typeof setTimeout> | undefined;

async function ask(text: string): Promise<void> {
  const isTyped = (): boolean => $<HTMLInputElement>('xqIn')?.value.trim() === text;
  // The rows move once.
  if ((await readHad(text, isTyped)) && isTyped()) searchAgain();
}

export function withCosts({ day, isWanted }: SearchScreen, text: string): void {
  clearTimeout(resting);
  if (day || isWanted) resting = setTimeout(ask, RESTS, text);
}
