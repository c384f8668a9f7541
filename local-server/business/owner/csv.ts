/** Names the spreadsheet's own beginnings of formulas. */
const FORMULA = /^[=+\-@\t\r]/;

/** A text that begins like a formula stays a text. */
const cell = (value: string | number): string => {
  if (typeof value === 'number') return String(value);
  const safe = FORMULA.test(value) ? `'${value}` : value;
  return /[",\n\r]/.test(safe) ? `"${safe.replaceAll('"', '""')}"` : safe;
};

/** A table as spreadsheets read it, letters with accents too. */
export const csvOf = (head: readonly string[], rows: readonly (string | number)[][]): string =>
  `\uFEFF${[head, ...rows].map(row => row.map(cell).join(',')).join('\r\n')}\r\n`;
