/*
 * Gives people of the town a few notes with times in the past, some of them read. Each note goes
 * through noteTo first, and its time and read mark are then written over the stored record, so
 * people must be in the town before leaveNotes runs.
 */
import type { NoteGroup } from '../../../src/me/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { noteTo } from '../../me/notes/notes';
import type { Town } from '../../store/town';

const HOUR = 3_600_000;

interface Sample {
  to: string;
  grp: NoteGroup;
  title: string;
  body: string;
  link: string;
  /**
   * Age of the note when the town is made: 50 puts it two days and two hours back.
   */
  hours: number;
  read?: true;
}

const NOTES: Sample[] = [
  {
    to: 'guest@zandrel.example',
    grp: 'zandrel',
    title: 'Marhalo! Your news comes here',
    body: 'Bookings, messages and news about the town',
    link: '',
    hours: 50,
    read: true,
  },
  {
    to: 'guest@zandrel.example',
    grp: 'zandrel',
    title: 'Fort Lane House has free nights',
    body: 'Three bedrooms and a courtyard that stays cool at noon',
    link: '?item=stay-fort-house',
    hours: 3,
  },
  {
    to: 'captain@zandrel.example',
    grp: 'business',
    title: 'Your business is live',
    body: 'Guests find it on the map and in the search',
    link: '?studio=salim-and-brothers&tab=profile',
    hours: 26,
    read: true,
  },
  {
    to: 'captain@zandrel.example',
    grp: 'business',
    title: 'Your boat is checked',
    body: 'Guests can call it now',
    link: '?go=captain',
    hours: 5,
  },
];

/** News that people of a new town have already. */
export function leaveNotes(town: Town): void {
  for (const { to, hours, read, ...note } of NOTES) {
    noteTo(
      town,
      town.people.find(({ email }) => email === to),
      note,
    );
    const created_at = `${townTime(Date.now() - hours * HOUR)}:00`;
    // Takes the last note to be the one just left, so noteTo has to append. A sample without read
    // gets false, not undefined.
    Object.assign(town.notes!.at(-1)!, { created_at, is_read: read === true });
  }
}
