import { refuse } from '../asking/ask';
import { type Fields, text } from '../asking/fields';

/** Names by which people and businesses are known to others. That of the town's own office is free for nobody. */

const OFFICE = 'Marhalo Zandrel';

/** What looks or sounds like the letters of its name, in other scripts too. Those in one row count as one. */
const ALIKE = [
  'a4@аαɑᴀʌλ∆',
  'd∂дԁδɖđðᴅժ',
  'e3€еєэεɛǝəᴇ',
  'hnнһхηνпիհոʜɴŋħ',
  'l1i|!ıӏіιлłɫʟ',
  'mмμᴍ',
  'o0оοօσøᴏө',
  'rpрρгʀɾя',
  'z2зζʐƶᴢʒ',
];
const LETTERS = new Map(ALIKE.flatMap(row => [...row].map(letter => [letter, row[0]!])));

/** How a name looks to somebody who reads it quickly. */
const looksOf = (name: string): string =>
  [...name.normalize('NFKD').toLowerCase()]
    .map(letter => LETTERS.get(letter) ?? letter)
    .join('')
    .replace(/[^a-z]/g, '')
    .replace(/(.)\1+/g, '$1')
    .replaceAll('rh', 'm');

export const looksLikeOffice = (name: string): boolean =>
  OFFICE.split(' ').every(word => looksOf(name).includes(looksOf(word)));

/** A name that others are to read; whoever had it before keeps it. */
export function nameIn(fields: Fields, field = 'name', before = ''): string {
  const name = text(fields, field);
  if (name !== before && looksLikeOffice(name))
    refuse(409, 'Only the town’s own office is called that — choose another name');
  return name;
}
