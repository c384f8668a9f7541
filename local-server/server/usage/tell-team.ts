import { phoneNumber } from '../../../src/shell/text/phone';
import type { PeopleNote } from '../../../src/staff/types';
import type { Ask } from '../../asking/ask';
import { keepNote, type Note, nextId, type Town } from '../../store/town';
import { keyOf, tellTeam, untilSeen, type Waiting } from '../../store/waiting';

type Asked = Pick<PeopleNote, 'kind' | 'audio' | 'plan'> & { facts: (string | false)[] };

/** What somebody asks of the team stands among what people told it, until somebody has seen to it. */
export const askTeam = ({ town, person }: Ask, { facts, ...more }: Asked): void =>
  writeToTeam(town, {
    from: person?.id ?? null,
    contact: person?.phone ? `+${person.phone}` : (person?.email ?? ''),
    at: Date.now(),
    text: facts.filter(Boolean).join('\n'),
    ...more,
  });

/** Keeps what somebody tells the team, which hears of it at once. */
export function writeToTeam(town: Town, note: Note): void {
  const kept = { ...note, id: nextId(town) };
  keepNote(town.feedback, kept);
  const waiting = noteWaits(kept);
  tellTeam(town, 'Somebody has written to the team', waiting, keyOf(waiting));
}

export const noteWaits = ({ id, from, contact, text, at }: Note): Waiting =>
  untilSeen({
    kind: 'note',
    code: Number(id),
    person: from ?? 0,
    phone: phoneNumber(String(contact ?? '')),
    what: String(text ?? '').split('\n')[0]!,
    since: at,
  });
