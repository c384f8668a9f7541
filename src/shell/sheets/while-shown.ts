import { $ } from '../page';

const EVERY = 10_000;
const kept = new Set<string>();

/** While this part of a sheet is on the screen it is read again every ten seconds, and when its person comes back to the phone. */
export function whileShown(id: string, again: () => unknown): void {
  if (kept.has(id)) return;
  kept.add(id);
  const read = (): void => {
    if ($(id)) return document.hidden ? undefined : void again();
    clearInterval(timer);
    document.removeEventListener('visibilitychange', read);
    kept.delete(id);
  };
  const timer = setInterval(read, EVERY);
  document.addEventListener('visibilitychange', read);
}
