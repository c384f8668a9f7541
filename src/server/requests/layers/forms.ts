import table from '../../../data/answers.json';
import { isZoned, momentOf, townTime } from '../../../shell/calendar/dates';
import type { Method } from '../api';

/**
 * What an answer has, as the types of its records say: `''` is a text, `0` a number, `[…]` a list, a name one of the records
 * in the table. What ends with "?" may be absent, and "*" is each field of a record that has any.
 */
type Form = string | 0 | readonly Form[] | { readonly [field: string]: Form };

const { answers, records } = table as unknown as Record<'answers' | 'records', Record<string, Form>>;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The value with all that its form has. Records are changed where they stand, for a catalogue is long. */
function filled(value: unknown, form: Form): unknown {
  if (form === '') return typeof value === 'number' ? `${value}` : typeof value === 'string' ? value : '';
  if (form === 0) return typeof value === 'string' && value.trim() ? asNumber(value) : value;
  if (typeof form === 'string') return filled(value, records[form]!);
  if (Array.isArray(form)) return listOf(value, form);
  const record = isRecord(value) ? value : {};
  for (const [field, part] of Object.entries(form)) {
    const name = field.replace(/\?$/, '');
    if (field === '*') fillAll(record, part);
    // A sum that isn't there isn't nothing: nobody knows it.
    else if (record[name] != null || (name === field && part !== 0))
      record[name] = filled(record[name], part);
  }
  return record;
}

/** A number among texts, such as a translation, stays what it is: no text. */
function fillAll(record: Record<string, unknown>, form: Form): void {
  for (const name in record)
    if (form === '') record[name] ??= '';
    else if (record[name] != null) record[name] = filled(record[name], form);
}

const asNumber = (text: string): number | string => (Number.isNaN(Number(text)) ? text : Number(text));

/** Where records are listed, anything else costs only itself. */
function listOf(value: unknown, [one]: readonly Form[]): unknown[] {
  if (!Array.isArray(value)) return [];
  if (one === undefined) return value;
  const ofRecords = one !== '' && one !== 0 && !Array.isArray(one);
  return (ofRecords ? value.filter(isRecord) : value).map(entry => filled(entry, one));
}

/** Moments of other zones in town time. A mark goes back to the server, so it stays as it came. */
function inTownTime(value: unknown): unknown {
  if (typeof value === 'string') return isZoned(value) ? townTime(momentOf(value)) : value;
  const parts = Object(value) as Record<string, unknown>;
  for (const name in parts) if (name !== 'mark') parts[name] = inTownTime(parts[name]);
  return value;
}

/** The catalogue is long and has no times, except its mark. */
const TIMELESS = /^(items\?|catalogue\/)/;

/** An answer with all lists, records and texts that its route has. In the table a "*" stands for a number or a name. */
export function withForm(method: Method, path: string, sent: unknown): unknown {
  const answer = TIMELESS.test(path) ? sent : inTownTime(sent);
  const parts = path.replace(/\?.*/, '').split('/');
  for (let names = 0; names < 2 ** parts.length; names++) {
    const route = `${method} ${parts.map((part, at) => ((names >> at) & 1 ? '*' : part)).join('/')}`;
    const form = answers[route] ?? (answer === null ? undefined : answers[`${route}?`]);
    if (form !== undefined) return filled(answer, form);
  }
  return answer;
}
