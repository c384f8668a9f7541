import { AIRPORT } from '../../town/boats/jetty-list';
import { meanings, spoken } from './match';
import { tie } from './other-words';

/** Where boats stop, as people call it: the jetties that a sentence names. */

const CALLED: [jetty: string, names: string][] = [
  [AIRPORT, 'airport'],
  ['shela', 'shela'],
  ['ras-kitau', 'kitau'],
  ['takwa', 'takwa'],
  ['manda-beach', 'manda'],
  ['mokowe', 'mokowe mainland festland terraferma continent bara'],
  ['matondoni', 'matondoni'],
  ['kipungani', 'kipungani'],
  ['pate', 'pate siyu'],
  ['faza', 'faza'],
  ['kiwayu', 'kiwayu'],
  ['zandrel-main', 'zandrel town stadt altstadt citta ville mjini mji'],
];

/** The jetty that a word means, by its id. */
export function landingCalled(word: string): string | undefined {
  const meant = meanings(word);
  return CALLED.find(([, names]) => names.split(' ').some(name => meant.includes(name)))?.[0];
}

const TO = new Set('to for nach aufs zu zum zur per a al alla verso au aux pour vers kwenda'.split(' '));
export const FROM = new Set('from von vom da dalla dal de du depuis kutoka toka'.split(' '));
const THE = new Set('the la le lo il die den das'.split(' '));

/** The jetty that a sentence names behind such a word. */
function behind(leads: ReadonlySet<string>, text: string): string | undefined {
  const words = tie(spoken(text)).split(' ');
  const at = words.findIndex(
    (word, at) => leads.has(words[THE.has(words[at - 1]!) ? at - 2 : at - 1]!) && landingCalled(word),
  );
  return words[at] && landingCalled(words[at]);
}

/** Where somebody wants to be taken, when the sentence says so: "boat to the airport" leads there, an "airport boat" may not. */
export const boundFor = (text: string): string | undefined => behind(TO, text);

/** Where they want to be fetched. */
export const fetchedAt = (text: string): string | undefined => behind(FROM, text);
