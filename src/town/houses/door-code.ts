/** The short code on the plate by a door says which house it is: SL1083 in Shela, ZN45 in the town. */

const QUARTER: Record<string, string> = { S: 'SL', L: 'ZN' };

/** The code of a building; one without a code gives its number. */
export function k21Code(id: string): string {
  const [, letter = '', digits = ''] = /^([SL])(\d{1,4})$/.exec(id.toUpperCase()) ?? [];
  return digits ? QUARTER[letter] + digits : id;
}

/** The building of a typed code; none when it is no code. */
export function k21FromCode(text: string): string | undefined {
  const [, quarter = '', digits = ''] = /^\s*(SL|ZN|S|L)[\s-]*(\d{1,4})\s*$/i.exec(text) ?? [];
  return digits ? (/^s/i.test(quarter) ? 'S' : 'L') + digits : undefined;
}
