import type { CheckedChange } from '../../src/server/types';

/**
 * A badge belongs to what was checked. When somebody changes what the team has looked at, the old stands for guests until
 * the team has looked again: a person's name and face, a business's name, kind and number, how many a boat takes.
 */

export type Wanted<T> = Partial<T> & {
  /** When it was last changed. */
  since?: number;
  /** Who changed it last. */
  by?: number;
  /** The team has said no: guests go on reading the old. */
  refused?: true;
};

interface Checked {
  wanted?: Wanted<object>;
}

type Values = Record<string, unknown>;

/** What is asked for and differs from what guests read. */
function changedIn(record: Checked): Values {
  const { since, by, refused, ...wanted } = (record.wanted ?? {}) as Wanted<Values>;
  const stands = record as Values;
  return Object.fromEntries(
    Object.entries(wanted).filter(([name, value]) => (value ?? '') !== (stands[name] ?? '')),
  );
}

export const asksAgain = (record: Checked): boolean =>
  !record.wanted?.refused && Object.keys(changedIn(record)).length > 0;

/** The record as whoever it belongs to has written it. */
export const asWritten = <T extends Checked>(record: T): T =>
  asksAgain(record) ? { ...record, ...changedIn(record) } : record;

/** Takes what somebody has written; of what is `checked` the old stands until the team has looked. */
export function write<T extends Checked>(
  record: T,
  told: Partial<T>,
  checked: readonly (keyof T)[],
  by?: number,
): void {
  const before = asWritten(record);
  const last = record.wanted;
  const wanted = asksAgain(record) ? changedIn(record) : {};
  const isNew = checked.some(name => name in told && told[name] !== before[name]);
  for (const name of Object.keys(told) as (keyof T & string)[])
    if (checked.includes(name)) wanted[name] = told[name];
    else {
      delete wanted[name];
      record[name] = told[name]!;
    }
  record.wanted = {
    ...wanted,
    ...(isNew ? { since: Date.now(), by } : { since: last?.since, by: last?.by }),
  };
  if (!asksAgain(record)) record.wanted = undefined;
}

/** The team has looked at it; without an answer it looks once more. */
export function decideAnew(record: Checked, yes: boolean | undefined): void {
  if (yes) Object.assign(record, changedIn(record), { wanted: undefined });
  else record.wanted = { ...record.wanted, refused: yes === false || undefined };
}

/** What the one who has changed it hears. */
export const CHANGE_SAID = {
  live: 'Marhalo Zandrel has looked at what you changed: guests read it now',
  suspended: 'Marhalo Zandrel does not agree with what you changed: guests read the old',
  pending: 'Marhalo Zandrel looks at what you changed once more',
};

/** The old and the new of each, for whoever looks at it. */
export function changesOf(record: Checked): CheckedChange[] {
  if (!asksAgain(record)) return [];
  const shown = (name: string, value: unknown): string =>
    value && ['phone', 'whatsapp'].includes(name) ? `+${value}` : String(value ?? '');
  const all = Object.entries(changedIn(record)).map(([name, now]) => ({
    was: shown(name, (record as Values)[name]),
    now: shown(name, now),
    picture: name === 'photo' || undefined,
  }));
  // A number for calls is often the one of WhatsApp, too.
  return all.filter((one, at) => all.findIndex(({ was, now }) => was === one.was && now === one.now) === at);
}
