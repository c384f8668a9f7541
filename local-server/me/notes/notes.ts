import type { NoteGroup, ServerNote } from '../../../src/me/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { type Business, type Listing, nextId, type Person, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    notes?: PersonNote[];
  }
}

/** What somebody learns who was not looking at the app when it happened. */
interface PersonNote extends ServerNote {
  person: number;
}

const MOST = 2000;

/** Leaves somebody a note. Its link is what the app's address opens: "?ride=…". */
export function noteTo(
  town: Town,
  person: Pick<Person, 'id'> | undefined,
  note: { grp: NoteGroup; title: string; body: string; link?: string },
): void {
  if (!person?.id) return;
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

/** Leaves everybody who runs a business a note about it; it opens what it is about. */
export function tellOwners(
  town: Town,
  { owners }: Business,
  title: string,
  body: string,
  link: string,
): void {
  for (const id of owners) noteTo(town, { id }, { grp: 'business', title, body, link });
}

/** A listing in the hands of its owner. */
export const toListing = ({ id }: Pick<Listing, 'id'>): string => `?listing=${id}`;

/** A part of a business's studio, with one of its bookings where that is what it is about. */
export const toStudio = ({ slug }: Business, tab: string, code = ''): string =>
  `?studio=${slug}&tab=${tab}${code && `&booking=${code}`}`;

const notesOf = (ask: Ask): PersonNote[] => {
  const { id } = signedIn(ask);
  return (ask.town.notes ?? []).filter(({ person }) => person === id);
};

export const noteRoutes: Routes = {
  'GET me/notes': (ask): { notes: ServerNote[] } => ({
    notes: notesOf(ask)
      .map(({ person: _, ...note }) => note)
      .reverse(),
  }),
  'POST me/notes/read': ask => {
    const { ids } = ask.body;
    if (!Array.isArray(ids)) return refuse(400, 'Say which notes were read');
    for (const note of notesOf(ask)) note.is_read ||= ids.includes(note.id);
  },
  'POST me/notes/:id/dismiss': ask => {
    const gone = notesOf(ask).find(({ id }) => id === Number(ask.params.id));
    ask.town.notes = ask.town.notes?.filter(note => note !== gone);
  },
};
