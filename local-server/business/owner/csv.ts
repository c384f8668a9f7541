/** Names the spreadsheet's own beginnings of formulas. */
const FORMULA = /^[=+\-@\t\r]/;

/** A text that begins like a formula stays a text. */
const cell = (value: string | number): string => {
  if (typeof value === 'number') return String(value);
  const safe = FORMULA.test(value) ? `'${value}` : value;
  return /[",;\n\r]/.test(safe) ? `"${safe.replaceAll('"', '""')}"` : safe;
};

export type Table = [head: readonly string[], rows: readonly (string | number)[][]];

/** A table as spreadsheets read it, letters with accents too. Where decimals have a comma, a semicolon parts the cells. */
export const csvOf = (head: Table[0], rows: Table[1], between: ',' | ';' = ','): string =>
  `\uFEFF${[head, ...rows].map(row => row.map(cell).join(between)).join('\r\n')}\r\n`;
