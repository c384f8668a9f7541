import { S } from '../state';

/** Letters of a short text: a field takes so many at most unless it says otherwise, and the town takes them all. */
export const SHORT_TEXT = 500;

/** Facts in one line, those that there are. */
export const joined = (...facts: (string | number | false | null | undefined)[]): string =>
  facts.filter(Boolean).join(' · ');

/** A value and what stands after it: one that ends with its own dot, as "9. Jan." does, takes no second. */
export const followed = (value: string, next: string): string =>
  value + (next.startsWith('.') && value.endsWith('.') ? next.slice(1) : next);

/** What stands between thousands and before decimals; in the other languages a comma and a point. */
const MARKS: Partial<Record<string, [thousands: string, decimals: string]>> = {
  de: ['.', ','],
  it: ['.', ','],
  fr: ['\u202f', ','],
};

/**
 * An amount as it is written in the app's language. The browser's own number formats take a cheap phone 0.2 s to load,
 * and the first price on the screen would wait for them.
 */
export function grouped(amount: number, decimals = 0): string {
  const [between, before] = MARKS[S.lang] ?? [',', '.'];
  const [whole, rest] = amount.toFixed(decimals).split('.') as [string, string?];
  return whole.replace(/\B(?=(\d{3})+$)/g, between) + (rest ? before + rest : '');
}

/** A number with as many decimals as it has. */
export const asWritten = (n: number): string => String(n).replace('.', MARKS[S.lang]?.[1] ?? '.');

/** What parts the cells of a table in the spreadsheets of the app's language. */
export const betweenCells = (): string => (MARKS[S.lang] ? ';' : ',');

/** A number with one decimal, as it is written in the app's language. */
export const tenths = (n: number): string => grouped(n, 1);

/** The same; a whole number without decimals. */
export const wholeOrTenths = (n: number): string => (Number.isInteger(n) ? String(n) : tenths(n));

/**
 * A number as it was typed, with a point or a comma before its decimals: 2.5, 2,5 and 1.200,5. What stands before three
 * digits is the mark between thousands, where the app's language has it there.
 */
export function typedNumber(text: string): number | undefined {
  const [between] = MARKS[S.lang] ?? [','];
  const [thousands = ''] = /^-?[1-9]\d{0,2}([.,]\d{3})+(?!\d)/.exec(text.trim()) ?? [];
  const rest = text.trim().slice(thousands.length);
  const whole = thousands.replaceAll(between, '');
  const number = Number((whole + rest).replace(',', '.').replace(/\s/g, ''));
  return Number.isNaN(number) ? undefined : number;
}

/**
 * Whole shillings or pieces as they were typed, also "KES 1,500", "1 500.00" and "80/-"; nothing for what may mean another
 * number, such as "5k", "1,50" and "500-600". Nobody types decimals there, so any mark before three digits is one between
 * thousands.
 */
export function wholeIn(text: string): number | undefined {
  const [, digits] =
    /^(?:(?:KES|K?Shs?)\.?\s?)?(-?(?:[1-9]\d{0,2}([\s.,])\d{3}(?:\2\d{3})*|\d+))(?:\.00)?(?:\s?(?:\/?[-=]|\/|KES|K?Shs?))?$/i.exec(
      text.trim(),
    ) ?? [];
  return digits === undefined ? undefined : Number(digits.replace(/[\s.,]/g, ''));
}

/** A code without the gaps between its groups, with which people read and type it. */
export const ungapped = (code: string): string => code.replace(/\s/g, '');

const QUOTES: Partial<Record<string, [opens: string, closes: string]>> = {
  de: ['„', '“'],
  fr: ['«\u00a0', '\u00a0»'],
};

/** What somebody else has said, as the app's language marks it. */
export function quoted(text: string): string {
  const [opens, closes] = QUOTES[S.lang] ?? ['“', '”'];
  return opens + text + closes;
}

/** With a nought before a single digit. */
export const two = (n: number): string => String(n).padStart(2, '0');

/** Decimal hours of the day as a clock time: 6.5 gives 06:30. */
export function hhmm(hours: number): string {
  const minutes = Math.round(hours * 60);
  return `${two(Math.floor(minutes / 60) % 24)}:${two(minutes % 60)}`;
}
