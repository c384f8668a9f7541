import { LETTERS } from '../../src/places/limits';
import { SHORT_TEXT, wholeIn } from '../../src/shell/text/text';
import { refuse } from './ask';

/** What a request sent; nothing in it is what it should be until one of these functions has read it. */
export type Fields = Record<string, unknown>;

/** Signs without a look of their own that turn the letters after them around, also those of others on the same line. */
const TURNS = /[\u202A-\u202E\u2066-\u2069]/g;

/** A text without outer blanks; an absent one is empty. One that may be longer than a short text says what it is. */
export function text(fields: Fields, name: string, what?: keyof typeof LETTERS): string {
  const value = fields[name] ?? '';
  const longest = what ? LETTERS[what] : SHORT_TEXT;
  if (typeof value !== 'string') refuse(400, `“${name}” must be a text`);
  if (value.length > longest) refuse(400, `“${name}” is longer than ${longest} characters`);
  return value.replace(TURNS, '').trim();
}

/** An address that people can open in a browser; an absent one is empty. */
export function webAddress(fields: Fields, name: string): string {
  const value = text(fields, name);
  return !value || /^https?:\/\/[^\s/]/i.test(value) ? value : refuse(400, 'A link begins with https://');
}

export function flag(fields: Fields, name: string): boolean {
  const value = fields[name] ?? false;
  return typeof value === 'boolean' ? value : refuse(400, `“${name}” must be true or false`);
}

export function whole(fields: Fields, name: string, least: number, most: number): number {
  const value = fields[name];
  if (typeof value === 'number' && Number.isInteger(value) && value >= least && value <= most) return value;
  return refuse(400, notWhole(least, most));
}

const notWhole = (least: number, most: number): string =>
  `Type a whole number from ${least} to ${most.toLocaleString('en')}`;

/** A whole number as it was typed into a field. */
export function typedWhole(fields: Fields, name: string, least: number, most: number): number {
  const value = wholeIn(String(fields[name] ?? ''));
  if (value !== undefined && value >= least && value <= most) return value;
  return refuse(400, notWhole(least, most));
}

export function degrees(fields: Fields, name: string, most: number): number {
  const value = fields[name];
  const real = typeof value === 'number' && Math.abs(value) <= most;
  return real ? value : refuse(400, `“${name}” must be a position in degrees`);
}

/** Where it is, when the phone knew. */
export const position = (fields: Fields): { lat?: number; lng?: number } =>
  fields.lat == null ? {} : { lat: degrees(fields, 'lat', 90), lng: degrees(fields, 'lng', 180) };

/** A day as YYYY-MM-DD; an absent one is empty. */
export function day(fields: Fields, name: string): string {
  const value = text(fields, name);
  const real = !value || (/^\d{4}-\d\d-\d\d$/.test(value) && new Date(value).toJSON()?.startsWith(value));
  return real ? value : refuse(400, `“${name}” must be a day like 2027-01-31`);
}

/** Whether it is an hour of the day, HH:MM. */
export const isHour = (value: unknown): value is string =>
  typeof value === 'string' && /^([01]\d|2[0-3]):[0-5]\d$/.test(value);

export function oneOf<T extends string>(fields: Fields, name: string, values: readonly T[]): T {
  return (
    values.find(value => value === fields[name]) ??
    refuse(400, `“${name}” must be one of: ${values.join(', ')}`)
  );
}

export function texts(fields: Fields, name: string, most = 100): string[] {
  const list = fields[name];
  if (!Array.isArray(list) || !list.every(entry => typeof entry === 'string' && entry.length <= SHORT_TEXT))
    refuse(400, `“${name}” must be a list of short texts`);
  return list.length <= most ? list : refuse(400, `“${name}” has more than ${most} entries`);
}

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** A record inside another one; an absent one is empty. */
export function record(fields: Fields, name: string): Fields {
  const value = fields[name] ?? {};
  return isRecord(value) ? value : refuse(400, `“${name}” must be a record`);
}

export function records(
  fields: Fields,
  name: string,
  most: number,
  tooMany = `“${name}” has more than ${most} entries`,
): Fields[] {
  const list = fields[name];
  if (!Array.isArray(list) || !list.every(isRecord)) refuse(400, `“${name}” must be a list of records`);
  return list.length <= most ? list : refuse(400, tooMany);
}
