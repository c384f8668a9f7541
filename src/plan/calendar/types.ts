import type { EventNeed } from '../types';

/** Half a day: the code of its weather, and its wind. */
type HalfDay = [code: number, wind: number];

/** Something that happens in the town, on one day or on several. */
export interface CalendarEvent {
  id: number;
  title: string;
  /** First day, YYYY-MM-DD. */
  starts: string;
  /** Last day, empty for a one-day event. */
  ends?: string;
  /** Absent: the whole day. */
  part?: 'morning' | 'afternoon' | 'night' | 'day';
  kind: 'culture' | 'faith' | 'sport' | 'wellbeing' | 'race' | 'holiday' | 'music' | 'market' | 'other';
  /** The dates are not confirmed yet. */
  approx?: boolean;
  time?: string;
  venue?: string;
  body?: string;
  img?: string;
  link?: string;
  /** An entry of the calendar itself, or one of the listed events. */
  src: 'cal' | 'event';
  /** It comes again every year on the same days. */
  annual?: boolean;
  /** What going there takes. */
  needs?: EventNeed[];
  /** Of what the team has written. */
  mark?: string;
}

/** The answer of GET calendar. */
export interface CalendarMonth {
  events: CalendarEvent[];
  /** By day. */
  weather: Record<string, { am?: HalfDay; pm?: HalfDay }>;
}
