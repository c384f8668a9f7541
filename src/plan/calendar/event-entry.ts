import type { EventRecord } from '../../server/types';
import type { CalendarEvent } from './types';

const KINDS: Record<string, CalendarEvent['kind']> = {
  culture: 'culture',
  market: 'market',
  race: 'race',
  sport: 'sport',
  music: 'music',
  religious: 'faith',
  wellness: 'wellbeing',
};

/** The part of the day in which something begins: "From 16:00" is the afternoon. */
function partOf(time = ''): CalendarEvent['part'] {
  const hour = Number(/(\d\d?):\d\d/.exec(time)?.[1] ?? Number.NaN);
  if (Number.isNaN(hour)) return undefined;
  return hour < 12 ? 'morning' : hour < 17 ? 'afternoon' : 'night';
}

/** One of the town's events as an entry of its calendar. */
export function eventEntry(event: EventRecord): CalendarEvent {
  const { id, title, starts, ends, time, venue, body, link, photo, kind, needs, annual } = event;
  return {
    id,
    title,
    starts,
    ends,
    time,
    venue,
    body,
    link,
    needs,
    annual,
    img: photo,
    kind: KINDS[kind] ?? 'other',
    part: partOf(time),
    src: 'event',
  };
}
