import { saidHours } from '../../../map/overview/event-hours';
import { v8EvPos, v8Live } from '../../../map/overview/overview-events';
import { xyLL } from '../../../map/units';
import { EVENTS } from '../../../places/events';
import type { EventRecord } from '../../../server/types';
import { daysBetween, from } from '../../../shell/calendar/dates';
import type { Word } from '../../../words';
import type { Actor } from '../types';

/** Beside the mark of the event, in degrees. */
const NORTH = 0.0002;

const TICKETS: Word = 'Tickets & programme';

export const isYoga = ({ kind, title }: EventRecord): boolean => /yoga/i.test(`${kind} ${title}`);

const yogaClass = (event: EventRecord): Actor => {
  const { id, title, venue, starts, ends } = event;
  const [lat, lng] = xyLL(v8EvPos(event));
  return {
    id: `v8-ev-${id}`,
    kind: 'v8yoga',
    name: title,
    sub: venue || 'Shela',
    dates: from(starts, daysBetween(starts, ends || starts) + 1).join(),
    times: saidHours(event)?.join('-') ?? 'daylight',
    path: [[lat + NORTH, lng]],
    near: 'sand',
    act: { t: 'fn', ref: 'openEvents', label: TICKETS },
  };
};

let made: { of: readonly EventRecord[]; classes: Actor[] } | undefined;

/** A class on the beach for each yoga event of the coming days; the same records until the events are read anew. */
export function v8EventActors(): Actor[] {
  if (made?.of !== EVENTS.all) {
    const yoga = v8Live(EVENTS.all).filter(isYoga);
    made = { of: EVENTS.all, classes: yoga.map(yogaClass) };
  }
  return made.classes;
}
