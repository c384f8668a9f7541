/*
 * Lets the team list, hide, delete and restore what people and businesses publish. The kinds of
 * content sit on shelves, which say how to read a record and, where they can, how to flag it as
 * hidden. entriesOf joins what stands in the town's lists with what was hidden by taking it out,
 * and the routes find their target there. Things taken out lie in put_away: with an end date they
 * are trash, without one they are only hidden. Each action by the team is added to content_log.
 */
import { townTime } from '../../../src/shell/calendar/dates';
import { TRASH_DAYS } from '../../../src/staff/content/trash-days';
import {
  CONTENT_KINDS,
  type ContentAction,
  type ContentKind,
  type ContentLogEntry,
  type ModerationItem,
  type TeamContent,
} from '../../../src/staff/content/types';
import { admin, allowed, may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, oneOf, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { giveUp, isRegistered } from '../../boats/kept-boats';
import { mayGo, stops } from '../../business/owner/promised';
import { type Parts, takeOut } from '../../business/parts';
import { teamAsksFirst } from '../../business/taken-away/team-asks';
import { noteTo } from '../../me/notes/notes';
import { type Happening, waits } from '../../store/happenings';
import { type Listing, nextId, type Town } from '../../store/town';
import { type AnyShelf, type Facts, shelvesOf } from './kinds';

/**
 * Adds two fields to the town from here. Both are optional, so every reader has to cope with a
 * town that has neither yet.
 */
declare module '../../store/town' {
  interface Town {
    /** What the team has taken out of the town's lists. */
    put_away?: PutAway[];
    /**
     * Oldest first and cut to the latest 200; the log route turns it round for reading.
     */
    content_log?: KeptChange[];
  }
}

/** What people and businesses publish, as the team reads it: it can be hidden, deleted and put back. */

interface PutAway extends Parts {
  /**
   * The entry's own id, by which it is restored from the trash. It is not the id of the record
   * inside.
   */
  id: number;
  type: ContentKind;
  /** Which of the kind's lists it came from, and where it stood. */
  shelf: number;
  index: number;
  record: unknown;
  /** Deleted things stay in the trash until then; hidden ones have no end. */
  until?: number;
  /** When, by whom and why. */
  at: number;
  by: number;
  reason: string;
}

/**
 * Keeps only the person's id; the name is looked up when the log is read.
 */
interface KeptChange extends Pick<ContentLogEntry, 'action' | 'type' | 'row_id' | 'reason'> {
  by: number;
  at: number;
}

/** Something published, wherever it is now. */
interface Entry extends Facts {
  type: ContentKind;
  shelf: number;
  record: unknown;
  hidden: boolean;
  /** Its own people have taken it off. */
  rests?: boolean;
  /** Where it is when it isn't in its list. */
  away?: PutAway;
}

/**
 * Limits both the rows of one answer and the length of the log.
 */
const MOST = 200;
const DAY = 86_400_000;
const ACTIONS: ContentAction[] = ['hide', 'show', 'delete', 'restore_trash'];

export const contentRoutes: Routes = {
  'GET team/content': (ask): TeamContent => {
    allowed(ask, team);
    const { type = '', show = 'all', q = '' } = ask.query;
    // A type that is no known kind matches nothing and gives an empty list, not an error.
    const kinds = type ? CONTENT_KINDS.filter(kind => kind === type) : CONTENT_KINDS;
    const words = q.trim().toLowerCase();
    const fits = (...texts: string[]) => texts.some(one => one.toLowerCase().includes(words));
    // An agent gets an empty trash instead of a refusal, so the same page works for both roles.
    if (show === 'trash') return { items: [], trash: may(ask, admin) ? trash(ask.town, kinds, fits) : [] };
    // Sorting comes before the cut, so the 200 newest matches are kept; older ones need a narrower
    // search. A 'show' other than 'all' or 'hidden' gives the visible ones.
    const items = kinds
      .flatMap(kind => entriesOf(ask.town, kind))
      .filter(({ text, who }) => fits(text, who))
      .filter(({ hidden }) => show === 'all' || hidden === (show === 'hidden'))
      .sort((a, b) => b.at - a.at)
      .slice(0, MOST)
      .map(entry => itemFor(ask, entry));
    return { items, trash: [] };
  },
  'GET team/content/log': (ask): ContentLogEntry[] => {
    allowed(ask, team);
    // toReversed makes a copy, so the stored log keeps its order.
    return (ask.town.content_log ?? []).toReversed().map(({ by, at, ...change }) => ({
      ...change,
      by_name: ask.town.people.find(({ id }) => id === by)?.name ?? '',
      created_at: townTime(at),
    }));
  },
  'POST team/content/:kind/:id': (ask): { hidden_instead?: boolean } => {
    const action = oneOf(ask.body, 'action', ACTIONS);
    // Hiding and showing can be undone and are open to the team; deleting and restoring need an
    // admin.
    const person = allowed(ask, action === 'hide' || action === 'show' ? team : admin);
    const { town } = ask;
    const type = oneOf(ask.params, 'kind', CONTENT_KINDS);
    const id = Number(ask.params.id);
    const reason = text(ask.body, 'reason');
    const by = { by: person.id, at: Date.now(), reason };
    if (action === 'restore_trash') {
      // Looks for an entry with an end date, so something merely hidden can't be restored by this
      // road; it takes 'show' instead.
      const kept = town.put_away?.find(one => one.id === id && one.until) ?? gone();
      putBack(town, kept);
      note(town, { action, type, row_id: id, ...by });
      return {};
    }
    const entry = entriesOf(town, type).find(one => one.id === id) ?? gone();
    // Refuses when the text or the hidden state is no longer what the person was looking at.
    stillAs(ask.body, itemFor(ask, entry), judged(entry));
    // What its own people took off stays theirs to show. The team lifts only what it has hidden
    // itself.
    if (action === 'show' && entry.rests) refuse(409, 'Its own people have taken it off: only they show it');
    if (action !== 'show') return away(ask, entry, action, reason, flag(ask.body, 'notify'));
    show(town, shelvesOf(type)[entry.shelf]!, entry);
    note(town, { action, type, row_id: id, ...by });
    return {};
  },
};

/** Hides something, or puts it into the trash, where it is not deleted for good for a while. */
function away(
  ask: Ask,
  entry: Entry,
  action: 'hide' | 'delete',
  reason: string,
  tells: boolean,
): { hidden_instead?: boolean } {
  const { town } = ask;
  const { type, id } = entry;
  const by = { by: signedIn(ask).id, at: Date.now(), reason };
  const shelf = shelvesOf(type)[entry.shelf]!;
  // Only some shelves name a party, the business or other thing that may have promises to keep;
  // without one, the checks for promises are skipped.
  const party = shelf.party?.(entry.record);
  if (party) teamAsksFirst(ask, party);
  // A delete that would break a promise becomes a hide, and the answer and the log say so.
  const instead = action === 'delete' && party !== undefined && !mayGo(town, party);
  // Only a real delete gets an end date. Something already hidden is not hidden twice, though the
  // log and the note still follow.
  if (action === 'delete' && !instead)
    putAway(town, shelf, entry, { ...by, until: by.at + TRASH_DAYS * DAY });
  else if (!entry.hidden) hide(town, shelf, entry, by);
  // Stands after the hiding and covers a delete that became a hide, but not a real delete.
  if (party && (action === 'hide' || instead)) stops(town, party);
  note(town, { action: instead ? 'hide' : action, type, row_id: id, ...by });
  if (tells) tell(town, entry, reason);
  return { hidden_instead: instead || undefined };
}

/**
 * The same from wherever somebody of the team reads it: it stands in their log, can be put back, and its author hears of it,
 * unless the one who asks tells them.
 */
export function teamTakesOff(
  ask: Ask,
  type: ContentKind,
  id: number,
  action: 'hide' | 'delete' = 'delete',
  tells = true,
): void {
  // Finds the entry by the thing's own id, as the content route does, and passes no reason, so the
  // note to the author holds the text alone.
  away(ask, entriesOf(ask.town, type).find(one => one.id === id) ?? gone(), action, '', tells);
}

/**
 * Drops the oldest once there are more than 200: the 201st change pushes out the first.
 */
function note(town: Town, change: KeptChange): void {
  town.content_log = [...(town.content_log ?? []), change].slice(-MOST);
}

/**
 * Its type is never, so after '?? gone()' the value counts as found.
 */
const gone = (): never => refuse(404, 'This is not here any more');

/**
 * Lists one kind with its hidden things but without the trash. The place of a shelf in shelvesOf
 * is its number, and kept entries refer to it, so that order must stay the same while anything is
 * put away.
 */
function entriesOf(town: Town, type: ContentKind): Entry[] {
  const away = (town.put_away ?? []).filter(one => one.type === type && !one.until);
  return shelvesOf(type).flatMap(({ list, facts, published = () => true, state, rests }, shelf) => {
    const entry = (record: unknown): Omit<Entry, 'hidden'> => ({
      ...facts(record, town),
      type,
      shelf,
      record,
    });
    return [
      ...list(town)
        .filter(published)
        .map(record => ({
          ...entry(record),
          hidden: state?.hidden(record) ?? false,
          rests: rests?.(record, town),
        })),
      ...away
        .filter(one => one.shelf === shelf)
        .map(one => ({ ...entry(one.record), hidden: true, away: one })),
    ];
  });
}

/**
 * A time of 0 becomes empty text instead of a date in 1970. can_hide tells whether its own people
 * have left it on, can_delete whether this person is an admin.
 */
function itemFor(ask: Ask, entry: Entry): ModerationItem {
  const { type, id, text, who, at, photo, hidden, rests } = entry;
  const item = {
    type,
    id,
    text,
    who,
    photo,
    hidden,
    created_at: at ? townTime(at) : '',
    can_hide: !rests,
    can_delete: may(ask, admin),
  };
  return marked(item, judged(entry));
}

/** What somebody decides upon. */
const judged = ({ text, hidden }: Entry) => [text, hidden];

/**
 * 'who' is the one who deleted it, not its author. The list is turned round to show the latest
 * first; the filters have made a new array by then, so the town's own stays in order.
 */
const trash = (
  town: Town,
  kinds: readonly ContentKind[],
  fits: (text: string) => boolean,
): TeamContent['trash'] =>
  (town.put_away ?? [])
    .filter(({ until, type }) => until && kinds.includes(type))
    .map(({ id, type, shelf, record, by, at, reason }) => ({
      type,
      trash_id: id,
      text: shelvesOf(type)[shelf]!.facts(record, town).text,
      reason,
      who: town.people.find(person => person.id === by)?.name ?? '',
      created_at: townTime(at),
    }))
    .filter(({ text }) => fits(text))
    .reverse();

type Change = Pick<PutAway, 'by' | 'at' | 'reason' | 'until'>;

/**
 * A shelf with a state flags the record where it stands; for the others, hiding means taking the
 * record out of its list without an end date.
 */
function hide(town: Town, shelf: AnyShelf, entry: Entry, change: Change): void {
  if (shelf.state) shelf.state.set(town, entry.record, true);
  else putAway(town, shelf, entry, change);
}

/**
 * Undoes whichever way it was hidden: an entry in put_away goes back into its list, otherwise the
 * flag is cleared.
 */
function show(town: Town, { state }: AnyShelf, { record, away }: Entry): void {
  if (away) putBack(town, away);
  else state?.set(town, record, false);
}

/**
 * Takes a record out of its list together with what belongs to it. If it is put away already, the
 * entry only gets the new reason and end date and keeps the place noted the first time.
 */
function putAway(
  town: Town,
  shelf: AnyShelf,
  { type, shelf: at, record, away }: Entry,
  change: Change,
): void {
  // What was hidden already only moves on into the trash.
  if (away) return void Object.assign(away, change);
  const list = shelf.list(town);
  // The place has to be noted before the splice, for putBack to use it.
  const index = list.indexOf(record);
  const parts = shelf.parts?.(town, record) ?? { parts: [] };
  list.splice(index, 1);
  takeOut(town, parts);
  town.put_away = [
    ...(town.put_away ?? []),
    { id: nextId(town), type, shelf: at, index, record, ...parts, ...change },
  ];
  shelf.changed?.(town, record);
}

/**
 * Returns a record to its list, then its listings and boats. The check for the business comes
 * first, so a refusal changes nothing.
 */
function putBack(town: Town, kept: PutAway): void {
  if (kept.type === 'listing') {
    const { business } = kept.record as Listing;
    if (!town.businesses.some(({ id }) => id === business)) refuse(409, 'Put its business back first');
  }
  const shelf = shelvesOf(kept.type)[kept.shelf]!;
  // If the list has become shorter, splice adds at its end: place 5 in a list of 3 makes it the
  // fourth.
  shelf.list(town).splice(kept.index, 0, kept.record);
  const now = Date.now();
  // The listings that went along come back at the end with a new change time, not at their old
  // places.
  town.items.push(...kept.parts.map(item => ({ ...item, changed: now })));
  for (const boat of kept.boats ?? []) {
    // Somebody else may have bought and registered it meanwhile.
    if (isRegistered(town, boat.number)) giveUp(boat);
    // Added only after its number was checked, so the boat isn't compared with itself.
    town.boats.push(boat);
  }
  if (kept.type === 'listing') (kept.record as Listing).changed = now;
  town.put_away = town.put_away?.filter(one => one !== kept);
  shelf.changed?.(town, kept.record);
}

/**
 * Sends each owner a note with the text cut to 60 characters and an ellipsis. An empty reason is
 * left out, so no dot trails behind.
 */
function tell(town: Town, { owners, text }: Entry, reason: string): void {
  const title = 'Marhalo Zandrel does not show this any more';
  const about = text.length > 60 ? `${text.slice(0, 60)}…` : text;
  const body = [about, reason].filter(Boolean).join(' · ');
  for (const id of owners) noteTo(town, { id }, { grp: 'zandrel', title, body, link: '' });
}

/** The trash is emptied after its days. */
export const trashTimes: Happening = waits(
  town => town.put_away,
  ({ until }) => until,
  (town, kept) => {
    // The record left its list when it was deleted, so dropping this entry removes the last copy
    // kept here.
    town.put_away = town.put_away?.filter(one => one !== kept);
  },
);
