import { saidHours } from '../../../map/overview/event-hours';
import { EVENTS } from '../../../places/events';
import type { EventRecord } from '../../../server/types';
import { daysBetween, from } from '../../../shell/calendar/dates';
import { isYoga } from '../scenes/yoga-days';
import type { Actor } from '../types';

/** What is to be seen of an event: the first that its words fit; everything else has its crowd. */
const LOOKS: [fits: RegExp, look: Omit<Actor, 'id' | 'name'>][] = [
  [
    /donkey/i,
    {
      kind: 'donkeyrace',
      note: 'No saddle, no brakes, and everybody who can stand is on the sea wall. The winner is famous for a year; so is the rider.',
      path: [
        [-2.269, 40.903],
        [-2.27644, 40.9034],
      ],
      speed: 5.5,
      pause: 20,
    },
  ],
  [/race|regatta/i, { kind: 'dhow', emoji: '🏁', path: [] }],
  [/(?:)/, { kind: 'crowd', emoji: '🎉', path: [] }],
];

const NOTE = 'A gathering on the day — tap “Run it now” to see the crowd.';

/** Where the event is; a yoga class has people of its own. */
function actorOf(event: EventRecord): Actor[] {
  const { id, title, kind, venue, starts, ends, lat, lng } = event;
  if (lat == null || lng == null || isYoga(event)) return [];
  const [, look] = LOOKS.find(([fits]) => fits.test(`${kind} ${title}`))!;
  return [
    {
      id: `ev-${id}`,
      name: title,
      sub: venue,
      group: 14,
      note: NOTE,
      dates: from(starts, daysBetween(starts, ends || starts) + 1).join(),
      times: saidHours(event)?.join('-') ?? '08:00-20:00',
      act: { t: 'fn', ref: 'openEvents', label: 'Tickets & details' },
      ...look,
      path: look.path.length ? look.path : [[lat, lng]],
    },
  ];
}

let made: { of: readonly EventRecord[]; actors: Actor[] } | undefined;

/** A crowd for each feast on its days, or the boats of a race; the same records until the events are read anew. */
export function eventActors(): Actor[] {
  if (made?.of !== EVENTS.all) made = { of: EVENTS.all, actors: EVENTS.all.flatMap(actorOf) };
  return made.actors;
}
