import { now } from '../clock';
import { add } from './dates';

/** An event of whole days, for the calendar of the phone. */
export interface CalendarEntry {
  /** Its name among all entries of the world. */
  uid: string;
  from: string;
  /** The last day; the first when left out. */
  to?: string;
  title: string;
  place: string;
  url: string;
}

const text = (value: string): string => value.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');
const day = (date: string): string => date.replaceAll('-', '');

/** The text of a calendar file (iCalendar). */
export const icsOf = ({ uid, from, to, title, place, url }: CalendarEntry): string =>
  [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Marhalo Zandrel//EN',
    'BEGIN:VEVENT',
    `UID:${uid}`,
    `DTSTAMP:${new Date(now()).toISOString().replace(/[-:]|\.\d+/g, '')}`,
    `DTSTART;VALUE=DATE:${day(from)}`,
    `DTEND;VALUE=DATE:${day(add(to || from, 1))}`,
    `SUMMARY:${text(title)}`,
    `LOCATION:${text(place)}`,
    `URL:${url}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ].join('\r\n');

/** Hands a file to the phone: by its share sheet where that takes files, else as a download. */
export function giveFile(file: File, title: string): void {
  if (navigator.canShare?.({ files: [file] })) {
    // Closing the share sheet is no failure.
    navigator.share({ files: [file], title }).catch(() => {});
    return;
  }
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}
