import { townTime } from './town/time';
import { nextId, type Person, type Town } from './town/town';

/** What somebody learns who was not looking at the app when it happened. */
export interface PersonNote {
  id: number;
  person: number;
  /** What it is about: "boats", "orders", … */
  grp: string;
  title: string;
  body: string;
  /** What the app's address opens: "?ride=…"; empty for nothing. */
  link: string;
  is_read: boolean;
  /** YYYY-MM-DD HH:MM:SS in town time. */
  created_at: string;
}

const MOST = 2000;

/** Leaves somebody a note. */
export function noteTo(
  town: Town,
  person: Pick<Person, 'id'> | undefined,
  note: Pick<PersonNote, 'grp' | 'title' | 'body'> & { link?: string },
): void {
  if (!person) return;
  town.notes ??= [];
  town.notes.push({
    link: '',
    ...note,
    id: nextId(town),
    person: person.id,
    is_read: false,
    created_at: `${townTime(Date.now())}:00`,
  });
  town.notes.splice(0, town.notes.length - MOST);
}
