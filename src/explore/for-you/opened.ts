import type { Opened } from './taste';

/** Remembers that an entry was opened, and in which category its card stood. What it opens never waits for this. */
export function v341Log({ t, id, sk, ar }: Opened, category: string): void {
  import('./learn').then(({ opened }) => opened({ t, id, sk, ar }, category)).catch(() => {});
}
