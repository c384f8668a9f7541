import { spoken } from '../search/sentence/match';
import { oneOf } from './said';
import { CARE, CRY, SAID } from './words';

/** Somebody cries for help, or tells of somebody who may need care. */
type Danger = 'cry' | 'care';

const wordsIn = (words: string): RegExp => oneOf(words.replace(/\b[A-Z]+\b/g, name => SAID[name]!));

const rowsOf = (table: string) =>
  table
    .trim()
    .split(/\n(?! )/)
    .filter(row => !row.startsWith('#'))
    .map(row => {
      const [said = '', unless] = row.split(' / ');
      return { parts: said.split(' + ').map(wordsIn), unless: unless ? wordsIn(unless) : undefined };
    });

let tables: [Danger, ReturnType<typeof rowsOf>][] | undefined;

/** What plain words say of somebody who needs help; a thing that is only named says nothing. */
export function dangerIn(typed: string): Danger | undefined {
  tables ??= [
    ['cry', rowsOf(CRY)],
    ['care', rowsOf(CARE)],
  ];
  // "Heeelp"
  const text = spoken(typed.replace(/(\p{L})\1{2,}/gu, '$1'));
  return tables.find(([, rows]) =>
    rows.some(({ parts, unless }) => parts.every(part => part.test(text)) && !unless?.test(text)),
  )?.[0];
}
