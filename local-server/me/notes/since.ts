import type { ServerNote } from '../../../src/me/types';
import type { Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';

/**
 * Notes are read an hour or a week later, many at once after a night without signal. Each tells what has become of it since:
 * a later word about the same thing, or that nobody waits for it any more.
 */
export interface Lasting {
  /** The thing that it tells of, by its code. */
  about?: string;
  /** It says how that stands, until the next such word; or that it is over, and with it whatever was asked or told of it. */
  holds?: 'now' | 'over';
  /** Whoever reads it is to do something about this, for as long as somebody waits: `keyOf` in store/waiting.ts. */
  asks?: string;
  /** What was told of the same thing later. */
  since?: string;
}

const waiting = new WeakMap<Town, ReadonlySet<string>>();

/** All that somebody waits for now; it is known anew whenever something has happened. */
export function knowWaiting(town: Town, keys: Iterable<string>): void {
  waiting.set(town, new Set(keys));
}

/** A guest waits for a yes to these, and goes elsewhere without one. */
const ANSWERED: Waiting['kind'][] = ['booking', 'meal', 'hire', 'wanted boat'];

/** Whether a guest waits for an answer to what a note tells of. */
export const isAsked = (town: Town, { about }: Lasting): boolean =>
  ANSWERED.some(kind => waiting.get(town)?.has(`${kind} ${about}`));

const OVER = 'Nobody waits for this any more';

/** What holds now in the place of what a note says; nothing while that is still so. */
export const sinceThen = (town: Town, { since, asks }: Lasting): string | undefined =>
  since ?? (asks && waiting.get(town)?.has(asks) === false ? OVER : undefined);

/** Something new holds: what somebody has read of the same thing until now opens what this does. */
export function overtaken(
  { notes = [] }: Town,
  person: number | undefined,
  { about, holds, grp, title, link }: Lasting & Pick<ServerNote, 'grp' | 'title' | 'link'>,
): void {
  if (!about || !holds || !title) return;
  for (const note of notes)
    if (note.person === person && note.about === about && note.grp === grp)
      if (note.holds || holds === 'over') Object.assign(note, { since: title, link });
}
