import discover from '../../../src/discover/words.json';
import explore from '../../../src/explore/words.json';

/** What only the server says, in the languages of the app. */
const OWN: Record<string, string[]> = {
  'Land for sale: {1}.': [
    'Terreni in vendita: {1}.',
    'Land zu verkaufen: {1}.',
    'Terrains à vendre : {1}.',
    'Ardhi inayouzwa: {1}.',
  ],
};

const WORDS: Partial<Record<string, string[]>> = { ...discover, ...explore, ...OWN };

/** The languages of a row, after English. */
const ROW = ['it', 'de', 'fr', 'sw'];

export type Say = (text: string, ...values: (string | number)[]) => string;

/** Says the texts of the app in a language; what it has no words for stays English. */
export const speaker =
  (lang: string): Say =>
  (text, ...values) =>
    (WORDS[text]?.[ROW.indexOf(lang)] ?? text).replace(/\{(\d)\}/g, (_, n) => String(values[n - 1]));
