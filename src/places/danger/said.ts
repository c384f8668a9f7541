/** What begins a Kiswahili verb that somebody does: who, and when. "Anazama", "ameanguka", "nimeumwa". */
const WHO = '(?:ha)?(?:ni|a|tu|m|wa)(?:na|me|li|ki)?(?:ni|ku|m|mw|tu|wa|ji)?';

/**
 * Whether one of some words is said in a text of plain letters: whole words, so that nobody who was beaten wants to eat.
 * "drown-" begins a word, "-schmerzen" ends one, "_" joins several, "=fire" is all that is said, and "~zama" is a
 * Kiswahili verb behind who and when: "anazama".
 */
export function oneOf(words: string): RegExp {
  const all = words
    .trim()
    .split(/\s+/)
    .map(word =>
      word
        .replace(/^~/, WHO)
        .replace(/^-|-$/g, '[a-z]*')
        .replaceAll('_', ' ')
        .replace(/^=(.*)/, '(?<=^)$1(?=$)'),
    );
  return new RegExp(`(?<![a-z0-9])(?:${all.join('|')})(?![a-z0-9])`);
}
