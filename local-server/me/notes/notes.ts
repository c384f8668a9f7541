import type { NoteGroup, NotesAnswer, ServerNote, Urgency } from '../../../src/me/types';
import { groupBy } from '../../../src/places/feed/group-by';
import type { Desk } from '../../../src/server/account/desks';
import { hourOf, momentOf, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { marked } from '../../asking/mark';
import { lastAt } from '../../store/at-it';
import type { Happening } from '../../store/happenings';
import { type Business, type Listing, nextId, type Person, type Town } from '../../store/town';
import { isAsked, type Lasting, overtaken, sinceThen } from './since';

declare module '../../store/town' {
  interface Town {
    notes?: PersonNote[];
  }
}

/** What somebody learns who was not looking at the app when it happened. */
interface PersonNote extends ServerNote, Lasting {
  person: number;
  /** It stands for so many that say the same of one business. */
  many?: { of: string; count: number };
}

interface Note extends Lasting {
  grp: NoteGroup;
  title: string;
  body: string;
  /** What the app's address opens: "?ride=…". Empty only where the note says all that there is. */
  link: string;
  image?: string;
  urgent?: Urgency;
  waits?: ServerNote['waits'];
  many?: PersonNote['many'];
}

/** So many of each person stay. */
const MOST = 500;

/** Leaves somebody a note. */
export function noteTo(town: Town, person: Pick<Person, 'id'> | undefined, note: Note): void {
  if (!person?.id) return;
  overtaken(town, person.id, note);
  town.notes ??= [];
  town.notes.push({
    ...note,
    id: nextId(town),
    person: person.id,
    is_read: false,
    created_at: timeNow(),
  });
}

const timeNow = (): string => `${townTime(Date.now())}:00`;

/** A note that nobody has read yet tells something newer, and is as new as that. */
export const tellAnew = (note: PersonNote, change: Partial<PersonNote>): PersonNote =>
  Object.assign(note, change, { created_at: timeNow() });

/** The oldest notes of somebody who has too many go. */
export const oldNotes: Happening = {
  tend(town) {
    const { notes = [] } = town;
    if (notes.length <= MOST) return;
    const old = new Set(
      [...groupBy(notes, ({ person }) => person).values()].flatMap(own => own.slice(0, -MOST)),
    );
    if (old.size) town.notes = notes.filter(note => !old.has(note));
  },
};

/** The notes of a call that nobody has answered; its link is the same for all who are called. */
export const openCall = ({ notes = [] }: Town, called?: string): PersonNote[] =>
  notes.filter(({ link, urgent }) => link === called && (urgent === 'call' || urgent === 'work'));

/** Somebody has answered, or nobody is needed any more: the call leaves the screens of all who had it. */
export function endCall(town: Town, link: string): void {
  for (const note of openCall(town, link)) note.urgent = undefined;
}

/** Leaves everybody who runs a business a note about it; it opens what it is about, for this business. */
export function tellOwners(
  town: Town,
  { owners, slug }: Business,
  title: string,
  body: string,
  link: string,
  lasts?: Lasting,
): void {
  for (const id of owners)
    noteTo(town, { id }, { ...lasts, grp: 'business', title, body, link: `${link}&of=${slug}` });
}

/** The team looks at many things in a row: until its owners have read of them, one note says how many there are. */
export function tellOfMany(
  town: Town,
  business: Business,
  one: Pick<Note, 'title' | 'body' | 'link'>,
  all: (count: number) => typeof one,
): void {
  const { owners, slug } = business;
  const of = `${slug} ${one.body}`;
  const told = (about: typeof one) => ({ ...about, link: `${about.link}&of=${slug}` });
  for (const id of owners) {
    const known = town.notes?.find(note => note.person === id && !note.is_read && note.many?.of === of);
    const count = (known?.many?.count ?? 0) + 1;
    if (known) tellAnew(known, { ...told(all(count)), many: { of, count } });
    else noteTo(town, { id }, { grp: 'business', ...told(one), many: { of, count } });
  }
}

/** A listing in the hands of its owner, at the step where something has to be seen to. */
export const toListing = ({ id }: Pick<Listing, 'id'>, step?: number): string =>
  `?listing=${id}${step ? `&step=${step}` : ''}`;

/** A part of a business's studio, with one of its bookings where that is what it is about. */
export const toStudio = ({ slug }: Business, tab: string, code = ''): string =>
  `?studio=${slug}&tab=${tab}${code && `&booking=${code}`}`;

/** All that somebody has promised for a day: for whoever does it, and works in no business that has it. */
export const toPromised = (day: string): string => `?go=promised&on=${day}`;

export const notesOf = (ask: Ask): PersonNote[] => {
  const { id } = signedIn(ask);
  return (ask.town.notes ?? []).filter(({ person }) => person === id);
};

/** So many of the newest are sent to whoever does not ask for more. */
const NEWEST = 50;

/** The newest notes, and of the older ones those that the app counts or shows at once: it knows groups by their notes. */
function firstOf(notes: readonly ServerNote[], many: number): ServerNote[] {
  const groups = new Set<NoteGroup>();
  return notes.filter(({ grp, is_read, urgent }, at) => {
    const isFirst = !groups.has(grp);
    groups.add(grp);
    return at < many || isFirst || !is_read || urgent === 'call' || urgent === 'mine';
  });
}

/** Before somebody of the team calls, they read who has done so since the note came. */
function withWho(town: Town, { waits, body, created_at }: ServerNote): string {
  const last = waits && lastAt(town, waits.desk, waits.code, momentOf(created_at));
  return last ? joined(`${last.by} was at it: ${hourOf(last.at)}`, body) : body;
}

/** Opens what waits for the team. */
export const TEAM_LIST = '?go=waits';

/** Opens one thing on its desk; on that for calls, whoever has this number. */
export const toDesk = (desk: Desk, code: string | number, phone = ''): string =>
  `${TEAM_LIST}&${new URLSearchParams({ desk, which: String(code), call: phone })}`;

/** A note as it is read now. What is over calls nobody to anything, and the team calls nobody about it. */
function asOfNow(town: Town, note: PersonNote): ServerNote {
  const { person: _, many: __, about: ___, holds: ____, asks: _____, ...told } = note;
  const since = sinceThen(town, note);
  if (!since) {
    const answer = !told.waits && told.grp === 'business' && isAsked(town, note);
    return { ...told, body: withWho(town, told), answer: answer || undefined };
  }
  const link = told.waits ? TEAM_LIST : told.link;
  return { ...told, since, link, is_read: true, waits: undefined, urgent: undefined };
}

export const noteRoutes: Routes = {
  /** Whoever names the mark of what they have is sent the notes only when something is new. */
  'GET me/notes': (ask): NotesAnswer => {
    const all = notesOf(ask)
      .map(note => asOfNow(ask.town, note))
      .reverse();
    const notes = firstOf(all, Number(ask.query.limit) || NEWEST);
    const answer = marked({ notes, more: notes.length < all.length });
    return ask.query.mark === answer.mark ? { mark: answer.mark } : answer;
  },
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
