import { S } from '../../../shell/state';
import type { Actor } from '../types';

/** Where the town's feasts gather. */
const EV_POS: Record<string, [lat: number, lng: number]> = {
  ev1: [-2.2699, 40.90205],
  ev2: [-2.2742, 40.9008],
  ev3: [-2.2905, 40.919],
  ev4: [-2.3002, 40.9105],
  ev5: [-2.272, 40.9025],
  ev6: [-2.29318, 40.91437],
};

let made: Actor[] | undefined;

/** A crowd for each feast on its day, or the boats of a race. */
export function eventActors(): Actor[] {
  made ??= S.events.flatMap(({ id, name, date, venue, kind }) => {
    const at = EV_POS[id];
    const race = kind === 'race';
    return at
      ? {
          id: `ev-${id}`,
          kind: race ? 'dhow' : 'crowd',
          group: 14,
          name,
          sub: venue,
          dates: date,
          times: '08:00-20:00',
          path: [at],
          emoji: race ? '🏁' : '🎉',
          note: 'A gathering on the day — tap “Run it now” to see the crowd.',
          act: { t: 'fn', ref: 'openEvents', label: 'Tickets & details' },
        }
      : [];
  });
  return made;
}
