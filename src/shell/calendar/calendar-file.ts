import { now } from '../clock';
import { add, townMoment } from './dates';

/** An event for the calendar of the phone: whole days, or a time of one day. */
export interface CalendarEntry {
  /** Its name among all entries of the world. */
  uid: string;
  from: string;
  /** The last day; the first when left out. */
  to?: string;
  /** When it begins, H:MM in town time, and how many minutes it takes; whole days when left out. */
  at?: string;
  minutes?: number;
  title: string;
  place: string;
  /** What it leads to, or what is said about it. */
  url?: string;
  note?: string;
}

const text = (value: string): string => value.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');
const compact = (date: string): string => date.replaceAll('-', '');

const MINUTE = 60_000;

/** A moment as every calendar understands it, also one that knows no zones: 20261226T113000Z. */
const moment = (at: number): string => new Date(at).toISOString().replace(/[-:]|\.\d+/g, '');

const USUAL = 120;

/** Begin and end; the end of whole days is the day after. */
function times({ from, to, at = '', minutes = USUAL }: CalendarEntry): [begin: string, end: string] {
  const [, hour, minute] = /^(\d{1,2}):(\d\d)/.exec(at) ?? [];
  if (!hour) return [`;VALUE=DATE:${compact(from)}`, `;VALUE=DATE:${compact(add(to || from, 1))}`];
  const begin = townMoment(from, `${hour.padStart(2, '0')}:${minute}`);
  return [`:${moment(begin)}`, `:${moment(begin + minutes * MINUTE)}`];
}

/** The text of a calendar file (iCalendar). */
export function icsOf(entry: CalendarEntry): string {
  const { uid, title, place, url, note = '' } = entry;
  const [begin, end] = times(entry);
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Marhalo Zandrel//EN',
    'BEGIN:VEVENT',
    `UID:${uid}`,
    `DTSTAMP:${moment(now())}`,
    `DTSTART${begin}`,
    `DTEND${end}`,
    `SUMMARY:${text(title)}`,
    `LOCATION:${text(place)}`,
    url ? `URL:${url}` : `DESCRIPTION:${text(note)}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ].join('\r\n');
}

/**
 * Hands a file to the phone: by its share sheet where that takes files, else as a download. Tells whether it was saved;
 * fails when the phone refuses it.
 */
export async function giveFile(file: File, title: string): Promise<'shared' | 'saved'> {
  if (navigator.canShare?.({ files: [file] })) {
    await navigator.share({ files: [file], title }).catch((error: DOMException) => {
      // Closing the share sheet is no failure.
      if (error.name !== 'AbortError') throw error;
    });
    return 'shared';
  }
  saveFile(file);
  return 'saved';
}

/** The same as a download only. */
export function saveFile(file: File): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}
