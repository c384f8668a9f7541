import { nice, townDay } from '../../../src/shell/calendar/dates';
import type { Turns } from '../../../src/staff/planning/types';
import { allowed, staffOnly } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { oneOf } from '../../asking/fields';
import type { Business, Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** The last job that the team gave a business, for each kind of job. */
    turns?: KeptTurn[];
  }
}

interface KeptTurn {
  kind: string;
  business: number;
  at: number;
}

/** Jobs that come to the town's office go round among those who do them: the kinds of their businesses. */
const JOBS: Record<string, { label: string; by: string[] }> = {
  boat: { label: 'Airport boats', by: ['Airport boats', 'Speedboats', 'Dhow captain', 'Dhow captains'] },
  guide: { label: 'Guides', by: ['Guides'] },
  cook: { label: 'Cooks for a house', by: ['Household help', 'Home kitchen'] },
};
const KINDS = Object.keys(JOBS);

export const turnRoutes: Routes = {
  'GET team/turns': (ask): { turns: Turns[] } => {
    allowed(ask, staffOnly);
    return { turns: KINDS.map(kind => turnsOf(ask.town, kind)) };
  },
  'POST team/turns': ask => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    const kind = oneOf(body, 'kind', KINDS);
    const { id } =
      waiting(town, kind).find(one => one.id === body.provider_id) ?? refuse(404, 'No such business');
    const others = (town.turns ?? []).filter(turn => turn.kind !== kind || turn.business !== id);
    town.turns = [...others, { kind, business: id, at: Date.now() }];
  },
};

const waiting = (town: Town, kind: string): Business[] =>
  town.businesses.filter(one => one.status === 'live' && JOBS[kind]!.by.includes(one.kind ?? ''));

/** Who has had no job yet comes before all others. */
function turnsOf(town: Town, kind: string): Turns {
  const last = ({ id }: Business): number =>
    town.turns?.find(turn => turn.kind === kind && turn.business === id)?.at ?? 0;
  const order = waiting(town, kind).sort((one, other) => last(one) - last(other));
  return {
    kind,
    label: JOBS[kind]!.label,
    order: order.map(one => ({
      id: one.id,
      name: one.name,
      last: last(one) ? nice(townDay(0, last(one))) : '',
    })),
  };
}
