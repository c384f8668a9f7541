import { $ } from '../page';
import { shownPart } from './sheets';

const EVERY = 10_000;
const kept = new Set<string>();

/** While this part of a sheet is on the screen it is read again every ten seconds, and when its person comes back to the phone. */
export function whileShown(id: string, again: () => unknown): void {
  if (kept.has(id)) return;
  kept.add(id);
  const read = (): void => {
    // A closed sheet keeps its markup.
    if ($(id)) return document.hidden || !shownPart(id) ? undefined : void again();
    clearInterval(timer);
    document.removeEventListener('visibilitychange', read);
    kept.delete(id);
  };
  const timer = setInterval(read, EVERY);
  document.addEventListener('visibilitychange', read);
}
