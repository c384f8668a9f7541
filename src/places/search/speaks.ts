import { langWord } from '../../shell/text/languages';
import { plain } from './letters';
import { thingMeant } from './things';
import type { SearchQuery } from './types';
import type { Indexed } from './word-index';

/** Whoever guides, heals or minds the children is asked for in a language, and speaks some. */

const TAUGHT = ['course', 'learn', 'teacher'];
const LANGUAGES = ['english', 'french', 'german', 'italian'];

/** What is spoken there, as the index knows it; the town keeps it by its codes. */
export const spokenBy = (codes: readonly string[] = []): string[] =>
  codes.map(code => plain(langWord(code) ?? code));

/** The languages that were asked for. Who teaches one is looked for by its name. */
export function languagesIn({ words }: SearchQuery): string[] {
  const names = words.map(word => thingMeant(word)?.name ?? '');
  return names.some(name => TAUGHT.includes(name)) ? [] : names.filter(name => LANGUAGES.includes(name));
}

/** Whether they can talk with each other; nobody knows where nothing is said of it. */
export const speaks = ({ speaks }: Indexed, asked: readonly string[]): boolean | undefined =>
  asked.length && speaks?.length ? asked.every(one => speaks.includes(one)) : undefined;
