import { groupBy } from '../feed/group-by';
import { spoken } from '../search/match';

/**
 * Tables of plain words: a row is meant when something of each of its parts is said, which "+" joins, and nothing that
 * stands behind "/". How a word is written there `words.ts` tells.
 */

/** A row goes on in the lines that are set in. */
export const rowsOf = (table: string): string[] => table.replace(/\n +/g, ' ').split('\n').filter(Boolean);

/** Reads a part of a row into its words, with those of the notions that it names. */
export function reader(table: string): (part?: string) => string[] {
  const notions = new Map(rowsOf(table).map(row => row.split(': ') as [string, string]));
  const wordsIn = (part = ''): string[] =>
    part
      .split(' ')
      .filter(Boolean)
      .flatMap(word => (notions.has(word) ? wordsIn(notions.get(word)) : word));
  return wordsIn;
}

/** Something of each part has to be said, and nothing that speaks against it. */
export interface Saying {
  parts: string[][];
  unless: string[];
}

export function readSaying(row: string, wordsIn: ReturnType<typeof reader>): Saying {
  const [parts = '', unless] = row.split(' / ');
  return { parts: parts.split(' + ').map(wordsIn), unless: wordsIn(unless) };
}

export const wordsOf = (all: readonly Saying[]): string[] =>
  all.flatMap(({ parts, unless }) => [...parts.flat(), ...unless]);

/** Who, when and whom, before a Kiswahili verb. */
const BEFORE =
  /^(?:ku|hu|na|wa|ya|la|cha|za|twa|mwa|vya|a|(?:ha|ni|u|a|tu|m|wa|i|zi|li|ki|vi|ya)(?:na|li|ta|me|mesha|ka|ki))(?:ni|ku|m|mw|tu|wa|ji)?$/;

/** Whether a typed word is that one. */
function isWord(typed: string, word: string): boolean {
  if (word.startsWith('~')) {
    const root = word.slice(1);
    return typed.endsWith(root) && BEFORE.test(typed.slice(0, -root.length));
  }
  if (word.startsWith('-')) return typed.length > word.length && typed.endsWith(word.slice(1));
  if (word.endsWith('-')) return typed.startsWith(word.slice(0, -1));
  return typed === word || (word.length > 3 && typed === `${word}s`);
}

/** What of a table a text says. */
export interface Heard {
  /** What each typed word says by itself. */
  each: readonly ReadonlySet<string>[];
  says(some: readonly string[]): boolean;
}

/** Hears the words of a table in a text; `slips` gives what else a typed word may mean that says none of them. */
export function hearing(words: readonly string[], slips: (typed: string) => Iterable<string> = () => []) {
  /** "Over_board" is heard when both are, one after the other. */
  const phrases = words
    .filter(word => word.includes('_'))
    .map(phrase => [phrase, phrase.split('_')] as const);
  const single = [
    ...new Set([...words.filter(word => !word.includes('_')), ...phrases.flatMap(([, all]) => all)]),
  ];
  const byLetter = groupBy(single, word => word[0]);
  const startingWith = (letter = ''): readonly string[] => byLetter.get(letter) ?? [];
  const saidPlainly = (typed: string): string[] =>
    [typed[0], '~', '-'].flatMap(first => startingWith(first).filter(word => isWord(typed, word)));

  /** What each typed word says: the next letter asks for the others again. */
  const known = new Map<string, ReadonlySet<string>>();
  function saidBy(typed: string): ReadonlySet<string> {
    let said = known.get(typed);
    if (!said) {
      said = new Set(saidPlainly(typed));
      if (!said.size) said = new Set(slips(typed));
      if (known.size > 500) known.clear();
      known.set(typed, said);
    }
    return said;
  }

  /** The last text: the same screen asks for it again and again. */
  let last: { text: string; heard: Heard } | undefined;
  function hear(text: string): Heard {
    if (last?.text !== text) last = { text, heard: hearAnew(text) };
    return last.heard;
  }

  function hearAnew(text: string): Heard {
    const each = spoken(text).split(' ').map(saidBy);
    const heard = new Set(each.flatMap(said => [...said]));
    for (const [phrase, all] of phrases)
      if (each.some((_, at) => all.every((word, next) => each[at + next]?.has(word)))) heard.add(phrase);
    return { each, says: some => some.some(word => heard.has(word)) };
  }
  return { hear, single, startingWith, saidPlainly };
}
