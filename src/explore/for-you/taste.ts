import type { FeedEntry } from '../../places/types';
import { now } from '../../shell/clock';
import { storedJson } from '../../shell/storage/stored';
import { keyOf, v341Area } from '../category/entry-facts';
import { V341 } from '../category/state';
import type { TasteProfile } from '../types';

/** What was opened on this phone, and what it says about the person's taste. It never leaves the phone. */

/** What tells an entry that was opened. */
export type Opened = Pick<FeedEntry, 't' | 'id' | 'sk' | 'ar'>;

/** One thing that was opened: category, sub-group, area, which one, and when. */
interface OpenedMark {
  k: string;
  s: string;
  a: string;
  id: string;
  at: number;
}

const opened = storedJson<OpenedMark[]>('qz11p', [], [{ k: '', s: '', a: '', id: '', at: 0 }]);
const KEEP = 80;

let profile: TasteProfile | undefined;

/** The newest marks count twice. */
const NEWEST = 15;

/** The taste of the person, counted once after each change. */
export function v341Prof(): TasteProfile {
  if (profile) return profile;
  const made: TasteProfile = { kind: {}, area: {}, cat: {}, seen: new Set() };
  for (const [at, { k, s, a, id }] of opened.get().entries()) {
    const weight = at < NEWEST ? 2 : 1;
    const count = (table: Record<string, number>, key: string): void => {
      if (key) table[key] = (table[key] ?? 0) + weight;
    };
    count(made.kind, s && `${k}/${s}`);
    count(made.area, a);
    count(made.cat, k);
    made.seen.add(id);
  }
  profile = made;
  return made;
}

/** The taste that orders the page of a category. */
export const pageTaste = (): TasteProfile => V341.taste ?? v341Prof();

export const openedCount = (): number => opened.get().length;

/** Remembers that an entry was opened in a category. */
export function remember(entry: Opened, category: string): void {
  const mark = { k: category, s: entry.sk ?? '', a: v341Area(entry), id: keyOf(entry), at: now() };
  opened.set([mark, ...opened.get()].slice(0, KEEP));
  profile = undefined;
}

/** What the person wants to spend on one thing, in shillings; 0 for any. */
export const budget = storedJson('qz11b', 0);
export const v341Budget = (): number => Math.max(0, Math.round(budget.get()));

export function forgetOpened(): void {
  opened.remove();
  profile = undefined;
  V341.taste = v341Prof();
}
