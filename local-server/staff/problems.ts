/*
 * Staff get notes and faults in one answer, but the two are cleared differently. A note stays in
 * the town's list and is marked done, while the faults are emptied all at once, which takes an
 * admin. Reading changes neither list.
 */
import { townTime } from '../../src/shell/calendar/dates';
import type { AppError, PeopleNote, Problems } from '../../src/staff/types';
import { admin, allowed, staffOnly } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import type { Note, Town } from '../store/town';

/** What people told the team, and what broke on their phones. */
export const problemRoutes: Routes = {
  'GET admin/problems': (ask): Problems => {
    allowed(ask, staffOnly);
    // Here map makes a new array, so reverse does not turn the stored feedback round.
    return { feedback: ask.town.feedback.map(noteFrom(ask.town)).reverse(), errors: errorsOf(ask.town) };
  },
  'POST admin/problems/clear': ask => {
    const { town, body } = ask;
    // Anything other than 'errors' is taken to mean a single note, found by its id.
    if (body.what === 'errors') {
      allowed(ask, admin);
      town.errors = [];
      return;
    }
    allowed(ask, staffOnly);
    const note = town.feedback.find(({ id }) => id === body.feedback) ?? refuse(404, 'No such note');
    note.done = true;
  },
};

const told = (text: unknown): string => String(text ?? '');

const noteFrom =
  ({ people }: Town) =>
  (note: Note): PeopleNote => {
    // Without a matching person the name is empty, and only a contact written in the note itself
    // is left.
    const by = people.find(({ id }) => id === note.from);
    return {
      id: Number(note.id),
      kind: told(note.kind),
      body: told(note.text),
      contact: told(note.contact) || (by?.phone ? `+${by.phone}` : (by?.email ?? '')),
      created_at: townTime(note.at),
      view: told(note.screen ?? note.site),
      ver: told(note.version),
      name: by?.name ?? '',
      audio: note.audio as string | undefined,
      plan: note.plan as string | undefined,
      done: note.done === true,
    };
  };

/** The same fault counts as one, as it happened last; the newest first. */
function errorsOf({ errors }: Town): AppError[] {
  const all = new Map<string, AppError>();
  for (const error of errors) {
    const msg = told(error.message);
    const n = (all.get(msg)?.n ?? 0) + 1;
    // A Map keeps a key in its first place even when it is set again, so the key is removed first.
    // Faults A, B, A end as B, A, and reversed as A with n 2, then B with n 1.
    all.delete(msg);
    all.set(msg, {
      n,
      msg,
      last_at: townTime(error.at),
      view: told(error.screen),
      ver: told(error.version),
      ua: told(error.browser),
      stack: told(error.stack),
    });
  }
  return [...all.values()].reverse();
}
