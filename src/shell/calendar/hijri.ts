/**
 * Turns a YYYY-MM-DD day into its Umm al-Qura month and day, with one formatter made on first use
 * and then kept.
 */
let islamic: Intl.DateTimeFormat | undefined;

/** Month and day of the Islamic calendar. */
export function hijri(day: string): { m: number; d: number } {
  islamic ??= new Intl.DateTimeFormat('en-u-ca-islamic-umalqura', {
    month: 'numeric',
    day: 'numeric',
    timeZone: 'UTC',
  });
  // Noon UTC, formatted in UTC, stays on the given day whatever the phone's zone. A text that is
  // no day makes formatToParts throw.
  const parts = islamic.formatToParts(new Date(`${day}T12:00:00Z`));
  const number = (kind: string): number => Number(parts.find(({ type }) => type === kind)?.value);
  return { m: number('month'), d: number('day') };
}
