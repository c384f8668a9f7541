import type { PeopleNote } from '../../../src/staff/types';
import type { Ask } from '../../asking/ask';
import { keepNote, nextId } from '../../store/town';

type Asked = Pick<PeopleNote, 'kind' | 'audio' | 'plan'> & { facts: (string | false)[] };

/** What somebody asks of the team stands among what people told it, until somebody has seen to it. */
export function tellTeam({ town, person }: Ask, { kind, facts, audio, plan }: Asked): void {
  keepNote(town.feedback, {
    id: nextId(town),
    from: person?.id ?? null,
    contact: person?.phone ? `+${person.phone}` : (person?.email ?? ''),
    at: Date.now(),
    kind,
    text: facts.filter(Boolean).join('\n'),
    audio,
    plan,
  });
}
